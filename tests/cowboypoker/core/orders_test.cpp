// The same packets in other orders: the socket keeps its own, and each answer takes its own time.
#include <random>

#include "cowboypoker/core/fixture.h"
#include "net/send.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;
using namespace cowboy;

namespace {

class CowboyOrders : public CowboyCore {
 protected:
  using Random = std::mt19937;
  using Packet = std::function<void()>;

  void Wait(int aiMilliseconds) {
    for (; aiMilliseconds > 0; aiMilliseconds -= 100)
      miHost.miClock += 100 - Local_FrameMilliseconds, Frames();
  }
  // Requests, as the screens send them.
  std::int64_t AskToJoin() {
    Desk().GetRequests().SitDown(0);
    return miHost.miRequests.back().miSeqNo;
  }
  std::int64_t AskToLeave() { return SendCSStandUpCowBoyGameRoom(Room()); }
  std::int64_t AskForRoom() { return SendCSGetCowBoyGameRoomInfoByRoomID(Room()); }
  static std::int64_t AskForChips() {
    return SendHttpPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase, CSBuyChipInCowBoyGameRoom());
  }
  std::int64_t SendBet(int aiCell, std::int64_t aiChip) {
    Room().miOwnChips.AddBet(aiCell, aiChip);
    return SendCSBetInCowBoyGameRoom(Room(),
                                     {.miHandId = Room().GetGameHandId(), .miChips = {{aiCell, aiChip}}});
  }
  // What the server sends now, to arrive later.
  template <class Message>
  Packet Later(int aiCommand, const Message& aiMessage, std::int64_t aiSeqNo = 0) {
    return [=, this] { Receive(aiCommand, aiMessage, aiSeqNo); };
  }
  Packet PushLater(int aiState, bool aiIsStateChange = true) {
    miRoom.set_egamestate(aiState);
    miRoom.set_isroomstatechange(aiIsStateChange);
    return Later(Cmd_SCCowBoyGameRoomStateChange, WithRoom<SCCowBoyGameRoomStateChange>());
  }
  void PushOthersBet() {
    Bet(7, BOY, 100);
    PushLater(GAME_STATE_BETTING, false)(), Wait(200);
  }
  Packet Joined(std::int64_t aiSeqNo) {
    return Later(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>(), aiSeqNo);
  }
  Packet StoodUp(std::int64_t aiSeqNo) {
    SCStandUpCowBoyGameRoomRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    return Later(Cmd_SCStandUpCowBoyGameRoomRsp, tRsp, aiSeqNo);
  }
  Packet Whole(std::int64_t aiSeqNo) {
    return Later(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>(),
                 aiSeqNo);
  }
  // An answer need not say in which hand it was written.
  enum Kind { Dated, Bare };
  template <class Answer>
  Packet AnswerLater(int aiCommand, std::int64_t aiSeqNo, int aiErrCode, Kind aiKind) {
    auto tAnswer = AnswerWithRoom<Answer>(aiErrCode);
    if (aiKind == Bare) {
      tAnswer.mutable_stcowboygameroominfo()->clear_ihandid();
      tAnswer.mutable_stcowboygameroominfo()->clear_egamestate();
    }
    return Later(aiCommand, tAnswer, aiSeqNo);
  }
  Packet Bought(std::int64_t aiSeqNo, int aiErrCode = 0, Kind aiKind = Dated) {
    return AnswerLater<SCBuyChipInCowBoyGameRoomRsp>(Cmd_SCBuyChipsInCowBoyGameRoomRsp, aiSeqNo, aiErrCode,
                                                     aiKind);
  }
  Packet Accepted(std::int64_t aiSeqNo, int aiErrCode = 0, Kind aiKind = Dated) {
    return AnswerLater<SCBetInCowBoyGameRoom>(Cmd_SCBetInCowBoyGameRoomRsp, aiSeqNo, aiErrCode, aiKind);
  }
  void Join(std::int64_t aiSeqNo) {  // the answer need not say when it was written
    auto tAnswer = WithRoom<SCJoinCowBoyGameRoomRsp>();
    tAnswer.mutable_stcowboygameroominfo()->clear_ihandid();
    Receive(Cmd_SCJoinCowBoyGameRsp, tAnswer, aiSeqNo);
  }
  void Arrive(std::vector<Packet> aiPushes, std::vector<Packet> aiAnswers, Random& aiRandom) {
    std::ranges::shuffle(aiAnswers, aiRandom);
    for (const Packet& tAnswer : aiAnswers) {
      const auto tAt = static_cast<std::ptrdiff_t>(aiRandom() % (aiPushes.size() + 1));
      aiPushes.insert(aiPushes.begin() + tAt, tAnswer);
    }
    for (const Packet& tPacket : aiPushes) tPacket(), Wait(static_cast<int>(aiRandom() % 3) * 400);
    Wait(9000);
  }
};

// Two bets, a purchase, a look at the bankers and sometimes at the whole room are on their way together. The
// server takes them in any order, the bets before the payout, and may refuse one of these.
TEST_F(CowboyOrders, PurchasesBetsAndPushesEndWithTheServersStackAndTheRightWin) {
  Pay(Local_Self, 100000);
  Open();
  auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  for (int tSeed = 1; tSeed <= 400 && !HasFailure(); ++tSeed) {
    SCOPED_TRACE(tSeed);
    Random tRandom(tSeed);
    NextHand();
    Push(GAME_STATE_PREFLOP), Wait(3200);
    Push(GAME_STATE_BETTING), Wait(300);
    tResults.clear();

    std::vector<Packet> tPushes, tAnswers, tBets, tOthers;
    const auto tBet = [&](int aiCell, std::int64_t aiChip, int aiErrCode) {
      const std::int64_t tSeqNo = SendBet(aiCell, aiChip);
      tBets.push_back([=, this, &tAnswers] {
        if (aiErrCode == 0) Bet(Local_Self, aiCell, aiChip);
        tAnswers.push_back(Accepted(tSeqNo, aiErrCode));
      });
    };
    const std::int64_t tBefore = UserOf(Local_Self).lremainchip();
    const std::int64_t tBoughtEarly = tSeed % 2 == 0 ? AskForChips() : 0;
    tBet(BOY, 100, 0);
    tBet(COW, 200, tSeed % 3 == 0 ? TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT : 0);
    EXPECT_EQ(Room().GetFreeChips(), tBefore - 300);
    const std::int64_t tBought = tBoughtEarly != 0 ? tBoughtEarly : AskForChips();
    bool tIsBought = false;
    const Packet tBuy = [&] {
      if (std::exchange(tIsBought, true)) return;
      Pay(Local_Self, 5000);
      tAnswers.push_back(Bought(tBought));
    };
    tOthers.push_back(tBuy);
    const std::int64_t tLooked =
        SendHttpPacket(Cmd_CSGetBankInfosByRoomId, Asked::Freely, CSGetBankInfosByRoomId());
    tOthers.push_back([&] {
      SCGetBankInfosByRoomIdRsp tBankers;
      tBankers.set_lgameroomid(Local_RoomId);
      *tBankers.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
      tAnswers.push_back(Later(Cmd_SCGetBankInfosByRoomIdRsp, tBankers, tLooked));
    });
    const bool tAsksForRoom = tSeed % 4 == 0;
    const std::int64_t tAsked = tAsksForRoom ? AskForRoom() : 0;
    const Packet tShowRoom = [&] {
      tBuy();  // it was asked for before
      tAnswers.push_back(Whole(tAsked));
    };
    if (tAsksForRoom) tOthers.push_back(tShowRoom);

    std::int64_t tWin = 0;
    std::vector<Packet> tServer = tBets;
    tServer.push_back([&] { Bet(7, COW, 50), tPushes.push_back(PushLater(GAME_STATE_BETTING, false)); });
    std::ranges::shuffle(tServer, tRandom);
    tServer.push_back([&] {  // the cowboy wins even money
      Pay(Local_Self, 200);
      miRoom.add_vwinbetposition(BOY);
      for (const auto& tCell : UserOf(Local_Self).stcowboybetinfos().vcowboybetinfo())
        tWin += tCell.ebetposition() == BOY ? tCell.lbet() : -tCell.lbet();
      tPushes.push_back(PushLater(GAME_STATE_RESULT));
      if (tSeed % 5 == 0) tPushes.push_back(tPushes.back());
    });
    for (const Packet& tOther : tOthers)
      tServer.insert(tServer.begin() + static_cast<std::ptrdiff_t>(tRandom() % (tServer.size() + 1)), tOther);
    for (const Packet& tStep : tServer) tStep();
    NextHand();
    tPushes.push_back(PushLater(GAME_STATE_PREFLOP));
    tPushes.push_back(PushLater(GAME_STATE_BETTING));
    Arrive(tPushes, tAnswers, tRandom);

    EXPECT_EQ(Room().GetMyRemainChip(), UserOf(Local_Self).lremainchip());
    EXPECT_EQ(Room().GetFreeChips(), UserOf(Local_Self).lremainchip());
    EXPECT_TRUE(Room().GetIsCanBet());
    EXPECT_TRUE(tResults.size() == 1 || (tAsksForRoom && tResults.empty()));
    for (const GameResult& tResult : tResults) EXPECT_EQ(tResult.miMyWinChips, tWin);
  }
}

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
  Wait(5100);
  Whole(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back())();
  EXPECT_TRUE(Room().GetIsCanBet());
  EXPECT_EQ(Room().GetFreeChips(), 1000);
  EXPECT_EQ(miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).size(), 2u);
}

TEST_F(CowboyOrders, ALossIsSeenThoughTheServersHandsHaveBegunAnew) {
  Pay(Local_Self, 1000);
  miRoom.set_ihandid(50);
  Open();
  const std::int64_t tBuying = AskForChips();
  Accepted(SendBet(BOY, 100))();
  miRoom.set_ihandid(0);
  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(500);
  const std::int64_t tAsked = miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back();
  Bought(tBuying)(), Whole(tAsked)();
  NextHand();
  Pay(Local_Self, -300);  // with a result that never came
  Push(GAME_STATE_PREFLOP), Wait(200);
  EXPECT_EQ(Room().GetMyRemainChip(), 700);
}

TEST_F(CowboyOrders, AnEarlierVisitsStandUpTakesNoSeatAway) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(987'654)();  // nobody knows any more of having asked
  EXPECT_TRUE(Room().GetStateStandby());
  StoodUp(AskToLeave())();
  EXPECT_FALSE(Room().GetStateStandby());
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

TEST_F(CowboyOrders, AResultThatComesTwiceOrAgainAfterTheBackgroundIsNoLoss) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(Local_Self, BOY, 100);
  PushBatch(), Wait(1100);
  Pay(Local_Self, 200);
  miRoom.add_vwinbetposition(BOY);
  const Packet tResult = PushLater(GAME_STATE_RESULT);
  AnswerRoomInfo();  // the foreground was faster than the push
  tResult(), Wait(500);
  tResult(), Wait(500);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miMyWinChips, 100);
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

TEST_F(CowboyOrders, WhoStoodUpIsNotBroughtBackByAnOlderPushNorSentAwayByAnOlderAnswer) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tStandUp = StoodUp(AskToLeave());
  Bet(7, BOY, 100);
  const Packet tOlder = PushLater(GAME_STATE_BETTING, false);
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
  Join(tJoining);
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

// A push that brings him may have been written before he left. A room that he asked for since wasn't.
TEST_F(CowboyOrders, WhoHasLeftAndJoinedAgainWithoutAnAnswerIsInWithAWholeRoomThoughAPushOvertakesIt) {
  Pay(Local_Self, 1000);
  Open();
  StoodUp(AskToLeave())();
  AskToJoin();
  Wait(5100);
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
    Join(AskToJoin());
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
  Join(AskToJoin());
  miRoom.clear_vcowboyusergameinfonet();
  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(4000);
  EXPECT_TRUE(Room().GetStateStandby());
  Push(GAME_STATE_BETTING), Wait(200);
  EXPECT_FALSE(Room().GetStateStandby());
}

TEST_F(CowboyOrders, WhoHasAskedToLeaveIsNotKeptByARoomFromBeforeJoining) {
  Open();
  const std::int64_t tJoining = AskToJoin();
  const Packet tBefore = Whole(AskForRoom());
  Pay(Local_Self, 300);
  Joined(tJoining)();
  const std::int64_t tLeaving = AskToLeave();
  Room().AddExitRequest(tLeaving);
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

// A whole room has told of it, and so the player could join again.
TEST_F(CowboyOrders, WhoHasJoinedAgainStaysWhenTheNewsOfBeingMadeToStandUpIsLate) {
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
    Bought(tBuying, 134)();
    EXPECT_TRUE(tOpened.empty()) << tIsLast;
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

// The server has made the player stand up, or a push tells it before the answer does. The chips may still
// come.
TEST_F(CowboyOrders, WhoHasJoinedAgainIsAskedForChipsOnceThePurchaseFromBeforeIsAnswered) {
  const auto tIsAsked = [this] { return Desk().GetUiMgr()->GetUiObj("cowboysitdownbuypag") != nullptr; };
  for (const int tErrCode : {0, 134}) {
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
  Bought(0, 134)();
  EXPECT_EQ(tErrors.size(), 1u);
}

// Its socket was slower than the answers.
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

TEST_F(CowboyOrders, BoughtChipsStayWhenAnOlderRoomRedrawsOrTurnsTheTable) {
  Pay(Local_Self, 1000);
  Open();
  for (const bool tTurns : {false, true}) {
    const Packet tOlder = Whole(tTurns ? AskToTurn() : AskForRoom());
    const Packet tSecond = Whole(AskForRoom());
    Pay(Local_Self, 5000);
    Bought(AskForChips())();
    tOlder(), tSecond();
    EXPECT_EQ(Room().GetFreeChips(), tTurns ? 11000 : 6000);
  }
}

TEST_F(CowboyOrders, BoughtChipsStayWhenARoomAndThenAPushFromBeforeComeLate) {
  Pay(Local_Self, 1000);
  Open();
  const std::int64_t tBuying = AskForChips();
  const Packet tRoom = Whole(AskForRoom());
  Bet(7, BOY, 100);
  const Packet tPush = PushLater(GAME_STATE_BETTING, false);
  Pay(Local_Self, 5000);
  Bought(tBuying)(), tRoom(), tPush(), Wait(200);
  EXPECT_EQ(Room().GetFreeChips(), 6000);
}

// The own record that comes with the bankers doesn't say whether it was written before the payout.
TEST_F(CowboyOrders, NeitherALookAtTheBankNorAStakeGivenBackChangesAWin) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(Local_Self, BOY, 400);
  PushBatch(), Wait(1100);
  const std::int64_t tLooked =
      SendHttpPacket(Cmd_CSGetBankInfosByRoomId, Asked::Freely, CSGetBankInfosByRoomId());
  Pay(Local_Self, 800);
  miRoom.add_vwinbetposition(BOY);
  const Packet tResult = PushLater(GAME_STATE_RESULT);
  SCGetBankInfosByRoomIdRsp tBankers;
  tBankers.set_lgameroomid(Local_RoomId);
  *tBankers.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
  Receive(Cmd_SCGetBankInfosByRoomIdRsp, tBankers, tLooked);
  EXPECT_EQ(Room().GetMyRemainChip(), 600);
  tResult(), Wait(500);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miMyWinChips, 400);

  NextHand();
  Bet(Local_Self, BOY, 400);
  Push(GAME_STATE_BETTING), Wait(1100);
  Pay(Local_Self, -500);  // put up for the bank
  SCCallBankRsp tCalled;
  tCalled.set_lgameroomid(Local_RoomId);
  *tCalled.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
  Receive(Cmd_SCCallBankRsp, tCalled, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  Push(GAME_STATE_RESULT), Wait(500);
  ASSERT_EQ(tResults.size(), 2u);
  EXPECT_EQ(tResults[1].miMyWinChips, -400);

  NextHand();
  Push(GAME_STATE_BETTING), Wait(1100);
  Pay(Local_Self, 500);  // the own turn as a banker has ended
  Push(GAME_STATE_RESULT), Wait(500);
  ASSERT_EQ(tResults.size(), 3u);
  EXPECT_EQ(tResults[2].miMyWinChips, 0);

  // A bet is answered while the stake is on its way.
  NextHand();
  Push(GAME_STATE_BETTING), Wait(1100);
  const std::int64_t tCalling = SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank());
  Bet(Local_Self, BOY, 100);
  AnswerBet(SendBet(BOY, 100));
  Pay(Local_Self, -500);
  *tCalled.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
  Receive(Cmd_SCCallBankRsp, tCalled, tCalling);
  Push(GAME_STATE_RESULT), Wait(500);
  ASSERT_EQ(tResults.size(), 4u);
  EXPECT_EQ(tResults[3].miMyWinChips, -100);

  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BANK_ENTRANT, Local_Self);
  for (const bool tIsToldFirst : {false, true}) {
    const auto tTell = [&] { Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BANK_LEAVED, Local_Self); };
    NextHand();
    Bet(Local_Self, BOY, 100);
    Push(GAME_STATE_BETTING), Wait(1100);
    Pay(Local_Self, 500);
    if (tIsToldFirst) tTell();
    Push(GAME_STATE_RESULT), Wait(500);
    if (!tIsToldFirst) tTell();
    EXPECT_EQ(tResults.back().miMyWinChips, -100);
  }
}

// An answer need not say in which hand it was written.
TEST_F(CowboyOrders, ABareAnswerTakesBackNeitherALaterBetNorTheWin) {
  Pay(Local_Self, 1000);
  Open();
  const std::int64_t tAsked = AskForChips();
  Pay(Local_Self, 5000);
  const Packet tBought = Bought(tAsked, 0, Bare);
  const auto tBet = [&](std::int64_t aiChip) {
    const std::int64_t tSeqNo = SendBet(BOY, aiChip);
    Bet(Local_Self, BOY, aiChip);
    return Accepted(tSeqNo, 0, Bare);
  };
  const Packet tFirst = tBet(100), tSecond = tBet(200), tThird = tBet(300);
  tSecond();
  EXPECT_EQ(Room().GetMyRemainChip(), 5700);
  EXPECT_EQ(Room().GetFreeChips(), 5400);
  PushBatch(), Wait(200);
  tFirst(), tBought();
  EXPECT_EQ(Room().GetMyRemainChip(), 5400);
  const std::int64_t tAskedAgain = AskForChips();
  Pay(Local_Self, 700);
  const Packet tBoughtAgain = Bought(tAskedAgain, 0, Bare);
  Pay(Local_Self, 1200);
  miRoom.add_vwinbetposition(BOY);
  Push(GAME_STATE_RESULT), Wait(1200);
  tThird(), tBoughtAgain();
  EXPECT_EQ(Room().GetMyRemainChip(), 7300);

  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(4000);
  Push(GAME_STATE_BETTING), Wait(1200);
  const Packet tNext = tBet(50);
  tThird();
  EXPECT_EQ(Room().GetFreeChips(), 7250);
  tNext();
  EXPECT_EQ(Room().GetFreeChips(), 7250);
}

TEST_F(CowboyOrders, EarlierAnswersTakeBackNoChipsOfABareOne) {
  Pay(Local_Self, 1000);
  Open();
  Bet(Local_Self, BOY, 100);
  const Packet tBet = Accepted(SendBet(BOY, 100));
  const auto tBuy = [&] {
    Pay(Local_Self, 5000);
    return Bought(AskForChips(), 0, Bare);
  };
  const Packet tFirst = tBuy(), tSecond = tBuy();
  for (const Packet& tAnswer : {tSecond, tBet, tFirst}) {
    tAnswer();
    EXPECT_EQ(Room().GetFreeChips(), 10900);
  }
}

TEST_F(CowboyOrders, ARoomBetweenTwoHandsShowsWhatTheMissedResultPaid) {
  Pay(Local_Self, 1000);
  Open();
  Bet(Local_Self, BOY, 400);
  PushBatch(), Wait(1100);
  Pay(Local_Self, 800);
  UserOf(Local_Self).clear_stcowboybetinfos();
  miRoom.set_egamestate(GAME_STATE_WAIT);
  AnswerRoomInfo(0, AskForRoom());
  EXPECT_EQ(Room().GetFreeChips(), 1400);
  EXPECT_FALSE(Room().HaveIBetInThisHand());
}

// The server took the purchase after the room that was asked for later.
TEST_F(CowboyOrders, BetweenTwoHandsARoomFromBeforeAPurchaseHidesNeitherChipsNorClubWheneverItComes) {
  for (const bool tIsRoomFirst : {true, false}) {
    UserOf(Local_Self).set_lremainchip(1000);
    UserOf(Local_Self).clear_lbuyinclubid();
    Open();
    Push(GAME_STATE_RESULT), Wait(4500);
    miRoom.set_egamestate(GAME_STATE_WAIT);
    const std::int64_t tBuying = AskForChips();
    const Packet tRoom = Whole(AskForRoom());
    Pay(Local_Self, 5000);
    UserOf(Local_Self).set_lbuyinclubid(12);
    const Packet tBought = Bought(tBuying);
    if (tIsRoomFirst) tRoom();
    tBought();
    if (!tIsRoomFirst) tRoom();
    EXPECT_EQ(Room().GetFreeChips(), 6000) << tIsRoomFirst;
    EXPECT_EQ(Room().GetBuyinClubID(), 12) << tIsRoomFirst;
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    NextHand();
  }
}

TEST_F(CowboyOrders, APurchaseThatDoesNotSayWhetherTheWinIsInItChangesNoWin) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(Local_Self, BOY, 400);
  PushBatch(), Wait(1100);
  Pay(Local_Self, 800);
  miRoom.add_vwinbetposition(BOY);
  const Packet tResult = PushLater(GAME_STATE_RESULT);
  Pay(Local_Self, 5000);
  Bought(AskForChips(), 0, Bare)();
  tResult(), Wait(500);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miMyWinChips, 400);
}

TEST_F(CowboyOrders, ChipsThatTheHostGrantsComeWithTheNextPushAndAreNoWin) {
  for (const bool tIsInTime : {true, false}) {  // for this hand's bets
    UserOf(Local_Self).set_lremainchip(1000);
    Open();
    const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
    Bet(Local_Self, COW, 400);
    PushBatch(), Wait(1100);
    UserOf(Local_Self).set_bwaitingbuyinconfirmation(1);
    Bought(AskForChips())();
    UserOf(Local_Self).clear_bwaitingbuyinconfirmation();
    Pay(Local_Self, 5000);
    if (tIsInTime) {
      PushBatch();
      EXPECT_EQ(Room().GetFreeChips(), 5600);
    }
    Push(GAME_STATE_RESULT), Wait(1500);
    ASSERT_EQ(tResults.size(), 1u);
    EXPECT_EQ(tResults[0].miMyWinChips, -400);
    EXPECT_EQ(Room().GetFreeChips(), 5600);
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    NextHand();
  }
}

// The push is of the same moment as the answer to the own bet.
TEST_F(CowboyOrders, ChipsComeWithTheNextPushThoughTheirAnswerIsLateAndNobodyElseBets) {
  Pay(Local_Self, 1000);
  Open();
  Bet(Local_Self, BOY, 100);
  AnswerBet(SendBet(BOY, 100));
  AskForChips();
  Pay(Local_Self, 5000);
  PushBatch();
  EXPECT_EQ(Room().GetFreeChips(), 5900);
}

TEST_F(CowboyOrders, ChipsThatTheirAnswerDoesNotShowAreNoWin) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(Local_Self, COW, 100);
  PushBatch(), Wait(1100);
  SCBuyChipInCowBoyGameRoomRsp tBought;
  tBought.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, tBought, AskForChips());
  Pay(Local_Self, 5000);
  Push(GAME_STATE_RESULT), Wait(500);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miMyWinChips, -100);
}

// The answer has no own record, and the room was asked for before the bet.
TEST_F(CowboyOrders, ARoomThatComesAfterAnAcceptedBetDoesNotSetItsChipsFree) {
  Pay(Local_Self, 1000);
  Open();
  Push(GAME_STATE_BETTING), Wait(300);
  const Packet tBefore = Whole(AskForRoom());
  SCBetInCowBoyGameRoom tAccepted;
  tAccepted.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCBetInCowBoyGameRoomRsp, tAccepted, SendBet(BOY, 100));
  EXPECT_EQ(Room().GetFreeChips(), 900);
  tBefore();
  EXPECT_EQ(Room().GetFreeChips(), 900);
  Bet(Local_Self, BOY, 100);
  Push(GAME_STATE_BETTING), Wait(300);
  EXPECT_EQ(Room().GetFreeChips(), 900);
}

TEST_F(CowboyOrders, ARefusalThatIsLateOrLostGivesTheChipsBackOnceThoughThereAreLaterBets) {
  for (const int tRefusals : {0, 1, 2}) {
    SCOPED_TRACE(tRefusals);
    Pay(Local_Self, 1000 - UserOf(Local_Self).lremainchip());
    Open();
    const Packet tRefused =
        Accepted(SendBet(BOY, 400), TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT, Bare);
    Wait(5100);
    const Packet tRoom = Whole(AskForRoom());
    const std::int64_t tNext = SendBet(COW, 100);
    tRoom();
    EXPECT_EQ(Room().GetFreeChips(), 500);
    for (int i = 0; i < tRefusals; ++i) tRefused();
    EXPECT_EQ(Room().GetFreeChips(), tRefusals > 0 ? 900 : 500);
    Bet(Local_Self, COW, 100);
    auto tAccepted = AnswerWithRoom<SCBetInCowBoyGameRoom>();
    tAccepted.mutable_stcowboygameroominfo()->clear_vcowboyusergameinfonet();
    Receive(Cmd_SCBetInCowBoyGameRoomRsp, tAccepted, tNext);
    EXPECT_EQ(Room().GetFreeChips(), tRefusals > 0 ? 900 : 500);
    PushOthersBet();
    EXPECT_EQ(Room().GetFreeChips(), 900);
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    NextHand();
  }
}

// The room has told already that the server doesn't hold it.
TEST_F(CowboyOrders, ARefusalThatComesAfterTheRoomGivesNothingBackFromTheNextBet) {
  Pay(Local_Self, 1000);
  Open();
  const Packet tRefused =
      Accepted(SendBet(BOY, 400), TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT, Bare);
  Wait(5100);
  Whole(AskForRoom())();
  EXPECT_EQ(Room().GetFreeChips(), 1000);
  SendBet(BOY, 100);
  tRefused();
  EXPECT_EQ(Room().GetFreeChips(), 900);
}

// It may have been written before he joined, and the answer to the bet had no own record.
TEST_F(CowboyOrders, TheFirstPushAfterJoiningSetsNoBetFree) {
  Open();
  const std::int64_t tJoining = AskToJoin();
  Pay(Local_Self, 1000);
  Join(tJoining);
  const std::int64_t tBetting = SendBet(BOY, 100);
  Bet(Local_Self, BOY, 100);
  auto tAccepted = AnswerWithRoom<SCBetInCowBoyGameRoom>();
  tAccepted.mutable_stcowboygameroominfo()->clear_vcowboyusergameinfonet();
  Receive(Cmd_SCBetInCowBoyGameRoomRsp, tAccepted, tBetting);
  PushLater(GAME_STATE_BETTING, false)(), Wait(200);
  EXPECT_EQ(Room().GetFreeChips(), 900);
  EXPECT_TRUE(Room().HaveIBetInThisHand()) << "who leaves the table would leave it behind";
}

TEST_F(CowboyOrders, ABetStillUnansweredAfterItsHandTakesNothingFromTheResultNorTheNextOne) {
  Pay(Local_Self, 1000);
  Open();
  SendBet(BOY, 400);
  EXPECT_EQ(Room().GetFreeChips(), 600);
  Bet(7, COW, 500);
  Push(GAME_STATE_RESULT), Wait(100);
  EXPECT_EQ(Room().GetFreeChips(), 1000) << "the result holds all accepted bets";
  NextHand();
  Push(GAME_STATE_PREFLOP), Wait(3200);
  EXPECT_EQ(Room().GetFreeChips(), 1000);
  Bet(7, COW, 100);
  Push(GAME_STATE_BETTING), Wait(100);
  EXPECT_EQ(Room().GetCowBoyBetInfos().at(0).lbet(), 100) << "and the last hand's totals are gone";
  SendBet(BOY, 300);
  EXPECT_EQ(Room().GetFreeChips(), 700);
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
