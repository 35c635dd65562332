// The hold'em desk, in the place of a shell's that adds the screens: it takes another table's place, stays,
// asks for its room, and can be left.
#include "comm/centre/protocolcenterbase.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/screen/tablepag.h"
#include "hub.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"
#include "support/holdem.h"
#include "support/prototext.h"
#include "texasroom.h"

namespace tableclient {

namespace {

using Log = std::vector<std::string>;

// Enter starts the game for a room and creates its desk from a record in text form; AskedFor does
// the same while it writes down which screens and events follow, and in which order. What the desk
// sends to the server is read from the recording host.
class TexasDesk : public TestClient {
 protected:
  static constexpr std::int64_t Local_RoomId = 6000;

  // The client starts here and not in a constructor, because miHoldem is a member and has to be
  // built before the client is.
  void SetUp() override { Start(); }

  // StartGame tells the client which game and room are wanted, and the desk is then created for
  // that same room. The cast to a reference throws if the desk is of another kind, so a wrong desk
  // ends the test here.
  gamedesk& Enter(const std::string& aiRoomInfo, std::int64_t aiMttGameRoomId = 0) {
    StartGame(GAME_TYPE_TEXAS, Local_RoomId);
    auto* tDesk = G_Hub->miGameDeskMgr->CreateGameDesk(
        GAME_TYPE_TEXAS, {Local_RoomId, Parse<Tavorin_pb::GameRoomInfo>(aiRoomInfo), aiMttGameRoomId});
    return dynamic_cast<gamedesk&>(*tDesk);
  }
  // The screens that the table asks for while it opens: none of them is there.
  Log AskedFor(const std::string& aiRoomInfo) {
    Log tAsked;
    logging::SetSink([&](std::string_view aiLine) {
      // The name stands between the two markers. In "name=[mainscenepag] error ui no registered"
      // tBegin is 0 and tEnd is 18; the 6 characters of "name=[" are skipped, and 18 - 0 - 6 = 12
      // characters are taken.
      const std::size_t tBegin = aiLine.find("name=["), tEnd = aiLine.find("] error ui no registered");
      if (tEnd != aiLine.npos) tAsked.emplace_back(aiLine.substr(tBegin + 6, tEnd - tBegin - 6));
    });
    // A desk left by an earlier call would already have opened its screens, so each call begins
    // without one.
    G_Hub->miGameDeskMgr->RemoveALLGameDesk();
    gamedesk& tDesk = Enter(aiRoomInfo);
    // The events go into the same log as the screens, which is how their order among each other
    // can be compared. The first pair states its type, and the ones in bare braces are converted
    // to it.
    for (const auto& [tType, tName] : {std::pair{EventType(GAME_MSG_ENTER_GAME_ROOM_MSG), "enter"},
                                       {GAME_MSG_UPDATE_USER_STATE_MSG, "seats"},
                                       {PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, "buyins"},
                                       {PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG, "notices"}}) {
      tDesk.GetEventMgr().AddListen(tType,
                                    [&tAsked, tName = tName](Event&) { return tAsked.push_back(tName), 0; });
    }
    // The listeners are added after the desk was created and still hear its events, since those
    // come in this frame.
    Frames();
    logging::SetSink({});
    return tAsked;
  }
  WithHoldem miHoldem;
  // Counts the requests with this command and uses them up: the loop ends when Take finds no more.
  template <class Request>
  int Requests(int aiCommand) {
    int tCount = 0;
    while (miHost.Take<Request>(aiCommand)) ++tCount;
    return tCount;
  }
};

TEST_F(TexasDesk, OpensTheScreensOfItsKindOfRoom) {
  EXPECT_EQ(AskedFor("eGameRoomType: 3"), (Log{"sngcontrolbuyinmsgpag", "sngmainscenepag", "enter", "seats",
                                               "buyins", "bulletscreenpag", "notices"}));
  EXPECT_EQ(AskedFor("eGameRoomType: 5"), (Log{"mttmainscenepag", "enter", "seats", "notices"}));
  const Log tPlain = {"sngcontrolbuyinmsgpag", "mainscenepag", "enter", "seats", "buyins",
                      "bulletscreenpag",       "notices"};
  EXPECT_EQ(AskedFor("eGameRoomType: 7"), tPlain);

  Log tWithSquids = tPlain;
  // The squid screen comes last but one, between "bulletscreenpag" and "notices".
  tWithSquids.insert(tWithSquids.end() - 1, "squidenterpag");
  const std::string tSquids = "eGameRoomType: 1 stGameRoomBaseInfo { iSquidGame: 2 }";
  EXPECT_EQ(AskedFor(tSquids), tWithSquids);
  // The player's choice outranks the record: iSquidGame is still 2, yet the screen is no longer
  // asked for.
  stage::setPreference("showsquidenter", "false");
  EXPECT_EQ(AskedFor(tSquids), tPlain);
}

TEST_F(TexasDesk, TakesAnotherTablesPlaceAndGivesItBack) {
  // Counts the pages of all tables together, so a page that a replaced table left behind would
  // show as a second one.
  const auto tPages = [&] {
    return miStage->scene()->find("pagedeskview")->children()[0]->children().size();
  };
  const auto tEnterCrb = [] {
    return G_Hub->miGameDeskMgr->CreateGameDesk(GAME_TYPE_CRB,
                                                {5000, std::make_shared<TavorinCRB_pb::CrbGameRoomInfo>()});
  };
  StartGame(GAME_TYPE_CRB, 5000);
  tEnterCrb();
  // The server's answer arrives while the CRB table 5000 is open. Room 6000 inside tournament 300
  // takes its place within the two frames, and one page remains.
  Receive(TavorinCmd_pb::Cmd_SCEnterMTTGameRoomRsp, *Parse<TavorinMTT_pb::SCEnterMTTGameRoomRsp>(R"(
      lMTTGameRoomID: 300 stGameRoomInfo { eGameRoomType: 5 stGameRoomBaseInfo { lGameRoomId: 6000 } })"));
  Frames(2);
  ASSERT_NE(dynamic_cast<gamedesk*>(G_Hub->GetGameDesk(Local_RoomId)), nullptr);
  EXPECT_EQ(G_Hub->GetGameDesk(5000), nullptr);
  EXPECT_EQ(tPages(), 1u);

  // The tournament moves its player on: the desk stays, and nobody waits for the room that he has left.
  StartGame(GAME_TYPE_TEXAS, Local_RoomId);
  // Tournament 300 moves from room 6000 to 6001. The desk is then found under the new id with the
  // new record, hand 7, and no longer under the old one.
  auto* tMoved = G_Hub->miGameDeskMgr->ChangeMTTGameRoomIDSocietyGameRoomId(
      300, 6001, Parse<Tavorin_pb::GameRoomInfo>("eGameRoomType: 5 lGameHandID: 7"));
  ASSERT_NE(tMoved, nullptr);
  EXPECT_EQ(dynamic_cast<gamedesk&>(*tMoved).GetGameRoom()->GetGameHandId(), 7);
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(G_Hub->miArrivals.GetAwaited(), nullptr);

  // The way back works as well: a CRB desk displaces the hold'em desk that was moved to 6001.
  EXPECT_NE(tEnterCrb(), nullptr);
  EXPECT_EQ(G_Hub->GetGameDesk(6001), nullptr);
  Frames(2);
  EXPECT_EQ(tPages(), 1u);
  Enter("eGameRoomType: 1");
  miHost.Callback("ClearGameScrpHandler");
  Frames(2);
  EXPECT_EQ(tPages(), 0u);
}

// What a shell adds to bring hold'em: a desk with its screens, and a centre.
class ShellScene final : public tablepag {
 public:
  using tablepag::tablepag;
  // The root is a bare node with a name, by which the test finds the screen in the scene.
  void Init() override {
    miPagObj.root = stage::Node::create();
    miPagObj.root->setName("holdemscene");
  }
};
// Registers a screen under the name that a desk asks for in a plain room, so here the request is
// met instead of being logged as an error.
class ShellDesk final : public gamedesk {
  void Init() override {
    gamedesk::Init();
    GetUiMgr()->Register<ShellScene>("mainscenepag");
  }
};
class ShellCentre final : public protocolcenterbase {
 public:
  // The handler is the one inherited from protocolcenterbase; the class merely ties it to the
  // hold'em command.
  ShellCentre() : protocolcenterbase("shellcentre", GAME_TYPE_TEXAS, MSG_TYPE_BASE_TEXAS) {
    On(TavorinCmd_pb::Cmd_SCReconnectRsp, &ShellCentre::ReconnectRsp);
  }
  bool CostsSeat(int) const override { return false; }
};

// SetUp is not overridden, so the test calls Start itself, after this member has brought in the
// shell's centre and desk.
class ShellWithHoldem : public TestClient {
  const WithHoldem miHoldem{
      {GAME_TYPE_TEXAS, nullptr, std::make_unique<ShellCentre>, std::make_shared<ShellDesk>}};
};

TEST_F(ShellWithHoldem, EntersFromAnotherGamesTable) {
  Start();
  StartGame(GAME_TYPE_CRB, 5000);
  const auto tEnterStud = [this](const std::string& aiRsp) {
    Receive(TavorinCmd_pb::Cmd_SCEnterCrbGameRoomRsp, *Parse<TavorinCRB_pb::SCEnterCrbGameRoomRsp>(aiRsp));
  };
  tEnterStud("stCrbGameRoomInfo { stCrbGameRoomBaseInfo { lCrbGameRoomId: 5000 } }");
  Frames(2);
  // Set by hand as a leftover of the other game. Entering the hold'em room has to clear it.
  G_Hub->GamegLobal->SetIsOverGmaeState(true);  // stud's game has just ended
  Receive(TavorinCmd_pb::Cmd_SCEnterGameRoomRsp, *Parse<Tavorin_pb::SCEnterGameRoomRsp>(R"(
      stGameRoomInfo { eGameRoomType: 1 stGameRoomBaseInfo { lGameRoomId: 6000 } })"));
  Frames(2);
  EXPECT_EQ(G_Hub->GetGameDesk(5000), nullptr);
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());  // else no chips could be bought here
  const stage::Node* tScene = miStage->scene()->find("holdemscene");
  EXPECT_TRUE(tScene && tScene->shown());
  // It goes on when another table is refused.
  StartGame(GAME_TYPE_CRB, 7000);
  // StartGame has already named CRB and room 7000. The error code must take that back, so that the
  // client is again in hold'em and in room 6000.
  tEnterStud("eErrCode: 99");
  EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), GAME_TYPE_TEXAS);
  EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), 6000);
  // Older requests are dropped, so the one found below was caused by the reconnect.
  miHost.miRequests.clear();
  Receive(TavorinCmd_pb::Cmd_SCReconnectRsp, Tavorin_pb::SCReconnectRsp());
  EXPECT_TRUE(
      miHost.Take<Tavorin_pb::CSGetGameRoomInfoByRoomID>(TavorinCmd_pb::Cmd_CSGetGameRoomInfoByRoomID));
}

TEST_F(TexasDesk, AsksForItsRoomAgain) {
  gamedesk& tDesk = Enter("eGameRoomType: 5", 300);
  gameroom& tRoom = *tDesk.GetGameRoom();
  tRoom.SetMTTGameRoomId(300);
  const auto tMove = Parse<TavorinMTT_pb::MTTGameRoomMsg>("eMTTGameMessageType: 3");
  const auto tCancel = Parse<TavorinMTT_pb::MTTGameRoomMsg>("eMTTGameMessageType: 2");
  const int tCommand = TavorinCmd_pb::Cmd_SCSystemMTTGameRoomMsg;
  // Of these five, the first two ask to enter the tournament's room again, and they share one
  // request. Another message type, another command and a missing body lead to none.
  for (const gameroom::DelayedMessage& tMessage : {gameroom::DelayedMessage{tCommand, tMove},
                                                   {tCommand, tMove},  // one request serves both
                                                   {tCommand, tCancel},
                                                   {tCommand + 1, tMove},
                                                   {tCommand, nullptr}}) {
    tRoom.AddMttDelayDispatch(tMessage);
  }
  const auto tReset = [&] {
    miHost.miRequests.clear();
    tDesk.ResetGameRoomInfo();
    std::vector<int> tCommands;
    for (const auto& tRequest : miHost.miRequests) tCommands.push_back(tRequest.miCommand);
    return tCommands;
  };
  const int tAsk = TavorinCmd_pb::Cmd_CSGetGameRoomInfoByRoomID;
  EXPECT_EQ(tReset(), (std::vector<int>{TavorinCmd_pb::Cmd_CSEnterMTTGameRoom, tAsk}));
  // Take looks through what the first tReset left in the host, so these checks must come before
  // the next tReset clears it.
  const auto tEnter = miHost.Take<TavorinMTT_pb::CSEnterMTTGameRoom>(TavorinCmd_pb::Cmd_CSEnterMTTGameRoom);
  ASSERT_TRUE(tEnter);
  EXPECT_EQ(ProtoText(*tEnter), "uuid: 1001 lMTTGameRoomID: 300 lGamneRoomID: 6000 iFromChannel: 0");
  const auto tRoomInfo = miHost.Take<Tavorin_pb::CSGetGameRoomInfoByRoomID>(tAsk);
  ASSERT_TRUE(tRoomInfo);
  EXPECT_EQ(ProtoText(*tRoomInfo), "uuid: 1001 lRoomID: 6000");

  tRoom.SetMTTGameRoomBaseInfo(Parse<TavorinMTT_pb::MTTGameRoomBaseInfo>("bInGame: 0"));
  EXPECT_EQ(tReset(), std::vector<int>{tAsk});  // who only watches does not follow
  tRoom.SetMTTGameRoomBaseInfo(nullptr);
  tRoom.SetGameRoomInfo(Parse<Tavorin_pb::GameRoomInfo>("eGameRoomType: 1"));
  EXPECT_EQ(tReset(), std::vector<int>{tAsk});
  miHost.miRequests.clear();
  // Unlike ResetGameRoomInfo, this sends nothing for the same room.
  tDesk.ShopToGame();
  EXPECT_TRUE(miHost.miRequests.empty());
}

TEST_F(TexasDesk, SendsAPendingFoldBeforeTheAppLeavesTheScreen) {
  gamedesk& tDesk = Enter("eGameRoomType: 1");
  // The three values come back in the request below as the action type 3, the stacks 50 and the
  // betting id 7.
  tDesk.GetGameRoom()->SetDelayFoldData(DelayFold{3, 50, 7});
  tDesk.GetGameRoom()->miWinOddsDataList[7] = 50;
  miHost.Callback("DidEnterBackgroundHandler");
  const auto tFold = miHost.Take<Tavorin_pb::CSGameAction>(TavorinCmd_pb::Cmd_CSGameAction);
  ASSERT_TRUE(tFold);
  EXPECT_EQ(ProtoText(*tFold), "uuid: 1001 lRoomID: 6000 eGameActType: 3 lStacks: 50 lBettingID: 7");
  // On return the pending fold and the odds are dropped, and the room is asked for exactly once,
  // since the hand may have moved on meanwhile.
  miHost.Callback("WillEnterForegroundHandler");
  EXPECT_FALSE(tDesk.GetGameRoom()->GetDelayFoldData());
  EXPECT_TRUE(tDesk.GetGameRoom()->miWinOddsDataList.empty());
  EXPECT_EQ(Requests<Tavorin_pb::CSGetGameRoomInfoByRoomID>(TavorinCmd_pb::Cmd_CSGetGameRoomInfoByRoomID), 1);
}

TEST_F(TexasDesk, TellsTheHostWhoHoldsASeat) {
  Enter(
      "eGameRoomType: 1 vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 1 }");  // and stands by there
  EXPECT_EQ(miHost.Callback("GetIsSitDownScrpHandler"), HostValue(std::int64_t{1}));
  // The first desk is removed, so that the second answer rests on a record without seats.
  G_Hub->miGameDeskMgr->RemoveALLGameDesk();
  Enter("eGameRoomType: 1");
  EXPECT_EQ(miHost.Callback("GetIsSitDownScrpHandler"), HostValue(std::int64_t{0}));
}

}  // namespace

}  // namespace tableclient
