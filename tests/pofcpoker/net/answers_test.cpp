// What the answers to the own requests do to a pineapple table. Effect tells it as in room_test.cpp.
#include "pofcpoker/game/net/protocolcenterpofc.h"
#include "pofcserver.h"
#include "support/holdem.h"

namespace tableclient {

namespace {

using namespace TavorinOFC_pb;

// Sends answers to a table in room 5000 and compares what they set off, written as one line of
// text, with what is expected. Messages are made from their type name and protobuf text, and
// Effect, Send or Receive delivers them. Take hands over what has happened since it was last
// asked, so tests call it to drop effects they don't care about. Where an answer depends on the
// own seat, a test first changes the room and refreshes it.
class PofcAnswers : public PofcServer {
 protected:
  void SetUp() override {
    PofcServer::SetUp();
    Enter();
  }
};

TEST_F(PofcAnswers, ReachTheirHandlersByTheirRoom) {
  // A case is the message, its text and the expected effect. The cases share one desk and run in
  // order, so what one leaves behind is there for the next. Some pairs differ in a single point: a
  // delay item counts for user 1001 but not for 1002, and a fee answer for room 5001 is noted as
  // answered without arranging anything. Of the two pushed messages the one without a barrage type
  // brings no comment.
  const char* tCases[][3] = {
      {"SCStartGameRsp", "lRoomID: 5000", "room, seats"},
      {"SCStandUpRsp", "lGameRoomID: 5000 eErrCode: 10", "open errorpag 10"},
      {"SCSitDownOfcGameRoomRsp", "eErrCode: 12", "open errorpag 12"},
      {"SCPlaceCardsRsp", "lRoomId: 5000 eErrCode: 148", ">CSGetOfcGameRoomInfoByRoomId"},
      {"SCOfcForceStandupRsp", "eErrCode: 130", ""},
      {"SCPauseOfcGameRsp", "lGameRoomId: 5000 eErrCode: 10", "open errorpag 10"},
      {"SCSetOfcBuyinControlStateRsp", "lGameRoomId: 5000 eErrCode: 15", "host GoToShop 2"},
      {"SCCancelDelegateOfcGameRoomRsp", "lOfcGameRoomId: 5000 eErrCode: 11", ">CSGetOfcBillInfoByBillID"},
      {"SCOfcUseDelayItemRsp", "lGameRoomID: 5000 eErrCode: 14", "open pofcgotoshoppag 2"},
      {"SCOfcUseDelayItemRsp", "lGameRoomID: 5000 stUserBaseInfoNet { uuid: 1001 }", "| delay"},
      {"SCOfcUseDelayItemRsp", "lGameRoomID: 5000 stUserBaseInfoNet { uuid: 1002 }", ""},
      {"SCCheckClientAutoPlaceFeeRsp", "lRoomId: 5000 vOfcRowCardInfo {}", "answered, arrange 1"},
      {"SCCheckClientAutoPlaceFeeRsp", "lRoomId: 5000 eErrCode: 14", "answered, open pofcgotoshoppag 2"},
      {"SCCheckClientAutoPlaceFeeRsp", "lRoomId: 5001", "answered"},
      {"SCGetPokerOfcHandResultByHandIDRsp", "lGameRoomID: 5000 stPokerOfcHandResult { lHandId: 4 }",
       "hand 4"},
      {"SCSaveOfcFavoriteRsp", "lGameRoomID: 5000", "| saved, open pofcweaktipspag 'Saved to favorites'"},
      {"SCRemoveOfcFavoriteRsp", "lRoomID: 5000 eErrCode: 10",
       "| open pofcweaktipspag 'Could not remove the hand'"},
      {"SCGetOfcGameRoomLeagueClubsRsp", "lGameRoomID: 5000 vClubBaseInfos { lClubID: 8 }", "clubs"},
      {"SCGetOfcGameRoomLeagueClubsRsp", "lGameRoomID: 5000", ""},
      {"SCGetUserLeagueCreditInfoRsp", "stClubUserCrditInfo { lCreditBalance: 250 }", "| coin 250"},
      {"SCPushMsg",
       R"(vMsgs { lGameRoomID: 5000 eChatMessageType: 2 sMsg: "bare" }
          vMsgs { lGameRoomID: 5000 eChatMessageType: 2 eBarrageType: 1 stFromUser { strNick: "A" } sMsg: "hi" })",
       "| comment A hi"},
      {"SCSetTableThemeRsp", "uuid: 1001", "theme"},
      {"SCReconnectRsp", "eErrCode: 0", ">CSGetOfcGameRoomInfoByRoomId"}};
  for (const auto& [tName, tText, tEffect] : tCases)
    EXPECT_EQ(Effect(tName, tText), tEffect) << tName << " " << tText;
  // The club from the first answer is still there, although a later one came without any.
  EXPECT_EQ(Model().GetClubBaseInfoTable().size(), 1u);
}

TEST_F(PofcAnswers, SomeTravelUnderAnotherName) {
  EXPECT_EQ(Effect("SCGetOfcBillInfoByRoomIDRsp", "lGameRoomID: 5000"), "standings 0");
  // Type and command have different names here, so the command is given by hand instead of being
  // found by the type's name.
  Receive(TavorinCmd_pb::Cmd_SCGetOfcStandByInfoListRsp, *Make("SCGetOfcStandByListRsp", "lRoomID: 5000"));
  Receive(TavorinCmd_pb::Cmd_SCCancelOfcGame, *Make("SCCancelOfcGameRsp", "lGameRoomID: 5000 eErrCode: 10"));
  EXPECT_EQ(Take(), "standings 1, open errorpag 10");
  Desk().GetRequests().AskForStandings();
  EXPECT_EQ(Take(), ">CSGetOfcBillInfoByRoomID, >CSGetOfcStandByInfoList");
}

TEST_F(PofcAnswers, SittingDownAndBuyingInShowTheOwnSeat) {
  RoomInfo tRoom = Room();
  // An own seat with no chips is asked to buy in as soon as the player sits; with a single chip,
  // further down, that question is left out.
  SeatAt(tRoom, 0).set_lremainstacks(0);
  EXPECT_EQ(Effect("SCSitDownOfcGameRoomRsp", In(tRoom)), "seats, turn | tips, buy in 0, close leavedeskpag");
  // With the other player away, sitting down also opens the box that says so.
  SeatAt(tRoom, 1).set_bleavetable(1);
  Refresh(tRoom);
  Frames();
  SeatAt(tRoom, 0).set_lremainstacks(1);
  EXPECT_EQ(Effect("SCSitDownOfcGameRoomRsp", In(tRoom)),
            "seats, turn, open waitingotherpag 'A player is away, please wait' | tips, close leavedeskpag");
  // A purchase that still needs approval opens the waiting box in place of the earlier ones.
  SeatAt(tRoom, 0).set_bwaitingbuyinconfirmation(1);
  EXPECT_EQ(Effect("SCOfcBuyBuyInRsp", "lGameRoomId: 5000 " + In(tRoom)),
            "stack 1001, seats, turn, open pofcwaitpag 2");
}

TEST_F(PofcAnswers, ARefusedBuyInGivesTheSeatUpUnlessItIsForced) {
  // Shows the refusal, drops the effects of showing it, then runs what closing the tip would run
  // and returns just that. A tip with nothing to call gives an empty string.
  const auto tAfterClosing = [&](int aiErrCode) {
    Send("SCOfcBuyBuyInRsp", fmt::format("lGameRoomId: 5000 eErrCode: {}", aiErrCode));
    Take();
    if (const auto& tCall = miLastOpened.as<ErrorTip>()->miFunCall) tCall();
    Frames();
    return Take();
  };
  EXPECT_EQ(tAfterClosing(143), "");  // a top-up
  RoomInfo tRoom = Room();
  // Without chips a refusal means the seat can't be kept, so closing the tip sends the request to
  // stand up.
  SeatAt(tRoom, 0).set_lremainstacks(0);
  Refresh(tRoom);
  Frames();
  EXPECT_EQ(tAfterClosing(143), ">CSStandUp");
  // A forced purchase keeps the seat and opens the buy-in again, for both errors.
  SeatAt(tRoom, 0).set_binforcedbuyin(1);
  Refresh(tRoom);
  Frames();
  EXPECT_EQ(tAfterClosing(143), "buy in 2");
  EXPECT_EQ(tAfterClosing(145), "buy in 2");
}

TEST_F(PofcAnswers, AnAcceptedBuyInIsAddedOnceAndOutlastsWaitingStates) {
  Push(Room(), OFC_ROOM_GAME_STATE_GAME_WAIT);
  Frames(2);
  auto tWaiting = Room();
  SeatAt(tWaiting, 0).set_bwaitingbuyinconfirmation(1);
  Send("SCOfcBuyBuyInRsp", "lGameRoomId: 5000 " + In(tWaiting));
  auto tBought = Room();  // a state that is told before the approval may have the chips already
  SeatAt(tBought, 0).set_lremainstacks(1500);
  // This state already holds the 1500 chips when the approval of 500 comes. Adding those on top
  // would show 2000, so the sum has to stay at 1500.
  Push(tBought, OFC_ROOM_GAME_STATE_GAME_WAIT);
  EXPECT_EQ(
      Effect("SCBuyinControlMsg", R"(stBuyinControlMsg { eBuyinControlMessageTypeDeny: 2 lActionUuid: 1001
      stOfcGameRoomBaseInfo { lOfcGameRoomId: 5000 } stFromUser { uuid: 1001 } lBuyStacks: 500 })"),
      "stack 1001, close pofcwaitpag");
  EXPECT_EQ(Model().GetRemainStackByUuid(), 1500);
  // Gives states that were still waiting time to be played; none of them may change the stack.
  Seconds(3);
  EXPECT_EQ(Model().GetRemainStackByUuid(), 1500);
}

// The answer names game room 6000 while the desk of room 5000 is open. The request to leave
// concerns 6000, and neither desk may remain.
TEST_F(PofcAnswers, ATournamentLeavesNoDeskOpen) {
  const WithHoldem tHoldem;
  Send("SCEnterMTTGameRoomRsp",
       "lMTTGameRoomID: 9 stGameRoomInfo { eGameRoomType: 5 stGameRoomBaseInfo { lGameRoomId: 6000 } }");
  EXPECT_EQ(miHost.miRequests.at(0).miCommand, TavorinCmd_pb::Cmd_CSLeaveGameRoom) << "leaving comes first";
  EXPECT_EQ(miHost.Take<Tavorin_pb::CSLeaveGameRoom>(TavorinCmd_pb::Cmd_CSLeaveGameRoom).value().lroomid(),
            6000);
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId) || G_Hub->GetGameDesk(6000));
  // The game type has changed to hold'em, and the game counts as open and not as over.
  EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), GAME_TYPE_TEXAS);
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOpenGmaeState());
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());
}

TEST_F(PofcAnswers, TheWaitForAnAnswerGivesWayToTheWaitForTheRoom) {
  const auto tShow = [&](int aiWait) { Desk().GetEventMgr().Dispatch({aiWait, {}, ShowOrHide{true}}); };
  const auto tShown = [&] {
    // Counts the waiting signs that can be seen, so that two lying over each other would be
    // noticed as well as none.
    return std::ranges::count_if(miStage->scene()->find("lodingnode")->children(), &stage::Node::visible);
  };
  tShow(PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG);
  Send("SCPlaceCardsRsp", "lRoomId: 5000");
  // The answer to the placement leaves one wait up; the answer about the fee then takes it away.
  EXPECT_EQ(tShown(), 1);
  Send("SCCheckClientAutoPlaceFeeRsp", "lRoomId: 5000");
  EXPECT_EQ(tShown(), 0);
  // Shows the two kinds of wait in turn. A new one replaces the one before it, so the count stays
  // at one.
  for (const int tWait : {PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG, PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG,
                          PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG}) {
    tShow(tWait);
    EXPECT_EQ(tShown(), 1);
  }
  // After these three the same answer must clear the screen, with no earlier wait left behind.
  Send("SCPlaceCardsRsp", "lRoomId: 5000");
  EXPECT_EQ(tShown(), 0);
}

}  // namespace

}  // namespace tableclient
