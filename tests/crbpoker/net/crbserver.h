// The table of support/crbtable.h, sent any message as text, to see what that leads to before anything is
// drawn.
#pragma once

#include "gameglobal.h"
#include "proto/TavorinMTT.pb.h"
#include "support/crbtable.h"
#include "support/prototext.h"
#include "support/server.h"

namespace tableclient {

// Tests take the same hand from Room, change their own copy where they need to, turn it into
// message text with In and send that. What the table does in response comes back as text too:
// GetNames gives the word for an event, and OwnDetail what stands behind it.
class CrbServer : public Server<CrbTable> {
 protected:
  static constexpr int Local_Self = 1001;   // sits at 1
  static constexpr int Local_Other = 1002;  // sits at 2

  void SetUp() override {
    Server::SetUp();
    StartGame(GAME_TYPE_CRB, Local_RoomId);
  }

  // Everybody has bet, and the cards are dealt. The own user is asked to raise (state 5), the other has
  // raised (6).
  static RoomInfo Room() {
    RoomInfo tRoom;
    // A seat's number is its place among the vCrbUserGameInfoNet entries: the dealer at 0, the two
    // players at 1 and 2, then three empty ones to fill the six seats. Tests that seat somebody at
    // 3 need those empty entries to be there.
    AddText(tRoom, R"(
      stCrbGameRoomBaseInfo {
        lCrbGameRoomId: 5000 sRoomName: "Room" stCreateUserBaseInfo { uuid: 1002 } IRoomSeat: 6
        bStartedGame: 1 lBaseBuyin: 200 iMinBuyInMultiple: 10 iMaxBuyInMultiple: 50
        lMinDealerMinBuyin: 5000 lMaxDealerMinBuyin: 9000 lMinBet: 10 lMaxBet: 100 iThinkingInterval: 15
      }
      stCrbPoolInfo { uuid: 7 iPotType: 1 lPotAnte: 5 lPotNum: 4000 }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1000 strNick: "Dealer" } bGameRoleDealer: 1 lRemainStacks: 6000
        eCrbUserGameState: 4 vCurrentHands: [ 3, -1, -1, -1, -1 ] iShowDealCard: 3
      }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1001 strNick: "Self" } lRemainStacks: 500 eCrbUserGameState: 5 lBetStacks: 20
        lPotAnteNum: 5 lBettingId: 77 lActTime: 1800000000000 vCurrentHands: [ 0, 13, 26, 39, 12 ]
        ePokerPatternType: 8
      }
      vCrbUserGameInfoNet {
        stUserInfo { uuid: 1002 strNick: "Other" } lRemainStacks: 300 eCrbUserGameState: 6 lBetStacks: 30
        lRaiseStacks: 60 vCurrentHands: [ -1, -1, -1, -1, -1 ]
      }
      vCrbUserGameInfoNet {} vCrbUserGameInfoNet {} vCrbUserGameInfoNet {}
      eCrbRoomGameState: 4 lGameHandId: 31 bStateChange: 1)");
    return tRoom;
  }
  // The space at the end lets a caller append further fields directly.
  static std::string In(const RoomInfo& aiRoom) { return "stCrbGameRoomInfo { " + ProtoText(aiRoom) + " } "; }
  void Enter(const RoomInfo& aiRoom = Room()) {
    Send("SCEnterCrbGameRoomRsp", In(aiRoom));
    Frames();
  }
  // The desk has to exist, since the pointer is followed without a test; a desk of another type
  // makes the cast throw.
  static gamedeskcrb& Desk() { return dynamic_cast<gamedeskcrb&>(*G_Hub->GetGameDesk(Local_RoomId)); }
  static gameroomcrb& Model() { return *Desk().GetGameRoom(); }

 private:
  Names GetNames() const override {
    return {
        {MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, "hand"},
        {MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG, "action"},
        {MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG, "clear"},
        {MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG, "jackpot"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG, "coin"},
        {MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG, "wallets"},
    };
  }
  // The first type that fits the event's data decides. An own action of type 3 without amounts
  // gives "3 0 0 0", which follows the word from GetNames; data of another type adds nothing.
  std::string OwnDetail(const EventData& aiData) const override {
    if (const auto* t = aiData.as<crb::WinJackpot>()) return t->miWinnerList[0].snickname();
    if (const auto* t = aiData.as<crb::HandResult>()) return std::to_string(t->miHandResult->lhandid());
    if (const auto* t = aiData.as<crb::OwnAction>()) {
      return fmt::format("{} {} {} {}", t->miType, t->lStacks, t->lPotAnte, t->lRemainStacks);
    }
    return {};
  }
  void OnDeskOpened(gamedeskbase& aiDesk) override {
    // The pages are registered with the desk's own manager, so a new desk needs this again.
    for (const char* tPag : {"crbmainscenepag", "crbmainmenupag"})
      aiDesk.GetUiMgr()->Register<NotedPag>(tPag);
  }
};

}  // namespace tableclient
