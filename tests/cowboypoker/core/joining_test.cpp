// Who is in at a cowboy table, when pushes and answers cross: ownrecord.h has the rules.
#include <deque>

#include "cowboypoker/core/orders.h"

namespace tableclient {

namespace {

constexpr int Local_TooFewCoins = TavorinCommon_pb::ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH;

TEST_F(CowboyOrders, AnEarlierVisitsStandUpTakesNoSeatAway) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(987'654)();  // nobody knows any more of having asked
  EXPECT_TRUE(Room().GetStateStandby());
  StoodUp(AskToLeave())();
  EXPECT_FALSE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, WhoStoodUpIsNotBroughtBackByAnOlderPushNorSentAwayByAnOlderAnswer) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tStandUp = StoodUp(AskToLeave());
  const Packet tOlder = OthersBet();
  tStandUp();
  tOlder(), Wait(200);
  EXPECT_FALSE(Room().GetStateStandby());

  Packet tBought = [] {};
  for (const std::int64_t tChips : {300, 200}) {  // the second time within one moment of the hand
    const Packet tBefore = PushLater(GAME_STATE_BETTING, false);
    UserOf(Local_Self).set_lremainchip(tChips);
    Joined(AskToJoin())();
    tStandUp();
    EXPECT_TRUE(Room().GetStateStandby());
    tBefore();
    tBought();
    EXPECT_EQ(Room().GetFreeChips(), tChips);
    tBought = Bought(AskForChips());
    StoodUp(AskToLeave())();
    EXPECT_FALSE(Room().GetStateStandby());
  }
}

// The room is asked for as the app comes back, and overtakes a push.
TEST_F(CowboyOrders, WhoIsOutByAWholeRoomAloneIsNotBroughtBackByAnOlderPush) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tBefore = PushLater(GAME_STATE_BETTING, false);
  AskToLeave();
  miRoom.clear_vcowboyusergameinfonet();
  Whole(AskForRoom())();
  tBefore(), Wait(200);
  EXPECT_FALSE(Room().GetStateStandby());
  PushOthersBet();
  EXPECT_FALSE(Room().GetStateStandby());
}

// Both answers have come. The socket still brings what was written before, between and after.
TEST_F(CowboyOrders, WhoLeavesAndJoinsAgainAtOnceStaysInAndWhoJoinsAndLeavesStaysOut) {
  for (const bool tIsIn : {true, false}) {
    const auto tSwitch = [&](bool aiJoins) {
      miRoom.clear_vcowboyusergameinfonet();
      if (!aiJoins) return StoodUp(AskToLeave())();
      UserOf(Local_Self);
      Joined(AskToJoin())();
    };
    miRoom.clear_vcowboyusergameinfonet();
    if (tIsIn) UserOf(Local_Self);
    Open();
    const Packet tBefore = OthersBet();
    tSwitch(!tIsIn);
    const Packet tBetween = OthersBet();
    tSwitch(tIsIn);
    for (const Packet& tPush : {tBefore, tBetween, OthersBet()}) {
      tPush(), Wait(200);
      EXPECT_EQ(Room().GetStateStandby(), tIsIn);
      EXPECT_EQ(Desk().GetUiMgr()->GetUiObj("cowboysitdownbuypag") != nullptr, tIsIn) << "his first chips";
    }
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

// He joins and leaves, and a whole room may come, while the pushes lag behind.
TEST_F(CowboyOrders, WhoIsInIsAsTheLastAnswerSaysHoweverLateThePushesAre) {
  for (int tSeed = 1; tSeed <= 300 && !HasFailure(); ++tSeed) {
    SCOPED_TRACE(tSeed);
    Random tRandom(tSeed);
    miRoom.clear_vcowboyusergameinfonet();
    Open();
    bool tIsIn = false;
    std::deque<Packet> tPushes;
    for (int tStep = 0; tStep < 20; ++tStep) {
      const auto tKind = static_cast<Kind>(tRandom() % 2);
      switch (tRandom() % 6) {
        case 0:
          miRoom.clear_vcowboyusergameinfonet();
          if (!std::exchange(tIsIn, !tIsIn)) {
            UserOf(Local_Self).set_lremainchip(100 * tStep);
            Joined(AskToJoin(), tKind)();
          } else {
            StoodUp(AskToLeave())();
          }
          break;
        case 1: Whole(AskForRoom())(); break;
        case 2: tPushes.push_back(OthersBet()); break;
        case 3: tPushes.push_back(PushLater(GAME_STATE_BETTING, false)); break;
        default:
          if (tPushes.empty()) continue;
          tPushes.front()(), Wait(200);
          tPushes.pop_front();
      }
      EXPECT_EQ(Room().GetStateStandby(), tIsIn);
    }
    for (const Packet& tPush : tPushes) tPush();
    PushOthersBet();
    EXPECT_EQ(Room().GetStateStandby(), tIsIn);
    EXPECT_EQ(Room().GetFreeChips(), tIsIn ? UserOf(Local_Self).lremainchip() : 0);
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

// The socket stalls, and then brings what was written before the answers.
TEST_F(CowboyOrders, WhatAnswersHaveToldStaysHoweverLateThePushesFromBeforeAre) {
  for (const int tLate : {200, 3000, 8000}) {
    SCOPED_TRACE(tLate);
    Open();
    Packet tBefore = OthersBet();
    Pay(Local_Self, 0);
    Joined(AskToJoin())(), Wait(tLate);
    tBefore(), Wait(200);
    EXPECT_TRUE(Room().GetStateStandby());
    EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj("cowboysitdownbuypag")) << "his first chips";

    tBefore = OthersBet();
    Pay(Local_Self, 5000);
    Bought(AskForChips())(), Wait(tLate);
    tBefore(), Wait(200);
    EXPECT_EQ(Room().GetMyRemainChip(), 5000);

    tBefore = OthersBet();
    Bet(Local_Self, BOY, 100);
    Accepted(SendBet(BOY, 100))(), Wait(tLate);
    tBefore(), Wait(200);
    EXPECT_EQ(Room().GetMyRemainChip(), 4900);
    EXPECT_EQ(Room().GetMyBetOn(BOY).lbet(), 100);

    tBefore = OthersBet();
    StoodUp(AskToLeave())(), Wait(tLate);
    tBefore(), Wait(200);
    EXPECT_FALSE(Room().GetStateStandby());
    miRoom.clear_vcowboyusergameinfonet();
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    NextHand();
  }
}

// He has just joined, and the web is slow: the socket brings his first chips, and that he has left.
TEST_F(CowboyOrders, WhatAPushTellsCountsAtOnceThoughItsAnswerIsLate) {
  Open();
  UserOf(Local_Self);
  Joined(AskToJoin())();
  AskForChips();
  Pay(Local_Self, 5000);
  PushBatch();
  EXPECT_EQ(Room().GetFreeChips(), 5000);
  AskToLeave();
  miRoom.clear_vcowboyusergameinfonet();
  PushBatch();
  EXPECT_FALSE(Room().GetStateStandby());

  UserOf(Local_Self);
  Joined(AskToJoin(), Bare)();
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
  AskToJoin();
  PushBatch();
  EXPECT_TRUE(Room().GetStateStandby()) << "no push from before that he had to leave may follow";
}

TEST_F(CowboyOrders, WhoHasJoinedAndTurnsTheTableIsNotSentAwayByAPushFromBefore) {
  Open();
  const Packet tBefore = PushLater(GAME_STATE_BETTING, false);
  UserOf(Local_Self);
  Joined(AskToJoin())();
  AnswerRoomInfo(0, AskToTurn());
  tBefore(), Wait(200);
  EXPECT_TRUE(Room().GetStateStandby());
}

// He has just left. Then the deal was written with him, but looks like one from before that.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsAskedForChipsThoughTheNextDealIsQuickerThanTheAnswer) {
  Pay(Local_Self, 1000);
  Open(GAME_STATE_RESULT);
  StoodUp(AskToLeave())();
  UserOf(Local_Self).set_lremainchip(0);
  const Packet tJoined = Joined(AskToJoin());
  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(200);
  tJoined(), Wait(200);
  EXPECT_TRUE(Room().GetStateStandby());
  EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj("cowboysitdownbuypag"));
}

// No push came between his leaving and joining, and no answer names its hand.
TEST_F(CowboyOrders, WhoHasJoinedAgainGetsTheChipsThatTheirAnswerLacksWithTheNextPush) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(AskToLeave())();
  UserOf(Local_Self).set_lremainchip(0);
  Joined(AskToJoin(), Bare)();
  miRoom.clear_vcowboyusergameinfonet();
  Bought(AskForChips(), 0, Bare)();
  Pay(Local_Self, 5000);
  PushOthersBet();
  EXPECT_EQ(Room().GetFreeChips(), 5000);
}

// The pushes tell of both before the answers do.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsNotSentAwayByTheLateAnswerToStandingUp) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tStoodUp = StoodUp(AskToLeave());
  miRoom.clear_vcowboyusergameinfonet();
  PushOthersBet();
  EXPECT_FALSE(Room().GetStateStandby());
  Pay(Local_Self, 300);
  const Packet tJoined = Joined(AskToJoin());
  PushOthersBet();
  tStoodUp();
  tJoined();
  EXPECT_TRUE(Room().GetStateStandby());
  EXPECT_EQ(Room().GetFreeChips(), 300);
}

TEST_F(CowboyOrders, WhoHasLeftAndIsInAgainIsNotSeatedByALateAnswerToJoining) {
  Open();
  const std::int64_t tJoining = AskToJoin();
  LeaveCowBoyRoom(Room());
  Wait(200);
  Enter();
  Pay(Local_Self, 0);
  Joined(tJoining, Bare)();
  EXPECT_FALSE(Room().GetStateStandby());
}

// The server may take two requests in another order than they were sent.
TEST_F(CowboyOrders, WhoHasAskedToJoinIsInThoughTheHostStartsTheOpenRoomAgain) {
  Enter();
  const std::int64_t tJoining = AskToJoin();
  Enter();
  UserOf(Local_Self);
  Joined(tJoining)();
  EXPECT_TRUE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, WhoIsMissingInARoomFromBeforeJoiningIsBackWithTheNextPush) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(AskToLeave())();
  miRoom.clear_vcowboyusergameinfonet();
  const std::int64_t tJoining = AskToJoin();
  const Packet tBefore = Whole(AskForRoom());
  Pay(Local_Self, 300);
  Joined(tJoining)();
  tBefore();
  PushOthersBet();
  EXPECT_TRUE(Room().GetStateStandby());
  EXPECT_EQ(Room().GetFreeChips(), 300);
}

// Either may be right, so the client asks once more.
TEST_F(CowboyOrders, WhoIsMissingInARoomFromBeforeJoiningIsAskedForAgainAlsoWhenItTurnsTheTable) {
  for (const bool tTurns : {false, true}) {
    Open();
    const Packet tBefore = Whole(tTurns ? AskToTurn() : AskForRoom());
    UserOf(Local_Self);
    Joined(AskToJoin())();
    miHost.miRequests.clear();
    tBefore();
    EXPECT_EQ(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).size(), 1u) << tTurns;
    miRoom.clear_vcowboyusergameinfonet();
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

// A push that brings him may have been written before he left. A room that he asked for since wasn't.
TEST_F(CowboyOrders, WhoHasLeftAndJoinedAgainWithoutAnAnswerIsInWithAWholeRoomThoughAPushOvertakesIt) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(AskToLeave())();
  AskToJoin();
  WaitInVain();
  const Packet tRoom = Whole(AskForRoom());
  PushOthersBet();
  EXPECT_FALSE(Room().GetStateStandby());
  tRoom();
  EXPECT_TRUE(Room().GetStateStandby());
  PushOthersBet();
  EXPECT_TRUE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, WhoHasJoinedStaysWhenAPushOrARoomFromBeforeComesLate) {
  for (const auto& [tIsPush, tIsOvertaken] : {std::pair(true, false), {false, false}, {false, true}}) {
    SCOPED_TRACE(fmt::format("{} {}", tIsPush, tIsOvertaken));
    Open();
    const std::int64_t tAsked = AskForRoom();
    Bet(7, BOY, 100);
    const Packet tBefore = tIsPush ? PushLater(GAME_STATE_BETTING, false) : Whole(tAsked);
    if (tIsOvertaken) PushOthersBet();
    UserOf(Local_Self);
    Joined(AskToJoin(), Bare)();
    tBefore(), Wait(200);
    EXPECT_TRUE(Room().GetStateStandby());

    PushOthersBet();
    miRoom.clear_vcowboyusergameinfonet();
    PushOthersBet();
    EXPECT_FALSE(Room().GetStateStandby()) << "the player has left since";
    miRoom.clear_vcowboyusergameinfonet();
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

TEST_F(CowboyOrders, WhoHasJoinedIsOutWhenTheNextHandIsPlayedWithoutHim) {
  Open();
  UserOf(Local_Self);
  Joined(AskToJoin(), Bare)();
  miRoom.clear_vcowboyusergameinfonet();
  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(4000);
  EXPECT_TRUE(Room().GetStateStandby()) << "the answer named no hand, so this deal may be older";
  Push(GAME_STATE_BETTING), Wait(200);
  EXPECT_FALSE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, WhoHasAskedToLeaveIsNotKeptByARoomFromBeforeJoining) {
  Open();
  const std::int64_t tJoining = AskToJoin();
  const Packet tBefore = Whole(AskForRoom());
  Pay(Local_Self, 300);
  Joined(tJoining)();
  const std::int64_t tLeaving = AskToExit();
  tBefore();
  PushOthersBet();
  EXPECT_TRUE(Room().GetStateStandby());
  StoodUp(tLeaving)();
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
}

TEST_F(CowboyOrders, WhoWasMadeToStandUpIsNotBroughtBackByAnOlderAnswer) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tBought = Bought(AskForChips());
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
  tBought();
  EXPECT_FALSE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, ABetFromBeforeStandingUpTakesNothingFromTheNextSeat) {
  Pay(Local_Self, 1000);
  Open();
  SendBet(BOY, 400);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
  Joined(AskToJoin())();
  EXPECT_EQ(Room().GetFreeChips(), 1000);
}

// A whole room has told of it, and so the player could join again. Late news look like new ones: who is in by
// then is out until the next push.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsBackWithTheNextPushWhenTheNewsOfBeingMadeToStandUpIsLate) {
  for (const bool tIsAnswered : {true, false}) {
    UserOf(Local_Self).set_lremainchip(1000);
    Open();
    miRoom.clear_vcowboyusergameinfonet();
    AnswerRoomInfo(0, AskForRoom());
    UserOf(Local_Self).set_lremainchip(300);
    const Packet tJoined = Joined(AskToJoin());
    if (tIsAnswered) tJoined();
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
    if (!tIsAnswered) tJoined();
    EXPECT_EQ(Room().GetStateStandby(), !tIsAnswered);
    PushOthersBet();
    EXPECT_EQ(Room().GetFreeChips(), 300);
  }
}

// A push has told of standing up, and the player has joined again before the answer to it.
TEST_F(CowboyOrders, WhoHasJoinedAgainHearsNothingOfARefusalFromBefore) {
  for (const bool tIsLast : {true, false}) {
    Pay(Local_Self, 1000);
    Open();
    const std::int64_t tBuying = AskForChips();
    const std::int64_t tLeaving = AskToLeave();
    miRoom.clear_vcowboyusergameinfonet();
    PushOthersBet();
    ASSERT_FALSE(Room().GetStateStandby());
    UserOf(Local_Self);
    Joined(AskToJoin())();
    if (tIsLast) StoodUp(tLeaving)();
    const auto& tOpened = Hear<Event>(GAME_MSG_POPUP_PAG);
    Bought(tBuying, Local_TooFewCoins)();
    EXPECT_TRUE(tOpened.empty()) << tIsLast;
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

// The server has made the player stand up, or a push tells it before the answer does. The chips may still
// come.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsAskedForChipsOnceThePurchaseFromBeforeIsAnswered) {
  const auto tIsAsked = [this] { return Desk().GetUiMgr()->GetUiObj("cowboysitdownbuypag") != nullptr; };
  for (const int tErrCode : {0, Local_TooFewCoins}) {
    for (const bool tIsSentAway : {true, false}) {
      UserOf(Local_Self);
      Open();
      const std::int64_t tBuying = AskForChips();
      if (!tIsSentAway) Desk().GetRequests().StandUp();
      miRoom.clear_vcowboyusergameinfonet();
      if (tIsSentAway) Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
      PushOthersBet();
      ASSERT_FALSE(Room().GetStateStandby());
      const std::int64_t tJoining = AskToJoin();
      UserOf(Local_Self);
      Joined(tJoining)();
      Frames(2);
      EXPECT_FALSE(tIsAsked());
      Bought(tBuying, tErrCode)();
      Frames(2);
      EXPECT_EQ(tIsAsked(), tErrCode != 0) << tIsSentAway;  // else the room tells
      EXPECT_EQ(IsUnsettled(Asked::Room), tErrCode == 0) << tIsSentAway;
      G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    }
  }
}

// Plain chips are bought over the socket, and the answer took so long that the room was asked for.
TEST_F(CowboyOrders, WhoHasJoinedAgainHearsOfARefusalThatARoomHasOvertaken) {
  UserOf(Local_Self);
  Open();
  StoodUp(AskToLeave())();
  Joined(AskToJoin())();
  Wait(200);
  SendPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase, CSBuyChipInCowBoyGameRoom());
  AnswerRoomInfo(0, AskForRoom());
  const auto& tErrors = Hear<ErrorTip>(GAME_MSG_POPUP_PAG);
  Bought(0, Local_TooFewCoins)();
  EXPECT_EQ(tErrors.size(), 1u);
}

// A push from before both comes after their answers.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsNotBoundToTheClubFromBefore) {
  UserOf(Local_Self).set_lbuyinclubid(12);
  Open();
  const Packet tBefore = PushLater(GAME_STATE_BETTING, false);
  StoodUp(AskToLeave())();
  UserOf(Local_Self).clear_lbuyinclubid();
  Joined(AskToJoin())();
  tBefore();
  EXPECT_LT(Room().GetBuyinClubID(), 1);
}

TEST_F(CowboyOrders, WhoIsInTheRoomIsAsTheNewestRecordSays) {
  Open(GAME_STATE_PREFLOP);
  const Packet tBefore = PushLater(GAME_STATE_PREFLOP, false);
  Pay(Local_Self, 1000);
  Joined(AskToJoin())();
  tBefore();
  EXPECT_TRUE(Room().GetStateStandby());

  const Packet tWhileIn = Whole(AskForRoom());
  miRoom.clear_vcowboyusergameinfonet();
  Push(GAME_STATE_BETTING), Wait(200);
  tWhileIn();
  EXPECT_FALSE(Room().GetStateStandby());

  for (const std::int64_t tChips : {500, 300}) {  // the second time within one moment of the hand
    UserOf(Local_Self).set_lremainchip(tChips);
    Joined(AskToJoin())();
    EXPECT_EQ(Room().GetFreeChips(), tChips);
    miRoom.clear_vcowboyusergameinfonet();
    AnswerRoomInfo(0, AskForRoom());
    EXPECT_FALSE(Room().GetStateStandby());
  }
}

}  // namespace

}  // namespace tableclient
