// The hand and the room, when pushes and answers cross.
#include "cowboypoker/core/orders.h"

namespace tableclient {

namespace {

// The room that the server wrote before a newer push, in each of the ways in which it is asked for.
TEST_F(CowboyOrders, AWholeRoomThatIsOlderThanAPushUndoesNothing) {
  Pay(Local_Self, 1000);
  Open(GAME_STATE_PREFLOP);
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  const Packet tDealt = Whole(AskForRoom());
  Push(GAME_STATE_BETTING);
  tDealt();  // the push still waits
  Frames(2);
  miHost.miRequests.clear();
  int tToldOfChips = 0;
  Desk().GetEventMgr().AddListen(GAME_MSG_UPDATE_USER_STATE_MSG, [&](Event&) { return ++tToldOfChips, 0; });
  tDealt();
  EXPECT_TRUE(Room().GetIsCanBet());
  EXPECT_EQ(tToldOfChips, 1) << "the chips of a lost bet can be bet again";
  EXPECT_TRUE(miHost.Take<CSGetCowBoyLastNHandResult>(Cmd_CSGetCowBoyLastNHandResult));
  EXPECT_FALSE(IsUnsettled(Asked::Room));

  Bet(Local_Self, BOY, 100);
  const Packet tBatch = PushLater(GAME_STATE_BETTING, false);
  const Packet tBetting = Whole(AskToTurn());
  Pay(Local_Self, 200);
  miRoom.add_vwinbetposition(BOY);
  Push(GAME_STATE_RESULT);  // waits until the betting has been shown
  Wait(1200);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miMyWinChips, 100);

  tBetting();  // turns the table all the same
  EXPECT_TRUE(GetCowBoyIsLandscape());
  EXPECT_EQ(Room().GetGameRoomState(), GAME_STATE_RESULT);
  EXPECT_EQ(Room().GetMyRemainChip(), 1100);
  tBatch();
  Wait(1200);
  EXPECT_EQ(Room().GetGameRoomState(), GAME_STATE_RESULT);
}

// A server that was started anew begins with hand 1, and the client may hear of it by the pushes alone.
TEST_F(CowboyOrders, TheTableGoesOnWhenTheServersHandsBeginAnew) {
  Pay(Local_Self, 1000);
  miRoom.set_ihandid(50);
  Open();
  Accepted(SendBet(BOY, 100))();
  miRoom.clear_ihandid();
  PushLater(GAME_STATE_BETTING)();
  EXPECT_TRUE(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).empty()) << "it doesn't say which hand";
  miRoom.set_ihandid(0);
  NextHand();
  for (const int tState : {GAME_STATE_WAIT, GAME_STATE_PREFLOP}) PushLater(tState)(), Wait(500);
  const auto tAsked = miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID);
  ASSERT_EQ(tAsked.size(), 1u);
  Bought(AskForChips())();  // tells more of the own user, but not of the room
  Whole(tAsked[0])();
  EXPECT_EQ(Room().GetGameHandId(), 1);

  Push(GAME_STATE_BETTING), Wait(200);
  EXPECT_EQ(Room().GetFreeChips(), 1000);
  SendBet(BOY, 100);  // neither its refusal nor any other answer comes
  WaitInVain();
  Whole(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back())();
  EXPECT_TRUE(Room().GetIsCanBet());
  EXPECT_EQ(Room().GetFreeChips(), 1000);
  EXPECT_EQ(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).size(), 2u);
}

// The answer to that tells the table nothing, so it doesn't make up for a push that was dropped.
TEST_F(CowboyOrders, WhoLooksAtTheStandingsStillGetsTheRoomThatADroppedPushAsksFor) {
  miRoom.set_ihandid(50);
  Open();
  Desk().GetRequests().AskForStandings();
  miHost.miRequests.clear();
  miRoom.set_ihandid(1);
  PushLater(GAME_STATE_PREFLOP)();
  EXPECT_EQ(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).size(), 1u);
}

// A server may count the pause between two hands to either of them.
TEST_F(CowboyOrders, ARoomFromBetweenTwoHandsUndoesNotTheNextOne) {
  Pay(Local_Self, 1000);
  Open(GAME_STATE_RESULT);
  for (const std::int64_t tHandsAgo : {1, 0}) {
    NextHand();
    const std::int64_t tHandId = miRoom.ihandid();
    for (const int tState : {GAME_STATE_PREFLOP, GAME_STATE_BETTING}) {
      SCOPED_TRACE(fmt::format("{} {}", tHandsAgo, tState));
      miRoom.set_ihandid(tHandId - tHandsAgo);
      miRoom.set_egamestate(GAME_STATE_WAIT);
      const Packet tBetween = Whole(AskForRoom());
      miRoom.set_ihandid(tHandId);
      Bet(Local_Self, BOY, 100);
      PushLater(tState)(), Wait(200);
      tBetween();
      EXPECT_EQ(Room().GetGameRoomState(), tState);
      EXPECT_TRUE(Room().HaveIBetInThisHand());
      EXPECT_EQ(Room().GetFreeChips(), UserOf(Local_Self).lremainchip());
      Wait(3000);
    }
  }
}

TEST_F(CowboyOrders, LateNewsOfWhoHasJoinedTakesBackNoBets) {
  Open();
  Pay(7, 1000);
  const RoomInfo tJoined = miRoom;
  Bet(7, BOY, 100);
  AnswerRoomInfo(0, AskForRoom());
  miRoom = tJoined;
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, 7);
  EXPECT_EQ(Room().GetRemainStackByUuid(7), 900);
}

TEST_F(CowboyOrders, ADealThatComesAgainBehindTheBettingClosesItNot) {
  Open();
  NextHand();
  const Packet tDeal = PushLater(GAME_STATE_PREFLOP);
  tDeal(), Wait(1000);
  PushLater(GAME_STATE_BETTING)();
  tDeal();
  Wait(4500);
  EXPECT_TRUE(Room().GetIsCanBet());
}

TEST_F(CowboyOrders, BetsThatCameInABurstAreCaughtUpWith) {
  Open();
  for (int tBatch = 0; tBatch < 4; ++tBatch) Bet(7, BOY, 100), PushBatch();
  Wait(400);
  EXPECT_EQ(Room().GetCowBoyBetInfos().at(0).lbet(), 400);
  EXPECT_EQ(Desk().GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 0);
}

TEST_F(CowboyOrders, ATurnWhoseAnswerWasLostIsNotMadeUpFor) {
  Open();
  AskToTurn();
  AnswerRoomInfo(0, AskForRoom());
  EXPECT_FALSE(GetCowBoyIsLandscape());
}

TEST_F(CowboyOrders, AnswersWithoutANumberKeepTheOrderOfTheirRequests) {
  Open();
  AskForRoom();
  AskToTurn();
  AnswerRoomInfo();
  EXPECT_FALSE(GetCowBoyIsLandscape());
  SCGetCowBoyGameRoomInfoByRoomIDRsp tRefusal;
  tRefusal.set_lgameroomid(Local_RoomId);
  tRefusal.set_eerrcode(10);
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tRefusal);
  AnswerRoomInfo();
  EXPECT_FALSE(GetCowBoyIsLandscape());
  AskToTurn();
  for (int i = 0; i < 2; ++i) AnswerRoomInfo();
  EXPECT_TRUE(GetCowBoyIsLandscape());
}

TEST_F(CowboyOrders, TheNewsThatTheRoomHasClosedWaitsForTheResult) {
  Open();
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  Desk().GetEventMgr().AddListen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, [&](Event& aiEvent) {
    return Desk().GetRoomStateMgr()->AddAnimationNum(aiEvent.miData.as<GameResult>()->miAnimateData), 0;
  });
  const std::function<void()> tNews[] = {
      [&] { Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER); },
      [&] { Tell(Tavorin_pb::GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 1); },
      [&] {
        SCGetAllCowBoyGameRoomHandHistoryRsp tGone;
        tGone.set_lgameroomid(Local_RoomId);
        tGone.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM);
        Receive(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, tGone);
      },
      [&] {  // the player was about to turn the table
        const std::int64_t tTurn = AskToTurn();
        Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER);
        AnswerRoomInfo(0, tTurn);
      },
      [&] {
        Base().set_eroomstate(TavorinCommon_pb::ROOM_STATE_OVER);
        AnswerRoomInfo();
      }};
  std::size_t tTold = 0;
  for (const auto& tTell : tNews) {
    G_Hub->GamegLobal->SetIsOverGmaeState(false);
    Room().SetIsCreditFrozen(false);
    NextHand();
    Push(GAME_STATE_BETTING), Wait(1100);
    Push(GAME_STATE_RESULT), Wait(200);
    tTell();
    Wait(3000);
    EXPECT_EQ(tEnds.size(), tTold);
    Wait(1500);
    EXPECT_EQ(tEnds.size(), ++tTold);
  }
}

}  // namespace

}  // namespace tableclient
