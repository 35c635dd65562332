// The way from a Caribbean stud table to a hold'em one, where the shell has hold'em.
#include "crbserver.h"
#include "desktop/club/readmessage.h"
#include "support/holdem.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;
using namespace Tavorin_pb;

// Sends a client that sits at a Caribbean stud table the answers for entering a hold'em room or a
// tournament, and checks that the stud desk gives way to a desk for room 6000. SetUp() enters the
// stud room and calls Take(), so that each test looks at later effects alone. Holdem() writes the
// new room as protobuf text, and BuyinAt() runs a whole switch and tells which buy-in dialog came
// of it. Answers with an error or without their room must leave the stud desk where it is.
class CrbSwitch : public CrbServer {
 protected:
  void SetUp() override {
    CrbServer::SetUp();
    Enter();
    Take();
  }
  // The own player sits there with these chips, in this state.
  static std::string Holdem(int aiRoomType, int aiLeague = 0, int aiStacks = 0,
                            int aiState = USER_GAME_STATE_WAIT) {
    const std::string tBase = fmt::format("{{ lGameRoomId: 6000 lLeagueID: {} }}", aiLeague);
    // A sit-and-go room carries its base info in a field of its own, so the same text goes under
    // another name there.
    return fmt::format(
        "stGameRoomInfo {{ eGameRoomType: {} eGameState: 2 {} {} vUserGameInfos {{ stUserInfo {{ uuid: 1001 "
        "}} "
        "lRemainStacks: {} eGameState: {} }} }}",
        aiRoomType, aiRoomType == GAME_ROOM_SNG ? "stSNGGameRoomBaseInfo" : "stGameRoomBaseInfo", tBase,
        aiStacks, aiState);
  }
  // The buy-in dialog that opens on the next frame.
  std::string BuyinAt(const std::string& aiRoom) {
    // Each call starts over from a stud desk, so one test can try several rooms.
    StartGame(GAME_TYPE_CRB, Local_RoomId);
    Enter();
    Send("SCEnterGameRoomRsp", aiRoom);
    EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), GAME_TYPE_TEXAS);
    std::string tOpened;
    // The desk of room 6000 exists only after the answer was handled, so the listener can't be
    // added before Send().
    G_Hub->GetGameDesk(6000)->GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [&](Event& aiEvent) {
      if (aiEvent.miPagName.starts_with("sitdownbuy")) tOpened += aiEvent.miPagName;
      return 0;
    });
    Frames();
    // The listener writes to the local tOpened, so its desk must not outlive this call.
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    return tOpened;
  }
  WithHoldem miHoldem;
};

TEST_F(CrbSwitch, EntersAHoldemRoom) {
  // Error 12 stops the switch even with a full room beside it, and so does a room without content.
  EXPECT_EQ(Effect("SCEnterGameRoomRsp", "lGameRoomID: 6000 eErrCode: 12 " + Holdem(GAME_ROOM_NORMAL)), "");
  EXPECT_EQ(Effect("SCEnterGameRoomRsp", "stGameRoomInfo {}"), "");
  EXPECT_NE(G_Hub->GetGameDesk(Local_RoomId), nullptr);

  // The club comes from the host's chat data, where it is text: "8" becomes 8.
  miHost.miChatData["clubId"] = "8";
  Send("SCEnterGameRoomRsp", Holdem(GAME_ROOM_NORMAL, 3));
  EXPECT_EQ(Take(),
            "open sngcontrolbuyinmsgpag, room, seats, >CSGetGameRoomLeagueClubs, >CSGetGameSetting, "
            "host ChangeGameRoomId 6000 7");
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), 6000);
  EXPECT_EQ(G_Hub->GamegLobal->GetCurClubId(), 8);
  EXPECT_EQ(G_Hub->GetGameDesk(6000)->GetRoomStateMgr()->GetOldGameRoomGameState(), 2);
}

TEST_F(CrbSwitch, OpensTheBuyinOfTheRoom) {
  constexpr int tLeague = 3;
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_NORMAL)), "sitdownbuypag");
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_NORMAL, tLeague)), "sitdownbuyunionpag");
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_SHORT_DECK)), "sitdownbuyshortduckpag");
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_SHORT_DECK_INSURANCE, tLeague)), "sitdownbuyunionshortduckpag");
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_SNG)), "");
  EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_NORMAL, 0, 50)), "");  // chips left
  // Who is still in the hand, from the blind to all-in, may well have no chips left and is not
  // asked to buy in.
  for (int tPlays = USER_GAME_STATE_BLIND; tPlays <= USER_GAME_STATE_ALLIN; ++tPlays)
    EXPECT_EQ(BuyinAt(Holdem(GAME_ROOM_NORMAL, 0, 0, tPlays)), "");
}

TEST_F(CrbSwitch, EntersATournament) {
  // An error stops this switch too, and so does a complete room without a tournament id.
  EXPECT_EQ(Effect("SCEnterMTTGameRoomRsp", "lMTTGameRoomID: 9 eErrCode: 12"), "");
  EXPECT_EQ(Effect("SCEnterMTTGameRoomRsp", Holdem(GAME_ROOM_MTT)), "");
  EXPECT_NE(G_Hub->GetGameDesk(Local_RoomId), nullptr);

  // Set beforehand, so that the last check can see the switch clear it.
  G_Hub->GamegLobal->SetIsStopSendPake(true);
  Send("SCEnterMTTGameRoomRsp", "lMTTGameRoomID: 9 " + Holdem(GAME_ROOM_MTT));
  EXPECT_EQ(miHost.miRequests.size(), 8u);
  // The sixth asks who plays.
  const auto tRanking = [&] {
    return ProtoText(ReadMessage<TavorinMTT_pb::CSGetMTTUserInfosByRoomID>(miHost.miRequests.at(5).miBytes));
  };
  // Read before Take() below collects the requests.
  EXPECT_EQ(tRanking(), "uuid: 1001 lMTTGameRoomID: 9 lGamneRoomID: 6000 iOffset: 0 iNum: 50");
  EXPECT_EQ(
      Take(),
      ">CSGetMTTGameRoomBaseInfoByRoomID, >CSGetMTTGameRoomRealtimeInfoByRoomID, >CSGetMTTBonusInfoByRoomID, "
      ">CSGetMTTTableInfosByRoomID, >CSGetMTTBlindInfoByRoomID, >CSGetMTTUserInfosByRoomID, "
      ">CSGetMTTSetting, >CSGetMTTTableIndex");
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(G_Hub->GetGameDeskMgr().GetGameDeskFromMTTGameRoomId(9), G_Hub->GetGameDesk(6000));
  EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), GAME_TYPE_TEXAS);
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsStopSendPake());
}

}  // namespace

}  // namespace tableclient
