// The own bets, by a finger on the gears and cells, and the ledger that runs ahead of the answers.
#include <fmt/ranges.h>

#include "cowboypoker/game/player/betgears.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"
#include "net/send.h"
#include "scene.h"
#include "support/fingers.h"

namespace tableclient {

namespace {

// The parameter is true for landscape, so each CowboyWalk test runs once for each way the screen
// can stand.
class CowboyWalk : public CowboyScene, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(UprightAndLandscape, CowboyWalk, testing::Bool());

TEST_P(CowboyWalk, FromJoiningThroughEveryGearAndCellToAWinARepeatAndALoss) {
  const bool tIsLandscape = GetParam();
  // The own record is the first one. Without it the player has not joined yet, so the tap on a
  // cell below must send nothing.
  miRoom.mutable_vcowboyusergameinfonet()->DeleteSubrange(0, 1);
  EnterBetting(tIsLandscape);
  ASSERT_EQ(miStage->visibleSize().width > miStage->visibleSize().height, tIsLandscape);
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "none");
  EXPECT_EQ(Text({"btn_join"}), Word("STR_TEXT_JOIN_GAME"));
  Click({"btn_join"});
  // The second tap comes while the first request is unanswered and must not send another.
  Click({"btn_join"});
  EXPECT_EQ(CountSent(Cmd_CSJoinCowBoyGame), 1);
  UserOf(ME).set_lremainchip(9000'00);
  Receive(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>());
  EXPECT_FALSE(Shows({"btn_join"}));
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "9000");

  for (const Cell tCell : CELLS) {
    ClickCell(tCell);
    EXPECT_EQ(LastBet(), fmt::format("{}:100", int{tCell}));
    // The cell's label waits for the answer, though the bet has been sent.
    EXPECT_EQ(Label(tCell, "mybetnum"), "-");
    AcceptLast();
    EXPECT_EQ(Label(tCell, "mybetnum"), "1");
  }
  // 4 and 8 are numbers without a cell: the count stays at the 11 bets of the loop above.
  ClickCell(4);
  ClickCell(8);
  EXPECT_EQ(SentBets().size(), 11u);
  // Landscape has one gear more, the 50, so the sums below differ by 50 between the two runs.
  const auto tGears =
      tIsLandscape ? std::vector{1, 10, 50, 100, 1000, 5000} : std::vector{1, 10, 100, 1000, 5000};
  int tGear = 0;
  for (const int tValue : tGears) {
    ClickGear(++tGear);
    ClickCell(BOY);
    EXPECT_EQ(LastBet(), fmt::format("1:{}00", tValue));
    AcceptLast();
  }
  // The first 1 on this cell plus one bet of each gear: 1 + 6161 in landscape, 1 + 6111 upright.
  EXPECT_EQ(Label(BOY, "allbetnum"), tIsLandscape ? "6162" : "6112");
  EXPECT_EQ(Coins().size(), 11 + tGears.size());

  Result(BOY_WINS, {BOY, HIGH_CARD});
  Seconds(2.1f);
  // The odds are 1.95: 6162 * 1.95 = 12015.9 and 6112 * 1.95 = 11918.4.
  EXPECT_EQ(Tip(BOY), tIsLandscape ? "big 12015.9" : "big 11918.4");
  EXPECT_EQ(Tip(HIGH_CARD), "+1.95");
  EXPECT_EQ(Tip(COW), "lost 1");
  EXPECT_EQ(Text({"selfseat", "wintext"}), tIsLandscape ? "+12.0K" : "+11.9K");
  // The 9000 from before the bets plus the win of about 12000, or 11900 upright.
  EXPECT_EQ(Text({"selfseat", "stacktext"}), tIsLandscape ? "21.0K" : "20.9K");
  EXPECT_TRUE(Coins().empty());
  EXPECT_FALSE(Shows({"btn_repeatbet"}));

  NextBetting();
  Click({"btn_repeatbet"});
  // The repeat is one request for all cells, and it keeps the single coins: the first cell lists
  // its 1 and then each gear's value instead of one sum.
  EXPECT_EQ(LastBet(),
            fmt::format("1:100+{}00 2:100 3:100 5:100 6:100 7:100 9:100 10:100 11:100 12:100 13:100",
                        fmt::join(tGears, "00+")));
  EXPECT_FALSE(Shows({"btn_repeatbet"}));
  AcceptLast();
  ClickGear(tGear);
  ClickCell(BOY);  // cut down to the limit
  // The limit is 10000 a cell and the repeat has put 6162 there, or 6112 upright, so of the gear's
  // 5000 just 3838 or 3888 are bet.
  EXPECT_EQ(LastBet(), tIsLandscape ? "1:383800" : "1:388800");
  const std::size_t tSent = SentBets().size();
  ClickCell(BOY);
  EXPECT_EQ(LastWeakTip(), Word("STR_TEXT_LIMITS_REACHED"));
  AcceptLast();
  Seconds(13);
  ClickCell(COW);  // too late
  EXPECT_EQ(SentBets().size(), tSent);
  Result("Ks 9h 7c 4d 2s 8s 3h Kh Qd", {COW});
  Seconds(2.1f);
  // The repeat and the cut bet together fill the limit exactly: 6162 + 3838, or 6112 + 3888.
  EXPECT_EQ(Tip(BOY), "lost 10000");
  EXPECT_EQ(Text({"selfseat", "wintext"}), "-");
  EXPECT_EQ(Text({"selfseat", "stacktext"}), tIsLandscape ? "11.0K" : "10.9K");
}

TEST_P(CowboyWalk, TurningTheTableKeepsTheBetsAndTheCountdown) {
  // Another player's bet, there before the own one: it accounts for the second coin and for 5 of
  // the 6 on the cell at the end.
  Bet(2, COW, 5'00);
  EnterBetting(GetParam());
  ClickCell(BOY);
  AcceptLast();
  Seconds(5.2f);
  // The turn is done by a room answer, which draws the whole scene anew; bets, coins and countdown
  // must come through it.
  AnswerRoomInfo(0, AskToTurn());
  Frames(6);
  EXPECT_EQ(miStage->visibleSize().width > miStage->visibleSize().height, !GetParam());
  // The side seats belong to landscape, which is what the table has turned to if it began upright.
  EXPECT_EQ(Shows({"sideseat1"}), !GetParam());
  EXPECT_EQ(Text({"countdown_text"}), "9s");
  EXPECT_EQ(Coins().size(), 2u);
  ClickCell(BOY);
  // The screen drawn anew has not seen this betting begin, so its bets may not claim to count from
  // the start.
  EXPECT_EQ(SentBets().back().miRequest.bisbetfrombettingstart(), 0);
  AcceptLast();
  EXPECT_EQ(Label(BOY, "mybetnum"), "2");
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "998");

  const std::int64_t tTurn = AskToTurn();
  // The room is copied before the bet on the cow and delivered after that bet was accepted. Being
  // older than what the table knows, it must not take the own 1 away again.
  const auto tOlder = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  ClickCell(COW), AcceptLast();
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tOlder, tTurn);
  Frames(6);
  EXPECT_EQ(Label(COW, "mybetnum") + " of " + Label(COW, "allbetnum"), "1 of 6");
}

TEST_F(CowboyScene, ABetNamesItsHandAndItsTime) {
  Enter();
  // Here the start of betting is seen while the table is open, so the flag checked below is 1;
  // after a turn it is 0.
  NextBetting();
  SetClockBack();
  ClickCell(TIE);
  const auto tRequest = SentBets().back().miRequest;
  EXPECT_EQ(std::tuple(tRequest.uuid(), tRequest.lgameroomid(), tRequest.ihandid(),
                       tRequest.bisbetfrombettingstart()),
            std::tuple(ME, ROOM, 11, 1));
  EXPECT_NEAR(static_cast<double>(tRequest.lbetdifftime()), 1104, 20);
}

TEST_F(CowboyScene, TapsAreJudgedByWhatIsLeftBeforeAnyAnswer) {
  UserOf(ME).set_lremainchip(110'00);
  EnterBetting();
  ClickGear(4);  // more than there is
  ClickGear(3);
  // The ledger decides, not the answers: 110 - 100 leaves 10, so the gear moves down and the
  // second tap bets 10. The third finds nothing left and gets the tip.
  for (int i = 0; i < 3; ++i) ClickCell(BOY);
  ASSERT_EQ(SentBets().size(), 2u);
  EXPECT_EQ(LastBet(), "1:1000");  // the gear has moved down
  EXPECT_EQ(LastWeakTip(), Word("STR_TEXT_NOT_ENOUGH_CHIP"));

  // The same refusal comes twice and must give the 100 back once; the coin of the 10 stays.
  for (int i = 0; i < 2; ++i) Answer(SentBets().front(), ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  EXPECT_EQ(Ledger(), 100'00);
  EXPECT_EQ(Coins().size(), 1u);
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "1:100");  // and never moves up by itself
}

TEST_F(CowboyScene, WhoTapsTwiceOnAMessageOverTheCellsBetsNothing) {
  EnterBetting();
  Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "errorpag", ErrorTip{12}});
  Frames(2);
  // The message's button lies over a cell, so one place on the screen serves for both.
  const stage::Vec2 tAt = MiddleOf(*Find({"cancelbutton"}));
  TapAt(tAt);
  Seconds(0.1f);
  // 0.1 s after the tap that closed the message a second one is taken as meant for the message.
  // The tap a further 0.3 s later does bet.
  TapAt(tAt, HastyFinger);
  EXPECT_TRUE(SentBets().empty());
  Seconds(0.3f);
  TapAt(tAt);
  EXPECT_EQ(SentBets().size(), 1u);
}

TEST_F(CowboyScene, AboveTheLimitNothingIsSent) {
  // What is left below the limit is negative here. It must count as nothing, not become an amount
  // to send, and the tip must name the limit, as the chips would do for the smallest gear.
  Bet(ME, BOY, LIMIT + 1);
  UserOf(ME).set_lremainchip(500);
  EnterBetting();
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "none");
  EXPECT_EQ(LastWeakTip(), Word("STR_TEXT_LIMITS_REACHED"));
}

TEST_F(CowboyScene, ARefusalAfterTheNextBettingStartReturnsTheMoneyAndTouchesNoOtherCoin) {
  UserOf(ME).set_lremainchip(50000'00);
  EnterBetting();
  ClickGear(5);
  ClickCell(BOY);
  Announce();  // once more: what has begun doesn't begin anew
  ClickCell(BOY);
  EXPECT_EQ(Coins().size(), 2u);
  // The first 5000 come back, the second stay: 50000 - 5000 is left, with one coin. Had the
  // repeated start cleared the cell, the two taps below would both be sent.
  Answer(SentBets().front(), ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  EXPECT_EQ(Ledger(), 45000'00);
  EXPECT_EQ(Coins().size(), 1u);
  ClickCell(BOY);
  ClickCell(BOY);
  // 5000 of the limit's 10000 are still on the cell, so the first of the two taps fills it and the
  // other sends nothing.
  EXPECT_EQ(SentBets().size(), 3u);  // the cell still counts the second
}

TEST_F(CowboyScene, ABetThatWasRefusedLateIsNotInTheTipAndItsCoinFades) {
  EnterBetting();
  ClickGear(2);
  ClickCell(BOY);
  AcceptLast();
  ClickCell(BOY);
  Result(BOY_WINS, {BOY});
  // The refusal comes when the result is already there. The tip must count the accepted 10 alone,
  // 10 * 1.95 = 19.5, and not the 20 that were tapped.
  Answer(SentBets().back(), ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  Seconds(1.85f);
  EXPECT_EQ(Tip(BOY), "+19.5");
  // Shortly before the coins are gone: the accepted one is still opaque and on its way down, the
  // refused one is fading where it is.
  ASSERT_EQ(Coins().size(), 2u);
  EXPECT_EQ(Coins()[0]->opacity(), 255);
  EXPECT_LT(Coins()[0]->toScreen({}).y, 600);
  EXPECT_LT(Coins()[1]->opacity(), 100);
}

TEST_F(CowboyScene, ARepeatOutlastsAHandWithoutBetsAndNeedsItsChips) {
  Bet(ME, BOY, 300'00);
  Bet(ME, PAIR, 100'00);
  EnterBetting();
  EXPECT_FALSE(Shows({"btn_repeatbet"}));
  Result(BOY_WINS, {COW});
  // A hand without an own bet lies between; it must not replace the bets that are remembered.
  NextBetting();
  Result(BOY_WINS, {COW});
  NextBetting();
  Click({"btn_repeatbet"});
  EXPECT_EQ(LastBet(), "1:30000 6:10000");
  Answer(SentBets().back(), ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  // The refusal covers the request as a whole, so both amounts return: 200 + 300 + 100 = 600.
  EXPECT_EQ(Ledger(), 600'00);
  EXPECT_TRUE(Coins().empty());

  Result(BOY_WINS, {COW});
  // One hundredth short of the 400 that the repeat costs. The button stays but is grey, and a tap
  // gives the tip instead of a request.
  UserOf(ME).set_lremainchip(399'99);
  NextBetting();
  Click({"btn_repeatbet"});
  EXPECT_EQ(SentBets().size(), 1u);
  EXPECT_EQ(LastWeakTip(), Word("STR_TEXT_NOT_ENOUGH_CHIP_FOR_REBET"));
  EXPECT_EQ(Find({"btn_repeatbet"})->color(), (stage::Color{133, 133, 133}));
}

TEST_F(CowboyScene, ARepeatIsOfferedByTheChipsThatARefusalGaveBack) {
  Bet(ME, BOY, 600'00);
  EnterBetting();
  Result(BOY_WINS, {COW});
  UserOf(ME).set_lremainchip(1000'00);
  NextBetting();
  ClickGear(4);
  ClickCell(COW);
  // This comes while the 1000 are bet and nothing is left. After the refusal the button must go by
  // the 1000 that are back, enough for the 600 of the repeat, and lose its grey.
  OtherJoins(20);
  Answer(SentBets().back(), ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  Frames();
  ASSERT_TRUE(Shows({"btn_repeatbet"}));
  EXPECT_EQ(Find({"btn_repeatbet"})->color(), stage::Color{});
}

// The app was away at the end of the hand, and the answer came too late or never.
TEST_F(CowboyScene, NoRepeatIsOfferedOfAnOlderHandThanTheLastOneWithBets) {
  Bet(ME, BOY, 300'00);
  EnterBetting();
  Result(BOY_WINS, {COW});
  NextBetting();
  ClickCell(COW);
  // The room has taken the bet, but the table hears neither the answer nor the end of that hand.
  Book(SentBets().back());
  NextHand();
  SetState(GAME_STATE_BETTING);
  GoAwayAndComeBack();
  AnswerRoomInfo(0, miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).back());
  Answer(SentBets().back());
  Frames();
  // The last hand with bets is the one that was missed. Offering the 300 of the hand before it
  // would repeat the wrong bets, so nothing is offered until a new bet has gone through a hand.
  EXPECT_FALSE(Shows({"btn_repeatbet"}));
  ClickCell(TIE), AcceptLast();
  Result(BOY_WINS, {COW});
  NextBetting();
  Click({"btn_repeatbet"});
  EXPECT_EQ(LastBet(), "2:100");
}

TEST_F(CowboyScene, ARedrawKeepsCountOfTheBetsOnTheirWayAndALostOneGivesItsMoneyBack) {
  EnterBetting();
  ClickGear(3);
  ClickCell(BOY);
  // This room does not hold the bet yet. The coin goes with the old drawing, but the 100 stay off
  // the ledger, or they could be bet twice.
  AnswerRoomInfo();
  EXPECT_EQ(Ledger(), 900'00);
  EXPECT_TRUE(Coins().empty());
  AcceptLast();
  // Still 900 and not 800: the answer settles what was taken off at the tap, and the coin is drawn
  // again.
  EXPECT_EQ(Ledger(), 900'00);
  EXPECT_EQ(Label(BOY, "mybetnum"), "100");
  EXPECT_EQ(Coins().size(), 1u);
  ClickCell(COW);
  // Unanswered for more than five seconds and missing from a room that was asked for afterwards,
  // the bet counts as lost and its 100 return.
  Seconds(5.1f);
  AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
  EXPECT_EQ(Ledger(), 900'00);
  EXPECT_EQ(Coins().size(), 1u);
  Book(SentBets().back());
  Result(BOY_WINS, {BOY});
  Frames(2);
  EXPECT_EQ(Coins().size(), 2u) << "it was taken after all";
}

TEST_F(CowboyScene, AnAcceptedBetStaysBetThoughItsAnswerLacksTheOwnRecord) {
  EnterBetting();
  ClickGear(3);
  ClickCell(BOY);
  // An answer with the room's id and nothing else: the success alone must keep the 100 off the
  // ledger.
  SCBetInCowBoyGameRoom tAccepted;
  tAccepted.set_lgameroomid(ROOM);
  Receive(Cmd_SCBetInCowBoyGameRoomRsp, tAccepted, SentBets().back().miSeqNo);
  Frames(2);
  EXPECT_EQ(Ledger(), 900'00);
  EXPECT_EQ(Coins().size(), 1u);
  // Now the record comes by a push and holds the bet itself; it must not be taken off a second
  // time.
  Book(SentBets().back()), Batch();
  EXPECT_EQ(Ledger(), 900'00);
  EXPECT_EQ(Label(BOY, "mybetnum"), "100");
}

TEST_F(CowboyScene, EachAcceptedBetHasItsCoinAndALostOneNone) {
  EnterBetting();
  ClickCell(BOY);
  Seconds(5.1f);
  AnswerRoomInfo();  // the first bet's coin goes
  ClickCell(BOY);
  const auto tSent = SentBets();
  // The first bet was given up for lost and is accepted after all, so its coin returns, while the
  // refused second one loses its own.
  Book(tSent[0]), Answer(tSent[0]);
  Answer(tSent[1], ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  EXPECT_EQ(Coins().size(), 1u);

  ClickCell(COW);
  Seconds(5.1f);
  const std::int64_t tAsked = cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room());
  const auto tRoom = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  Bet(2, TIE, 1'00), Batch();
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tRoom, tAsked);  // older, so nothing is drawn anew
  Seconds(1);
  // One coin for the own accepted bet and one for the other player's. The lost bet's coin must go
  // even though the older room causes no redraw.
  EXPECT_EQ(Coins().size(), 2u);
  EXPECT_EQ(Label(BOY, "mybetnum"), "1");
}

// While its answer is on its way, the room's sum may hold it already: then less is offered than there is.
TEST_F(CowboyScene, AfterTheLastAnswerTheGearsShowAllThatIsLeft) {
  UserOf(ME).set_lremainchip(310'00);
  EnterBetting();
  const auto& tGear = static_cast<const stage::CheckBox&>(*Find({"betgear3", "betgear_button"}));
  ClickGear(3);
  ClickCell(BOY);
  const std::int64_t tAsked = cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room());
  ClickCell(BOY);
  const auto tSent = SentBets();
  // The room answered below has both bets off already, which leaves 110. As long as they also
  // count as on their way, another 200 would be missing for gear 3.
  for (const auto& tBet : tSent) Book(tBet);
  AnswerRoomInfo(0, tAsked);
  Frames(2);
  for (const auto& tBet : tSent) Answer(tBet);
  Frames(2);
  EXPECT_EQ(Ledger(), 110'00);
  EXPECT_TRUE(tGear.enabled());
}

TEST_F(CowboyScene, WhoPutsChipsUpForTheBankSeesWhatIsLeftToBetWith) {
  EnterBetting();
  ClickGear(4);
  Pay(ME, -950'00);
  SCCallBankRsp tRsp;
  tRsp.set_lgameroomid(ROOM);
  *tRsp.mutable_stselfcowboyusergameinfonet() = UserOf(ME);
  // The answer to a bank request brings the own record too, and the ledger has to follow it: 1000
  // - 950 = 50.
  Receive(Cmd_SCCallBankRsp, tRsp, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  Frames();
  EXPECT_EQ(Text({"selfseat", "stacktext"}), "50");
  EXPECT_FALSE(static_cast<const stage::CheckBox&>(*Find({"betgear4", "betgear_button"})).enabled());
  ClickCell(BOY);
  // The chosen 1000 is out of reach, so the gear falls to the highest one that 50 can pay, the 10.
  EXPECT_EQ(LastBet(), "1:1000");
}

TEST_F(CowboyScene, ABetThatARedrawForgotCountsForItsCellsLimitOnceItIsAccepted) {
  for (auto& tTerms : *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo())
    tTerms.set_ibetupperlimit(150'00);
  EnterBetting();
  ClickGear(3);
  ClickCell(BOY);
  AnswerRoomInfo();
  AcceptLast();
  ClickCell(BOY);
  // The accepted 100 count again after the redraw, so 50 of the 150 are left and the gear's 100 is
  // cut to that.
  EXPECT_EQ(LastBet(), "1:5000");
}

TEST_F(CowboyScene, JoinAndRepeatAreHiddenUntilTheirAnswerWhateverOthersDo) {
  // Each call lets a new player join, since the number is kept between calls. The news about
  // others redraws the buttons, which must not bring back one whose request is still open.
  auto tOtherJoins = [&, tUuid = 20]() mutable { OtherJoins(++tUuid), Frames(2); };
  // A copy, because the record itself is deleted in the next line and put back later.
  const User tOwn = UserOf(ME);
  miRoom.mutable_vcowboyusergameinfonet()->DeleteSubrange(0, 1);
  EnterBetting();
  Click({"btn_join"});
  tOtherJoins();
  Click({"btn_join"});
  EXPECT_EQ(CountSent(Cmd_CSJoinCowBoyGame), 1);
  SCJoinCowBoyGameRoomRsp tRefusal;
  tRefusal.set_eerrcode(28);
  Receive(Cmd_SCJoinCowBoyGameRsp, tRefusal, miHost.SeqNosOf(Cmd_CSJoinCowBoyGame).back());
  Click({"btn_join"});
  EXPECT_EQ(CountSent(Cmd_CSJoinCowBoyGame), 2);
  *miRoom.add_vcowboyusergameinfonet() = tOwn;
  Bet(2, COW, 1'00), Batch();
  EXPECT_FALSE(Shows({"btn_join"})) << "a push was faster";
  Receive(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>(),
          miHost.SeqNosOf(Cmd_CSJoinCowBoyGame).back());

  ClickCell(BOY), AcceptLast();
  Result(BOY_WINS, {BOY});
  // The repeat is used up in two ways, by its own button or by a bet on a cell; a refusal must
  // bring it back in both.
  for (const bool tRepeats : {true, false}) {
    NextBetting();
    EXPECT_TRUE(Shows({"btn_repeatbet"}));
    tRepeats ? Click({"btn_repeatbet"}) : ClickCell(COW);
    tOtherJoins();
    EXPECT_FALSE(Shows({"btn_repeatbet"}));
    Answer(SentBets().back(), ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
    Frames();
    EXPECT_TRUE(Shows({"btn_repeatbet"}));
    Result(BOY_WINS, {BOY});
  }

  // A lost bet can show in an answer to a room request or on entering again; both must offer the
  // repeat anew.
  const std::function<void()> tRooms[] = {
      [&] { AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room())); },
      [&] { CowboyTable::Enter(); }};
  for (const auto& tRoomComes : tRooms) {
    NextBetting();
    ClickCell(COW);
    Seconds(5.1f);
    tRoomComes();
    Frames(2);
    EXPECT_TRUE(Shows({"btn_repeatbet"})) << "the bet was lost";
    Result(BOY_WINS, {BOY});
  }
}

TEST_F(CowboyScene, WhoIsAboutToLeaveBetsNoMoreUnlessARoomShowsThatHeStays) {
  Bet(ME, BOY, 1'00);
  EnterBetting();
  Result(BOY_WINS, {BOY});
  NextBetting();
  // The request to stand up is enough, without its answer, to stop bets and hide the repeat.
  cowboy::SendCSStandUpCowBoyGameRoom(Room());
  Frames();
  EXPECT_FALSE(Shows({"btn_repeatbet"}));
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "none");
  Seconds(5.1f);
  // Asked for more than five seconds later, the room still has him, so the leaving counts as
  // failed and he may bet.
  AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
  ClickCell(BOY);
  EXPECT_EQ(LastBet(), "1:100");
}

TEST_F(CowboyScene, TheCreatorNeitherJoinsNorBetsAndAFullRoomTakesNobody) {
  Base().mutable_stcreaterbaseinfonet()->set_uuid(ME);
  EnterBetting();
  ClickCell(BOY);
  Click({"btn_join"});
  EXPECT_EQ(Text({"btn_join"}), Word("STR_TEXT_GAME_IN_PROGRESS"));
  Base().mutable_stcreaterbaseinfonet()->set_uuid(5);
  Base().set_ijoinedplayernumber(1000);
  // Someone who is neither creator nor player, so it is the full room alone that keeps him out.
  miRoom.mutable_vcowboyusergameinfonet()->DeleteSubrange(0, 1);
  AnswerRoomInfo();
  Click({"btn_join"});
  EXPECT_EQ(Text({"btn_join"}), Word("STR_TEXT_ROOM_FULL"));
  Base().set_ijoinedplayernumber(1);
  Batch();
  EXPECT_EQ(Text({"btn_join"}), Word("STR_TEXT_JOIN_GAME"));
  // Counted over the whole test: neither the creator's taps nor the one at the full room sent
  // anything.
  EXPECT_EQ(CountSent(Cmd_CSJoinCowBoyGame) + CountSent(Cmd_CSBetInCowBoyGameRoom), 0);
}

TEST_F(CowboyScene, AGearMayBeForcedOrLeftAndATapOnTheChosenOneKeepsIt) {
  Enter();
  const stage::Layout tScene;
  const cowboy::Table tTable{Desk(), Room(), tScene, false};
  cowboy::playerselfoperatepag tPanel(tTable, {});
  // The forced gear is counted from 0, unlike the clicks and node names, which start at 1: index 3
  // of 1, 10, 100, 1000, 5000 is 1000.
  EXPECT_EQ(tPanel.UpdateBetGearStatus(5000'00, 3), 1000);
  // With false the gear stays at 1000 though 10 are left; the call after it, without the false,
  // moves it down to 10.
  EXPECT_EQ(tPanel.UpdateBetGearStatus(10'00, {}, false), 1000);
  EXPECT_EQ(tPanel.UpdateBetGearStatus(10'00), 10);
  // 99 hundredths don't pay for the smallest gear: the result is -1, yet the selection rests on
  // the 1 so that there is always a chosen node.
  EXPECT_EQ(tPanel.UpdateBetGearStatus(99), -1);
  EXPECT_EQ(tPanel.GetBetGearCurrentSelectNode().miAmount, 1'00);

  ClickGear(2);
  // A check box would switch itself off at the second tap; here exactly the tapped one must stay
  // selected.
  ClickGear(2);
  for (const int tGear : {1, 2, 3}) {
    const stage::Node* tButton = Find({fmt::format("betgear{}", tGear), "betgear_button"});
    EXPECT_EQ(static_cast<const stage::CheckBox*>(tButton)->selected(), tGear == 2);
  }
}

// Upright labels are shortened from 1000 on, landscape ones from 10000 on. The limit of 5000 has
// its own gears, and 5001 does not share them: it gets the same ones as 500.
TEST(CowboyGears, FollowTheRoomsLimit) {
  const struct {
    std::int64_t miLimit;
    bool miIsPlatform, miIsLandscape;
    const char* miLabels;
  } tCases[] = {{5000, false, false, "50 200 1k 5k 10k "},  {5000, false, true, "50 100 200 1000 5000 10k "},
                {500, false, false, "1 10 100 1k 5k "},     {500, true, true, "5 10 100 500 5000 "},
                {10000, true, false, "1 10 100 500 5k "},   {5001, false, false, "1 10 100 1k 5k "},
                {10000, false, false, "100 500 2k 5k 10k "}};
  for (const auto& tCase : tCases) {
    std::string tLabels;
    for (const int tValue : cowboy::BetGearValues(tCase.miLimit, tCase.miIsPlatform, tCase.miIsLandscape)) {
      tLabels += cowboy::BetGearLabel(tValue, tCase.miIsLandscape) + " ";
    }
    EXPECT_EQ(tLabels, tCase.miLabels);
  }
}

}  // namespace

}  // namespace tableclient
