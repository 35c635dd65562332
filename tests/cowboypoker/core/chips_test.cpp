// The own chips, bets and wins, when pushes and answers cross: see ownrecord.h, sentbets.h and ownwin.h.
#include "cowboypoker/core/orders.h"

namespace tableclient {

namespace {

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

    // The client sends its requests. What the server does with each is kept for later.
    std::vector<Packet> tBets, tOthers;
    std::vector<Packet> tPushes, tAnswers;  // what it will have written
    const auto tBet = [&](int aiCell, std::int64_t aiChip, int aiErrCode) {
      const std::int64_t tSeqNo = SendBet(aiCell, aiChip);
      tBets.push_back([=, this, &tAnswers] {
        if (aiErrCode == 0) Bet(Local_Self, aiCell, aiChip);
        tAnswers.push_back(Accepted(tSeqNo, aiErrCode));
      });
    };
    const std::int64_t tBefore = UserOf(Local_Self).lremainchip();
    // The purchase goes out before the bets or after them.
    const bool tBuysFirst = tSeed % 2 == 0;
    std::int64_t tBuying = tBuysFirst ? AskForChips() : 0;
    tBet(BOY, 100, 0);
    tBet(COW, 200, tSeed % 3 == 0 ? TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT : 0);
    EXPECT_EQ(Room().GetFreeChips(), tBefore - 300);
    if (!tBuysFirst) tBuying = AskForChips();
    bool tIsBought = false;
    const Packet tTakePurchase = [&] {
      if (std::exchange(tIsBought, true)) return;
      Pay(Local_Self, 5000);
      tAnswers.push_back(Bought(tBuying));
    };
    tOthers.push_back(tTakePurchase);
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
    const Packet tWriteRoom = [&] {
      tTakePurchase();  // which was asked for before the room
      tAnswers.push_back(Whole(tAsked));
    };
    if (tAsksForRoom) tOthers.push_back(tWriteRoom);

    // The server takes the bets in any order, pays, and does the rest at any time.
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
      if (tSeed % 5 == 0) tPushes.push_back(tPushes.back());  // once more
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

TEST_F(CowboyOrders, AResultThatComesOnceMoreAfterATurnIsNotPaidAgain) {
  Pay(Local_Self, 1000);
  Open();
  Bet(Local_Self, BOY, 100);
  PushBatch(), Wait(1100);
  Pay(Local_Self, 200);
  miRoom.add_vwinbetposition(BOY);
  const Packet tResult = PushLater(GAME_STATE_RESULT);
  tResult(), Wait(500);
  Whole(AskToTurn())(), Wait(500);
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  tResult(), Wait(500);
  EXPECT_TRUE(tResults.empty());
}

TEST_F(CowboyOrders, ABetOfTheLastHandStaysBehindWhenTheTableTurnsIntoTheNext) {
  Pay(Local_Self, 1000);
  Open();
  SendBet(BOY, 100);  // its answer is lost
  Push(GAME_STATE_RESULT), Wait(100);
  const Packet tTurned = Whole(AskToTurn());
  NextHand();
  Push(GAME_STATE_BETTING);  // waits until the result has played
  tTurned();
  EXPECT_EQ(Room().GetFreeChips(), 1000);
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
  for (const bool tTurns : {false, true}) {
    const std::int64_t tBuying = AskForChips();
    const Packet tRoom = Whole(tTurns ? AskToTurn() : AskForRoom());
    const Packet tPush = OthersBet();
    Pay(Local_Self, 5000);
    Bought(tBuying)(), tRoom(), tPush(), Wait(200);
    EXPECT_EQ(Room().GetFreeChips(), tTurns ? 11000 : 6000);
  }
}

// The own record that comes with the bankers doesn't say whether it was written before the payout.
TEST_F(CowboyOrders, NeitherALookAtTheBankNorAStakeGivenBackChangesAWin) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(Local_Self, BOY, 400);
  PushBatch(), Wait(1100);
  // The server pays, writes of the bankers, and its result comes after that.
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

  // The stake comes back with the result. The news that he has left the bank may come before it or after.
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

  // No record of his is taken as he leaves the queue, nor, if he has bought in by a club, as he joins it.
  for (const bool tJoins : {false, true}) {
    NextHand();
    UserOf(Local_Self).set_lbuyinclubid(tJoins ? 4 : 0);
    Bet(Local_Self, BOY, 100);
    Push(GAME_STATE_BETTING), Wait(1100);
    Pay(Local_Self, tJoins ? -500 : 500);
    if (tJoins) {
      Receive(Cmd_SCCallBankRsp, tCalled, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
    } else {
      SCCancelCallBankRsp tLeft;
      tLeft.set_lgameroomid(Local_RoomId);
      Receive(Cmd_SCCancelCallBankRsp, tLeft,
              SendHttpPacket(Cmd_CSCancelCallBank, Asked::Queue, CSCancelCallBank()));
    }
    Push(GAME_STATE_RESULT), Wait(500);
    ASSERT_EQ(tResults.size(), tJoins ? 8u : 7u);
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
  EXPECT_EQ(Room().GetMyRemainChip(), 5700);  // less the first two bets
  EXPECT_EQ(Room().GetFreeChips(), 5400);     // and the third, which is on its way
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
  EXPECT_EQ(Room().GetMyRemainChip(), 7300);  // with the payout of 1200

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

// The player has joined a second ago. Nobody else bets, so the next push is the result.
TEST_F(CowboyOrders, FirstChipsThatTheirAnswerDoesNotShowComeWithTheNextPush) {
  Open();
  UserOf(Local_Self);
  Joined(AskToJoin())(), Wait(1000);
  SCBuyChipInCowBoyGameRoomRsp tBought;
  tBought.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, tBought, AskForChips());
  Pay(Local_Self, 5000);
  PushBatch();
  EXPECT_EQ(Room().GetFreeChips(), 5000);
}

// The answer named no hand. But pushes keep their order, and one has shown his chips since.
TEST_F(CowboyOrders, WhatABankTakesFromBoughtChipsIsGoneAtOnce) {
  Pay(Local_Self, 1000);
  Open();
  Pay(Local_Self, 5000);
  Bought(AskForChips(), 0, Bare)();
  PushBatch();
  Pay(Local_Self, -500);
  PushBatch();
  Wait(200);
  EXPECT_EQ(Room().GetFreeChips(), 5500);
}

TEST_F(CowboyOrders, ChipsThatARoomBringsStayThoughAPushHasComeSinceItWasAskedFor) {
  Pay(Local_Self, 1000);
  Open();
  const std::int64_t tAsked = AskForRoom();
  PushOthersBet();
  Pay(Local_Self, 5000);
  Whole(tAsked)();
  EXPECT_EQ(Room().GetFreeChips(), 6000);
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
    WaitInVain();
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
  WaitInVain();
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
  Joined(tJoining, Bare)();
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

}  // namespace

}  // namespace tableclient
