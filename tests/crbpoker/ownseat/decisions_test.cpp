// The own decisions, played by taps: what is offered, and what is sent for it.
#include <SDL_mixer.h>
#include <fmt/format.h>

#include "fixture.h"
#include "stage/audio.h"
#include "stage/sprite.h"

namespace tableclient {

namespace {

// Plays the own seat through the two stages of a stud hand, the ante and then the raise or fold,
// by pushing server states and tapping buttons. After each tap Sent() tells which decision went
// out, and IsShown() and TextOf() tell what is offered next. The tests go from whole hands to the
// limits of the amounts, the slider, the repeated ante, the clock with its bought time, and news
// that arrives in the middle of a decision. A decision that was sent closes its stage at once,
// without waiting for the server.
TEST_F(OwnHand, AHandFromTheAnteToTheRaise) {
  Open();
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushBet();
  EXPECT_FALSE(IsShown("btnrebet"));  // there is no last ante yet
  EXPECT_FALSE(IsShown("btndeal"));
  EXPECT_TRUE(IsShown("headbutton"));

  EXPECT_TRUE(Tap("btnchip"));  // over the head
  // The slider opens at the smallest ante. The 10 sent along with it is the side bet, which is on
  // until it is tapped off.
  EXPECT_EQ(TextOf("textchipnew"), "20");
  EXPECT_FALSE(IsShown("headbutton"));  // Deal has its place
  EXPECT_TRUE(Tap("btndeal"));
  EXPECT_EQ(Sent(), "ante 20 and 10");
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_TRUE(IsShown("headbutton"));

  Redraw();  // the server has not taken it yet
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushAnte(20);
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushCheck();
  EXPECT_TRUE(Tap("btnraise"));
  // The raise is sent as three times the ante, so 20 gives 60.
  EXPECT_EQ(Sent(), "raise 60");
  Redraw();
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, AFingerThatWasForTheHeadRaisesNothing) {
  Open();
  PlaceAnte();
  PushAnte(20);
  PushCheck({0, 13, 26, 12, 3}, 0);
  while (!IsShown("btnraise")) Frames();
  const auto tTap = [&] { TapAt(MiddleOf(*miScene->find("btnraise")), HastyFinger); };
  tTap();
  // After 0.3 seconds a tap is still taken for one that was meant for the head, and 0.15 seconds
  // later it counts. The redraws between them must not start the wait again.
  Seconds(0.3);
  Redraw();
  tTap();
  EXPECT_EQ(Sent(), "");
  Seconds(0.15);
  Redraw();  // it stays before his eyes
  tTap();
  EXPECT_EQ(Sent(), "raise 60");
}

TEST_F(OwnHand, AFingerThatWasForADecisionOpensNoCard) {
  Open();
  for (const char* tButton : {"btndeal", "btnraise"}) {
    if (std::string_view(tButton) == "btndeal") {
      PushBet();
      Tap("btnmin");
      // Lets the Deal button stand for a while, so it is not its own opening that holds the taps
      // back.
      Seconds(1);
    } else {
      PushCheck();
    }
    // Kept now, because the button is gone when the taps come.
    const stage::Vec2 tPlace = MiddleOf(*miScene->find(tButton));
    Push(CRB_ROOM_GAME_STATE_GAME_RESULT, CRB_USER_GAME_STATE_FOLD, 0);
    while (IsShown(tButton)) Frames();
    // The quick taps go on after the button has vanished and must not reach what lies beneath.
    // After 0.2 seconds of quiet the same place sends one request.
    for (int tTap = 0; tTap < 10; ++tTap) {
      TapAt(tPlace, HastyFinger);
      Frames(2);
    }
    EXPECT_TRUE(miHost.miRequests.empty()) << tButton;
    Seconds(0.2);
    TapAt(tPlace, HastyFinger);
    EXPECT_EQ(miHost.miRequests.size(), 1u) << tButton;
    miHost.miRequests.clear();
  }
}

TEST_F(OwnHand, FoldsInBothStages) {
  Open();
  PushBet();
  EXPECT_TRUE(Tap("btnbetfold"));
  EXPECT_EQ(Sent(), "fold");
  Redraw();
  EXPECT_FALSE(IsShown("stagebetnode"));

  // Ends the folded hand, so that the next one can be played on to the second stage.
  PushWait();
  PlaceAnte();
  PushAnte(20);
  PushCheck();
  EXPECT_TRUE(Tap("btnfold"));
  EXPECT_EQ(Sent(), "fold");
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, AntesThatTheStackCovers) {
  // A room and a stack, with what the buttons show and send for them. miFullSlider is what goes
  // out with the slider pulled to its end, and miSliderTop the figure written there.
  struct Case {
    const char* miWhat;
    std::int64_t miStack, miPotAnte, miMin, miMax;
    bool miIsCredit;
    const char *miMinTitle, *miMaxTitle, *miSliderTop;
    std::string miMaxSends;  // "": it can't be tapped
    std::string miFullSlider;
  };
  // The largest ante is a third of what the side bet leaves, but not more than the room allows:
  // (1000 - 10) / 3 = 330 is held at 200, (460 - 10) / 3 gives 150, and without a side bet 1000 /
  // 3 is cut to 333. With 50 chips it would be 13, below the smallest ante of 20, so btnmax is
  // off. A side bet below 0 counts as none.
  const Case tCases[] = {
      {"rich", 1000, 10, 20, 200, false, "20", "200", "200", "ante 200 and 10", "ante 200 and 10"},
      {"a third of the rest", 460, 10, 20, 200, false, "20", "150", "150", "ante 150 and 10",
       "ante 150 and 10"},
      {"no pool", 1000, 0, 20, 5000, false, "20", "333", "333", "ante 333", "ante 333"},
      {"a pool below nothing", 1000, INT64_MIN, 20, 200, false, "20", "200", "200", "ante 200", "ante 200"},
      {"too poor", 50, 10, 20, 200, false, "20", "200", "0", "", "ante 20 and 10"},
      {"no round amount", 6007, 10, 20, 5000, false, "20", "1999", "1999", "ante 1999 and 10",
       "ante 1999 and 10"},
      {"many credits", 90'000'000, 0, 100, 1'234'500, true, "1", "12345", "12345", "ante 1234500",
       "ante 1234500"},
      {"credits", 1000, 40, 100, 900, true, "1", "3", "3", "ante 300 and 40", "ante 300 and 40"},
      {"half credits", 1000, 40, 310, 900, true, "3.1", "9", "3.1", "", "ante 310 and 40"},
      {"large", 90'000'000, 10, 1500, 2'000'000, false, "1.50K", "2000.00K", "2000000", "ante 2000000 and 10",
       "ante 2000000 and 10"},
  };
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(tCase.miWhat);
    auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_lminbet(tCase.miMin);
    tBase.set_lmaxbet(tCase.miMax);
    // A credit is 100 chips, and the largest ante goes down to whole credits: (1000 - 40) / 3 =
    // 320 becomes 300, shown as 3. Where the smallest ante is 310 that is too little, so btnmax is
    // off and shows the room's 9.
    tBase.set_bcredit(tCase.miIsCredit);
    miRoom->mutable_stcrbpoolinfo()->set_lpotante(tCase.miPotAnte);
    Own().set_lremainstacks(tCase.miStack);
    Open();
    PushBet();
    EXPECT_EQ(TextOf("btnmin"), tCase.miMinTitle);
    EXPECT_EQ(TextOf("btnmax"), tCase.miMaxTitle);
    EXPECT_EQ(TextOf("textchipmaxnew"), tCase.miSliderTop);
    EXPECT_EQ(IsShown("btnjackpot"), tCase.miPotAnte > 0);
    EXPECT_EQ(IsEnabled("btnmax"), !tCase.miMaxSends.empty());
    if (!tCase.miMaxSends.empty()) {
      EXPECT_TRUE(Tap("btnmax"));
      Tap("btndeal");
      EXPECT_EQ(Sent(), tCase.miMaxSends);
      // A hand takes one ante, so the slider is tried in a new one.
      PushWait();
      PushBet();
    }
    Tap("btnmin");
    // A pull of 2 goes past the end and counts as the full way. When the stack is too small for a
    // range, the slider still sends the smallest ante.
    Pull(2);
    Tap("btndeal");
    EXPECT_EQ(Sent(), tCase.miFullSlider);
    AnswerDecision();
    PushWait();
  }
}

TEST_F(OwnHand, NoAmountRunsOver) {
  // Taking the side bet from the smallest number would wrap round to a huge stack. Likewise three
  // times the largest ante has to stop at INT64_MAX.
  Own().set_lremainstacks(INT64_MIN);
  Open();
  PushBet();
  EXPECT_FALSE(IsEnabled("btnmax"));
  PushAnte(INT64_MAX);
  PushCheck();
  Tap("btnraise");
  EXPECT_EQ(Sent(), "raise " + std::to_string(INT64_MAX));
}

TEST_F(OwnHand, TheSliderShowsWhatIsSent) {
  Open();
  PushBet();
  Tap("btnmin");
  const float tFoot = miScene->find("textchipimgnew")->position().y;
  // Halfway between 20 and 200 is 110.
  Pull(0.5f);
  EXPECT_EQ(TextOf("textchipnew"), "110");
  const float tMiddle = miScene->find("textchipimgnew")->position().y;
  // The bubble climbs along the slider's width, so half the range is half of that.
  EXPECT_NEAR(tMiddle - tFoot, miScene->find("sldnew")->size().width / 2, 1);
  Pull(-3);
  EXPECT_EQ(TextOf("textchipnew"), "20");
  // 20 + 0.255 * 180 is 65.9 and is cut to 65. The redraw must neither move the choice nor close
  // the slider.
  Pull(0.255f);
  Redraw();  // another player's move redraws the seat
  EXPECT_EQ(TextOf("textchipnew"), "65");
  EXPECT_TRUE(IsShown("btndeal"));
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 65 and 10");
}

TEST_F(OwnHand, TheSliderOfACreditRoomKeepsToWholeCredits) {
  auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
  tBase.set_bcredit(1);
  tBase.set_lminbet(100);
  tBase.set_lmaxbet(1000);
  Own().set_lremainstacks(9000);
  Open();
  PushBet();
  Tap("btnmin");
  // Halfway between 100 and 1000 is 550, which is cut to 5 credits and sent as 500.
  Pull(0.5f);
  EXPECT_EQ(TextOf("textchipnew"), "5");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 500 and 10");
}

TEST_F(OwnHand, RebetRepeatsTheLastAnteAndSideBet) {
  Open();
  PushBet();
  Tap("btnmax");
  Tap("btnjackpot");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 200");

  PushWait();
  // (340 - 10) / 3 = 110, so the last ante of 200 is brought down to that. The 10 is held back
  // although the side bet was declined.
  Own().set_lremainstacks(340);
  PushBet();
  Tap("btnrebet");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110");  // declined, as it was

  PushWait();
  PushBet();
  EXPECT_EQ(TextOf("btnrebet"), "110");
  Tap("btnchip");  // opens at the last ante, as far as the stack still goes
  EXPECT_EQ(TextOf("textchipnew"), "110");
  // An ante chosen anew begins with the side bet on, so two taps turn it off and on again.
  Tap("btnjackpot");
  Tap("btnjackpot");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");  // the side bet was chosen again

  PushWait();
  Own().set_lremainstacks(1000);
  PushBet();
  // Turns the side bet off, but btnrebet then brings back the last choice, which had it.
  EXPECT_TRUE(Tap("btnjackpot"));
  Tap("btnrebet");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");

  PushWait();
  // (60 - 10) / 3 = 16 is below the smallest ante of 20. The button goes on showing 110 but can't
  // be tapped.
  Own().set_lremainstacks(60);
  PushBet();
  EXPECT_EQ(TextOf("btnrebet"), "110");
  EXPECT_FALSE(IsEnabled("btnrebet"));
}

TEST_F(OwnHand, ADecisionThatRunsOut) {
  Open();
  PushBet();
  EXPECT_EQ(TextOf("btnbetfoldtime"), "15s");
  Seconds(5);
  EXPECT_EQ(TextOf("btnbetfoldtime"), "10s");
  // An ante is picked but not dealt. When the time is over, the client sends nothing on its own,
  // and the server folds.
  Tap("btnmin");
  Seconds(11);
  EXPECT_EQ(TextOf("btnbetfoldtime"), "0s");
  Redraw();
  Frames();
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_TRUE(IsShown("headbutton"));
  Push(CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_FOLD);  // by the server
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_EQ(Sent(), "");

  PushWait();
  // The pick of the hand that ran out must be forgotten, so there is no Deal button yet.
  PushBet();
  EXPECT_TRUE(IsShown("stagebetnode"));
  EXPECT_FALSE(IsShown("btndeal"));
}

TEST_F(OwnHand, TheTimeLeftIsTheServers) {
  // The difference is in milliseconds, so 5 of the 15 seconds are already gone.
  miHost.miChatData["timeDifference"] = "5000";  // its clock is that far ahead
  Open();
  PushBet();
  EXPECT_EQ(TextOf("btnbetfoldtime"), "10s");
}

TEST_F(OwnHand, NoDecisionWhileBuyingIn) {
  Own().set_binprebuyin(1);
  Open();
  PushBet();
  EXPECT_FALSE(IsShown("stagebetnode"));
}

TEST_F(OwnHand, WhoseBuyInIsApprovedDuringTheBettingMayBet) {
  Own().set_binprebuyin(1);
  Own().set_bwaitingbuyinconfirmation(1);
  Own().set_lremainstacks(0);
  Open();
  PushBet();
  // The betting began with an empty stack. With 340 chips granted and the room told anew, the
  // stage opens and the largest ante is (340 - 10) / 3 = 110.
  Grant(340);
  Own().clear_binprebuyin();
  Own().clear_bwaitingbuyinconfirmation();
  Own().set_lremainstacks(340);
  AnswerRoom();
  Frames(2);
  Tap("btnmax");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");
}

TEST_F(OwnHand, TheDelayItemBuysTime) {
  Open();
  PushBet();
  EXPECT_EQ(TextOf("needdiamondnumtext"), "-30");
  // Leaves 5 of the 15 seconds; the bought 20 make 25 of them below.
  Seconds(10);
  EXPECT_TRUE(Tap("continuebutton"));
  const auto tItem = miHost.Take<Tavorin_pb::CSUseDelayItem>(TavorinCmd_pb::Cmd_CSUseDelayItem);
  ASSERT_TRUE(tItem);
  EXPECT_EQ(tItem->uuid(), miHost.miUuid);
  EXPECT_EQ(tItem->lgameroomid(), Local_RoomId);
  EXPECT_EQ(tItem->lbettingid(), miBettingId);
  Tap("continuebutton");  // nobody pays a price that isn't shown yet
  EXPECT_FALSE(miHost.Take<Tavorin_pb::CSUseDelayItem>(TavorinCmd_pb::Cmd_CSUseDelayItem));

  AnswerTime(20, 101);  // the next one costs more than the player has
  EXPECT_EQ(TextOf("btnbetfoldtime"), "25s");
  EXPECT_FALSE(IsEnabled("continuebutton"));
  AnswerTime(20, 100);  // just as much
  EXPECT_TRUE(IsEnabled("continuebutton"));
  AnswerTime(20, 0);
  EXPECT_TRUE(IsEnabled("continuebutton"));
  EXPECT_EQ(TextOf("needdiamondnumtext"), CrbThemeTables.Text("STR_TEXT_FREE"));

  Tap("btnmin");
  Tap("btndeal");  // no more time is needed
  // The button goes with the decision, and an answer that is still on its way must not bring it
  // back.
  EXPECT_FALSE(IsShown("continuebutton"));
  AnswerTime(20, 30);  // to a tap just before
  EXPECT_FALSE(IsShown("continuebutton"));
}

// The server may answer between its halves.
TEST_F(OwnHand, ADoubleTapBuysTimeOnce) {
  Open();
  PushBet();
  // The answer follows each purchase at once, so it can't be the wait for it that stops the second
  // tap. Six frames later a tap is still ignored, and ten more frames later it buys.
  for (const auto& [tFrames, tIsBought] : {std::pair{0, true}, {6, false}, {10, true}}) {
    Frames(tFrames);
    Tap("continuebutton");
    const auto tItem = miHost.Take<Tavorin_pb::CSUseDelayItem>(TavorinCmd_pb::Cmd_CSUseDelayItem);
    EXPECT_EQ(tItem.has_value(), tIsBought) << tFrames;
    if (tItem) AnswerTime(20);
  }
}

// Each purchase begins the turn anew there, and the answer tells of that one alone.
TEST_F(OwnHand, BoughtTimeTicksEachTimeWhereTheServerCountsItAnew) {
  Open();
  PushBet();
  for (int tPurchase = 0; tPurchase < 2; ++tPurchase) {
    // The turn starts now, so after the 21 seconds below 4 of 15 + 10 are left, which is time to
    // tick.
    Own().set_lacttime(miHost.miClock);
    AnswerTime(10);
    const stage::Effect tBefore = stage::playEffect("");  // they are numbered as they start
    miHost.miClock += 21'000;
    Frames(2);
    // The second probe takes a number too. Without it the difference is the count of ticking
    // sounds that were started.
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, 1);
  }
}

TEST_F(OwnHand, BoughtTimeTicksAtItsEndUntilMoreIsBoughtOrTheTurnIsOver) {
  Open();
  PushBet();
  stage::setEffectVolume(1);
  // Mix_Playing(-1) counts all channels, so whatever still sounds from before has to be silenced
  // first.
  stage::stopEffects();
  const auto Skip = [&](int aiSeconds) {
    miHost.miClock += aiSeconds * 1000;
    Frames();
    return Mix_Playing(-1);
  };
  EXPECT_EQ(Skip(10), 0);  // the turn's own time runs out in silence
  // 15 + 10 - 10 leaves 15 seconds. It is silent with 10 of them left and ticks with 6 left.
  AnswerTime(10);
  EXPECT_EQ(Skip(5), 0);
  EXPECT_EQ(Skip(4), 1);
  // The answer gives the whole extra time of the turn and not an addition to the last one: 15 + 20
  // - 19 leaves 16 seconds. The ticking stops and begins again 10 seconds later, at 6.
  AnswerTime(20);
  EXPECT_EQ(Mix_Playing(-1), 0);
  EXPECT_EQ(Skip(10), 1);
  const stage::Effect tLast = stage::playEffect("");
  AnswerTime(20);  // the same answer once more
  EXPECT_EQ(Skip(1), 1);
  // The 1 is the probe itself, so the repeated answer has not started a second sound over the
  // first.
  EXPECT_EQ(stage::playEffect("") - tLast, 1);
  PushAnte(20);
  EXPECT_EQ(Skip(0), 0);

  PushBet();
  AnswerTime(10);
  EXPECT_EQ(Skip(20), 1);
  PushCheck();  // what came of the ante was missed
  // The new turn has its own 15 + 10 seconds. The ticking of the old one must be gone with 20 left
  // and come back with 5 left.
  AnswerTime(10);
  EXPECT_EQ(Skip(5), 0);
  EXPECT_EQ(Skip(15), 1);
  Own() = CrbUserGameInfoNet();
  Reconnect();
  EXPECT_EQ(Skip(0), 0) << "the seat is gone";
}

TEST_F(OwnHand, TimeThatComesAfterARedrawOpensTheDecisionAgain) {
  for (const bool tIsBought : {true, false}) {
    Open();
    PushBet();
    // One second more than the turn has, so the redraw closes the stage.
    Seconds(16);
    Redraw();
    ASSERT_FALSE(IsShown("stagebetnode"));
    if (tIsBought) {
      AnswerTime(20);
    } else {  // after a pause the turn begins anew
      // The second way to more time: the seat's start is set to now, and the message of the
      // pause's end brings it to the client.
      Own().set_lplacingentertime(miHost.miClock);
      Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, Local_Seat, miHost.miUuid);
      Frames(2);
    }
    EXPECT_TRUE(IsShown("stagebetnode")) << tIsBought;
  }
}

// A pause's end may name no new start: then the client counts no time left, and the server still waits.
TEST_F(OwnHand, AnOpenDecisionStaysThroughAPauseAndNewsOfTheStack) {
  Own().set_bwaitingbuyinconfirmation(1);
  Open();
  PushBet();
  Tap("btnmin");
  auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
  for (const bool tIsPaused : {true, false}) {
    tBase.set_bpausedgame(tIsPaused);
    tBase.set_lpausebegintimestamp(miHost.miClock);
    Tell(tIsPaused ? Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE : Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, 0, 0);
    Frames(3);
    EXPECT_TRUE(IsShown("btndeal")) << tIsPaused;
    // Each round lasts longer than the 15 seconds of the turn, so the stage stays open here with
    // no time left by the client's count.
    Seconds(20);
  }
  EXPECT_EQ(TextOf("btnbetfoldtime"), "0s");
  const auto* tRing = miScene->find("btnbetfold")->childByTag(1000);
  EXPECT_EQ(dynamic_cast<const stage::ProgressRing*>(tRing)->percent(), 0);
  // The news of the stack redraws the choices and must not take away the ante already picked.
  Grant(340);
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
}

TEST_F(OwnHand, AReconnectIntoTheNextHandKeepsNoChoice) {
  Open();
  PushBet();
  // Turns the side bet off and picks the largest ante, so that anything kept would show in the
  // next hand as "ante 200".
  Tap("btnjackpot");
  Tap("btnmax");
  miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_START);  // the seat still has the last ante's id
  Reconnect();
  PushBet();
  EXPECT_FALSE(IsShown("chipsliderpanelnew"));
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
}

// The server may let the hand end first.
TEST_F(OwnHand, WhoHasToStandUpDecidesAsLongAsTheSeatIsHeld) {
  const auto tSendAway = [this] {
    // Tells him to go but leaves him in the seat's data, and it is the seat that decides whether
    // the stages are offered.
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Seat, miHost.miUuid);
    Frames();
    Redraw();
  };
  Open();
  PushBet();
  Tap("btnmin");
  tSendAway();
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
  PushAnte(20);
  PushCheck();
  tSendAway();
  EXPECT_TRUE(IsShown("opnode"));
  Tap("btnraise");
  EXPECT_EQ(Sent(), "raise 60");

  // Now the seat itself is emptied, and the whole own head goes with it.
  miRoom->mutable_vcrbusergameinfonet(Local_Seat)->Clear();
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, Local_Seat, miHost.miUuid);
  Frames(2);
  EXPECT_EQ(miScene->find("headnode"), nullptr);
}

TEST_F(OwnHand, TheSliderFollowsTheStack) {
  Open();
  PushBet();
  Tap("btnmax");
  const float tTop = miScene->find("textchipimgnew")->position().y;
  const auto& tSlider = *miScene->find<stage::Slider>("sldnew");
  const auto SetStack = [&](std::int64_t aiStack) {  // as the answer to a purchase tells it
    Own().set_lremainstacks(aiStack);
    SCCrbBuyBuyInRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    *tAnswer.mutable_stcrbgameroominfo() = *miRoom;
    Receive(TavorinCmd_pb::Cmd_SCCrbBuyBuyInRsp, tAnswer);
  };
  // The top falls to (340 - 10) / 3 = 110 and takes the choice of 200 along, so the bubble stays
  // at the upper end.
  SetStack(340);
  EXPECT_EQ(TextOf("textchipnew"), "110");
  EXPECT_EQ(TextOf("textchipmaxnew"), "110");
  EXPECT_EQ(miScene->find("textchipimgnew")->position().y, tTop);
  SetStack(1000);  // the choice stays
  EXPECT_EQ(TextOf("textchipnew"), "110");
  EXPECT_LT(miScene->find("textchipimgnew")->position().y, tTop - 10);
  // The top is 200 again while the choice is still 110: (110 - 20) / (200 - 20) is 50 percent.
  EXPECT_EQ(tSlider.percent(), 50);
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");
}

}  // namespace

}  // namespace tableclient
