// The states of a cowboy hand, and the own bets' answers among them.
#include <functional>
#include <map>
#include <sstream>

#include <fmt/ranges.h>

#include "cowboypoker/core/fixture.h"
#include "net/send.h"

namespace tableclient {

using namespace TavorinCowBoy_pb;
using namespace TavorinCommon_pb;
using namespace cowboy;

namespace {

// Writes each user's new bets as "user@cell:bet,bet " with a space at the end, such as "7@1:100
// 7@3:500 ", and an empty text if nobody has added any. Users and cells keep the order of the
// event, so a comparison checks that order too.
std::string Told(const OthersBets& aiBets) {
  std::string tText;
  for (const NewBets& tUser : aiBets.miNewBetUserList) {
    for (const CowBoyBetInfo& tCell : tUser.miBetInfo) {
      tText += fmt::format("{}@{}:{} ", tUser.miUserInfo.stuserbaseinfonet().uuid(), tCell.ebetposition(),
                           fmt::join(tCell.vbets(), ","));
    }
  }
  return tText;
}

TEST_F(CowboyCore, EachStateHoldsTheTableForItsTime) {
  Open(GAME_STATE_RESULT);
  // There is no scene here to play the result, so this listener hands its animation data to the
  // state manager. The comma drops what that call returns, and the listener returns 0.
  Desk().GetEventMgr().AddListen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, [&](Event& aiEvent) {
    return Desk().GetRoomStateMgr()->AddAnimationNum(aiEvent.miData.as<GameResult>()->miAnimateData), 0;
  });
  NextHand();
  for (const int tState : {GAME_STATE_PREFLOP, GAME_STATE_BETTING, GAME_STATE_RESULT}) Push(tState);
  // The result ends when something follows it, so a deal of the hand after it is pushed as well.
  // The hands run from 1 at the opening to 3.
  NextHand();
  Push(GAME_STATE_PREFLOP);
  Frames();
  for (const auto& [tState, tTime] :
       {std::pair{GAME_STATE_PREFLOP, 3000}, {GAME_STATE_BETTING, 1000}, {GAME_STATE_RESULT, 4000}}) {
    // The state is looked at between frames, so its time can be off by one frame. The limit of
    // 9000 ms ends the loop if a state never gives way, and the expectation below then fails.
    const std::int64_t tBegin = miHost.miClock;
    while (Room().GetGameRoomState() == tState && miHost.miClock < tBegin + 9000) Frames();
    EXPECT_NEAR(miHost.miClock - tBegin, tTime, Local_FrameMilliseconds) << tState;
  }
  EXPECT_EQ(Room().GetGameHandId(), 3);
}

TEST_F(CowboyCore, OnlyRealCardsAreDealtAndNoMoreThanThereArePlaces) {
  Open();
  const auto& tDeals = Hear<DealCards>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_DEAL_CARDS_MSG);
  NextHand();
  // Cards run from 0 to 51. The impossible 52 and -7 become -1 but keep their places, so the 3
  // stays fourth from its start as the fifth card; 4 and 5 find no place among five, nor does the
  // boy's third card.
  Cards({0, 51, 52, -7, 3, 4, 5}, {1, 2, 3}, {});
  Push(GAME_STATE_PREFLOP);
  Frames(2);
  EXPECT_EQ(tDeals.at(0).miPublicCardList, (std::vector{0, 51, -1, -1, 3}));
  EXPECT_EQ(tDeals.at(0).miBoyCardList, (std::vector{1, 2}));
}

TEST_F(CowboyCore, MoreThanFiveWaitingPushesJumpToTheNewest) {
  Open();
  const auto& tBatches = Hear<OthersBets>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_OTHER_MSG);
  for (const int tCount : {5, 6}) {
    // Each bet is as high as the count of its round, so the text tells the rounds apart. Five
    // pushes give five events of one bet each. Six give a single event with all six bets, which
    // makes 5 + 1 = 6 events.
    for (int tPush = 0; tPush < tCount; ++tPush) Bet(7, BOY, tCount), PushBatch();
    Seconds(7);
  }
  ASSERT_EQ(tBatches.size(), 6u);
  EXPECT_EQ(Told(tBatches[4]), "7@1:5 ");
  EXPECT_EQ(Told(tBatches[5]), "7@1:6,6,6,6,6,6 ");
}

TEST_F(CowboyCore, AMissedDealRedrawsTheTableAndAnOlderHandIsDropped) {
  Open();
  const auto& tJumps = Hear<Event>(MSG_TYPE_ENUM_COWBOY_SHOW_FAKE_LOADING);
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  NextHand();
  Push(GAME_STATE_RESULT);
  // The room now goes back to hand 1, and both the result and the deal that follow are written
  // with that id. Neither may replace hand 2, which the first result has brought by a redraw
  // without playing it.
  miRoom.set_ihandid(1);
  Push(GAME_STATE_RESULT);
  Frames(4);
  Push(GAME_STATE_PREFLOP);
  Frames(4);
  EXPECT_EQ(tJumps.size(), 1u);
  EXPECT_TRUE(tResults.empty());
  EXPECT_EQ(Room().GetGameHandId(), 2);
}

TEST_F(CowboyCore, ABatchTellsOnlyWhatOthersHaveAddedAndStartsABettingThatWasMissed) {
  Bet(7, BOY, 100);
  Bet(8, COW, 100);
  const RoomInfo tOlder = miRoom;
  Bet(8, COW, 900);
  Open(GAME_STATE_PREFLOP);
  const auto& tBatches = Hear<OthersBets>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_OTHER_MSG);
  const auto& tStarts = Hear<BetStart>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_START_MSG);
  // What the table knows at the opening is 100 of user 7 and 100 + 900 of user 8. Against that,
  // the first batch adds 100 and 500 of 7 and 50 of 9. User 8 has less than is known and isn't
  // told, nor is the own bet. The second batch finds nothing new.
  miRoom = tOlder;  // a push that the refresh has overtaken lacks the 900
  Bet(7, BOY, 100);
  Bet(7, COW, 500);
  Bet(Local_Self, BOY, 100);
  Bet(9, BOY, 50);
  PushBatch();
  PushBatch();
  Seconds(2);
  EXPECT_EQ(Told(tBatches.at(0)), "7@1:100 7@3:500 9@1:50 ");
  EXPECT_EQ(Told(tBatches.at(1)), "");
  EXPECT_EQ(tStarts.size(), 1u);
  EXPECT_FALSE(Desk().GetRoomStateMgr()->GetChangeGameState());
  // After the batches GetChangeGameState is still false, although the betting has been started for
  // them. The push of the state makes it true and tells no third batch.
  Push(GAME_STATE_BETTING);
  Seconds(1);
  EXPECT_TRUE(Desk().GetRoomStateMgr()->GetChangeGameState());
  EXPECT_EQ(tBatches.size(), 2u);
}

// The own stake is 100 + 200 = 300 in each round, so 3400 paid is a win of 3100, and nothing paid
// is -300. A net win of 3000 is not yet a big one. User 7 stakes 150 and is listed with the whole
// 300 he is paid.
TEST_F(CowboyCore, TheOwnWinIsNetAndTheOthersGross) {
  struct Case {
    std::int64_t miPaid, miWin;
    bool miIsBig;
  };
  Pay(Local_Self, 1300);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  for (const Case& tCase : {Case{3400, 3100, true}, {3300, 3000, false}, {0, -300, false}}) {
    NextHand();
    Bet(Local_Self, BOY, 100), Bet(Local_Self, COW, 200), Bet(7, BOY, 150);
    Push(GAME_STATE_BETTING);
    Pay(Local_Self, tCase.miPaid), Pay(7, 300);
    // User 8 has no bet in the hand, so the 5000 that his stack grows by must be listed as a win
    // of 0.
    Pay(8, 5000);  // bought
    miRoom.add_vwinbetposition(BOY);
    Push(GAME_STATE_RESULT);
    Seconds(1.2f);
    ASSERT_FALSE(tResults.empty());
    EXPECT_EQ(tResults.back().miMyWinChips, tCase.miWin);
    EXPECT_EQ(tResults.back().miIsMyBigWin, tCase.miIsBig);
    EXPECT_EQ(tResults.back().miUserWinChipsList, (std::map<std::int64_t, std::int64_t>{{7, 300}, {8, 0}}));
  }
}

TEST_F(CowboyCore, ABetThatComesOnlyWithTheResultIsNoLossOfTheOthers) {
  Pay(7, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  PushBatch();
  // His stack goes from 1000 to 900 and then to 1100, but the table sees only the ends, a gain of
  // 100. The 100 he staked in between has to be added to reach the 200 he was paid.
  Bet(7, BOY, 100), Pay(7, 200);
  miRoom.add_vwinbetposition(BOY);
  Push(GAME_STATE_RESULT);
  Seconds(1.2f);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miUserWinChipsList.at(7), 200);
}

TEST_F(CowboyCore, TheHighestOddsPayWhatTheServerSays) {
  // Multiplying a stake of 100 by such odds would leave the range of int. The expected 300 is what
  // the server has added to the stack.
  for (auto& tTerms : *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo())
    tTerms.set_iodd(std::numeric_limits<int>::max());
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  Bet(7, BOY, 100);
  PushBatch(), Pay(7, 300);
  miRoom.add_vwinbetposition(BOY);
  Push(GAME_STATE_RESULT);
  Seconds(1.2f);
  ASSERT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tResults[0].miUserWinChipsList.at(7), 300);
}

TEST_F(CowboyCore, ABetWhoseAnswerIsMissingIsTakenFromTheWinOnce) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  // Neither a push nor an answer shows this bet before the result. The table goes from 1000 to
  // 1000 - 400 + 800 = 1400, so the stake is already in the difference of 400; taking it off again
  // would give 0.
  Bet(Local_Self, BOY, 400);
  Pay(Local_Self, 800);
  Push(GAME_STATE_RESULT);
  Frames(2);
  EXPECT_EQ(tResults.at(0).miMyWinChips, 400);
}

TEST_F(CowboyCore, ABetsAnswerPatchesTheBatchesThatWaitButNotTheResult) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  PushBatch();
  PushBatch();
  Bet(Local_Self, BOY, 400);
  // Written between the bet and the payout, it says 600, but it is received after the result's
  // push. The waiting batches were written with 1000 and must show 600, while the result must keep
  // its 1400.
  const auto tAnswer = AnswerWithRoom<SCBetInCowBoyGameRoom>();
  Pay(Local_Self, 800);
  Push(GAME_STATE_RESULT);
  Receive(TavorinCmd_pb::Cmd_SCBetInCowBoyGameRoomRsp, tAnswer);
  Seconds(0.5f);
  EXPECT_EQ(Room().GetMyRemainChip(), 600);
  Seconds(1);
  EXPECT_EQ(Room().GetMyRemainChip(), 1400);
  EXPECT_EQ(tResults.at(0).miMyWinChips, 400);
}

// The user stakes 400 of 1000 chips, is paid 800, and buys 5000 at some time. The table still shows the
// betting when it hears of them. What the server wrote after the payout waits for the result, as it would
// tell the win. Only of an answer without a hand, before the result's push, the table can't know that.
TEST_F(CowboyCore, ChipsThatAreBoughtAroundAResultAreNoPartOfItsWin) {
  using Answer = SCBuyChipInCowBoyGameRoomRsp;
  // Filled by "buys" and received by later steps, so that a result or a deal can overtake what the
  // server has already written. "undated", "bought" and "room" therefore need a "buys" before
  // them.
  Answer tAnswer;
  std::int64_t tAsked = 0, tLooked = 0;
  SCGetCowBoyGameRoomInfoByRoomIDRsp tRoom;  // of the same moment
  const std::map<std::string, std::function<void()>> tSteps = {
      {"buys",  // and asks for the room
       [&] {
         tAsked = SendHttpPacket(TavorinCmd_pb::Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase,
                                 CSBuyChipInCowBoyGameRoom());
         tLooked = SendCSGetCowBoyGameRoomInfoByRoomID(Room());
         Pay(Local_Self, 5000), tAnswer = AnswerWithRoom<Answer>();
         tRoom = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
       }},
      {"undated", [&] { tAnswer.mutable_stcowboygameroominfo()->clear_ihandid(); }},
      {"bought", [&] { Receive(TavorinCmd_pb::Cmd_SCBuyChipsInCowBoyGameRoomRsp, tAnswer, tAsked); }},
      {"room", [&] { Receive(TavorinCmd_pb::Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tRoom, tLooked); }},
      {"bankers",  // come with the own record
       [&] {
         SCGetBankInfosByRoomIdRsp tBankers;
         tBankers.set_lgameroomid(Local_RoomId);
         *tBankers.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
         Receive(TavorinCmd_pb::Cmd_SCGetBankInfosByRoomIdRsp, tBankers,
                 SendHttpPacket(TavorinCmd_pb::Cmd_CSGetBankInfosByRoomId, Asked::Freely,
                                CSGetBankInfosByRoomId()));
       }},
      {"result", [&] { Pay(Local_Self, 800), miRoom.add_vwinbetposition(BOY), Push(GAME_STATE_RESULT); }},
      {"paid",  // and the result's push is late
       [&] {
         Pay(Local_Self, 800), miRoom.add_vwinbetposition(BOY), miRoom.set_egamestate(GAME_STATE_RESULT);
       }},
      {"pushed", [&] { Pay(Local_Self, -5000), Push(GAME_STATE_RESULT), Pay(Local_Self, 5000); }},
      {"deal", [&] { NextHand(), Push(GAME_STATE_PREFLOP); }}};
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  // The chips are those shown before the waiting pushes have played. After the stake there are
  // 600: anything written after the payout is held back. A purchase from before the payout shows
  // at once, 600 + 5000 = 5600. The undated answer can't be told apart and shows the payout too,
  // 600 + 800 + 5000 = 6400.
  for (const auto& [tOrder, tChips] : {std::pair{"result buys bought deal", 600},
                                       {"result buys undated bought deal", 600},
                                       {"result buys bankers deal", 600},
                                       {"result deal buys bought", 600},
                                       {"buys result bought deal", 5600},
                                       {"buys result deal room", 600},  // which is older than both pushes
                                       {"paid buys bought pushed deal", 600},
                                       {"paid buys undated bought pushed deal", 6400}}) {
    SCOPED_TRACE(tOrder);
    // Each order contains a deal, which begins the hand for the next round, so just the stack has
    // to be set back here.
    UserOf(Local_Self).set_lremainchip(1000);
    Bet(Local_Self, BOY, 400);
    Push(GAME_STATE_BETTING);
    Frames();
    const std::size_t tBefore = tResults.size();
    std::istringstream tWords(tOrder);
    for (std::string tWord; tWords >> tWord;) tSteps.at(tWord)();
    EXPECT_EQ(Room().GetMyRemainChip(), tChips);
    // The deal of the next hand may have arrived, but the table still shows the hand with the bet.
    EXPECT_TRUE(Room().HaveIBetInThisHand());
    // Lets the waiting result play. Every order then ends with the same 6400 and exactly one more
    // result, whose win is 800 - 400 = 400; with the purchase in it, it would be 5400.
    Seconds(5);
    ASSERT_EQ(tResults.size(), tBefore + 1);
    EXPECT_EQ(tResults.back().miMyWinChips, 400);
    EXPECT_FALSE(tResults.back().miIsMyBigWin);
    EXPECT_EQ(Room().GetMyRemainChip(), 6400);
  }
}

TEST_F(CowboyCore, AnAnswerThatWasOvertakenConfirmsItsBetAndOneOfAnEarlierHandIsDropped) {
  Pay(Local_Self, 1000);
  Open();
  const auto& tAnswers = Hear<BetAnswer>(MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG);
  Bet(Local_Self, BOY, 100);
  const auto tFirst = AnswerWithRoom<SCBetInCowBoyGameRoom>();
  Bet(Local_Self, BOY, 200);
  // The second bet is answered first. The older answer then says 900 chips and a bet of 100, which
  // must not replace 700 and 300, yet its sequence number is still handed on so that its bet is
  // confirmed.
  AnswerBet(12);
  Receive(TavorinCmd_pb::Cmd_SCBetInCowBoyGameRoomRsp, tFirst, 11);
  ASSERT_EQ(tAnswers.size(), 2u);
  EXPECT_EQ(tAnswers[1].miSeqNo, 11);
  EXPECT_EQ(Room().GetMyRemainChip(), 700);
  EXPECT_EQ(Room().GetCowBoyBetInfos()[0].lbet(), 300);

  NextHand();
  // The room moves the table to the next hand. The same answer now belongs to the hand before: it
  // raises no event and brings back neither its chips nor its bet.
  AnswerRoomInfo();
  Receive(TavorinCmd_pb::Cmd_SCBetInCowBoyGameRoomRsp, tFirst, 11);
  EXPECT_EQ(tAnswers.size(), 2u);
  EXPECT_EQ(Room().GetMyRemainChip(), 700);
  EXPECT_FALSE(Room().HaveIBetInThisHand());
}

TEST_F(CowboyCore, ARefusedBetIsHandedOnWithItsTipWhileTheBettingLasts) {
  Open();
  const auto& tAnswers = Hear<BetAnswer>(MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG);
  const auto& tPopups = Hear<Event>(GAME_MSG_POPUP_PAG);
  AnswerBet(1, ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  AnswerBet(2, ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  AnswerBet(3, ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  // Once the result is shown, the fourth refusal is neither handed on nor given a popup. The three
  // before it are all handed on but raise two popups, so a refusal need not have one.
  Push(GAME_STATE_RESULT);
  Frames(2);
  AnswerBet(4, ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  ASSERT_EQ(tAnswers.size(), 3u);
  EXPECT_EQ(tAnswers[1].miErrCode, ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  ASSERT_EQ(tPopups.size(), 2u);
  EXPECT_EQ(tPopups[0].miPagName, "errorpag");
  EXPECT_EQ(tPopups[1].miData.as<WeakTips>()->miStr, "This is beyond the limit.");
}

}  // namespace

}  // namespace tableclient
