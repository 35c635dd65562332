// The own decisions, played by taps: what is offered, and what is sent for it.
#include "fixture.h"

namespace {

TEST_F(OwnHand, AHandFromTheAnteToTheRaise) {
  Open();
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushBet();
  EXPECT_FALSE(IsShown("btnrebet"));  // there is no last ante yet
  EXPECT_FALSE(IsShown("btndeal"));
  EXPECT_TRUE(IsShown("headbutton"));

  EXPECT_TRUE(Tap("btnchip"));  // over the head
  EXPECT_EQ(TextOf("textchipnew"), "20");
  EXPECT_FALSE(IsShown("headbutton"));  // Deal has its place
  EXPECT_TRUE(Tap("btndeal"));
  EXPECT_EQ(Sent(), "ante 20 and 10");
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_TRUE(IsShown("headbutton"));

  miSeat->UpdateNodeState();  // the server has not taken it yet
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushAnte(20);
  EXPECT_FALSE(IsShown("stagebetnode"));
  PushCheck();
  EXPECT_TRUE(Tap("btnraise"));
  EXPECT_EQ(Sent(), "raise 60");
  miSeat->UpdateNodeState();
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, FoldsInBothStages) {
  Open();
  PushBet();
  EXPECT_TRUE(Tap("btnbetfold"));
  EXPECT_EQ(Sent(), "fold");
  miSeat->UpdateNodeState();
  EXPECT_FALSE(IsShown("stagebetnode"));

  PushWait();
  PushBet();
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
  PushAnte(20);
  PushCheck();
  EXPECT_TRUE(Tap("btnfold"));
  EXPECT_EQ(Sent(), "fold");
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, AntesThatTheStackCovers) {
  struct Case {
    const char* miWhat;
    std::int64_t miStack, miPotAnte, miMin, miMax;
    bool miIsCredit;
    const char *miMinTitle, *miMaxTitle, *miSliderTop;
    std::string miMaxSends;  // "": it can't be tapped
    std::string miFullSlider;
  };
  const Case tCases[] = {
      {"rich", 1000, 10, 20, 200, false, "20", "200", "200", "ante 200 and 10", "ante 200 and 10"},
      {"a third of the rest", 460, 10, 20, 200, false, "20", "150", "150", "ante 150 and 10",
       "ante 150 and 10"},
      {"no pool", 1000, 0, 20, 5000, false, "20", "333", "333", "ante 333", "ante 333"},
      {"a pool below nothing", 1000, INT64_MIN, 20, 200, false, "20", "200", "200", "ante 200", "ante 200"},
      {"too poor", 50, 10, 20, 200, false, "20", "200", "0", "", "ante 20 and 10"},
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
      PushWait();
      PushBet();
    }
    Tap("btnmin");
    Pull(2);
    Tap("btndeal");
    EXPECT_EQ(Sent(), tCase.miFullSlider);
    PushWait();
  }
}

TEST_F(OwnHand, NoAmountRunsOver) {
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
  Pull(0.5f);
  EXPECT_EQ(TextOf("textchipnew"), "110");
  const float tMiddle = miScene->find("textchipimgnew")->position().y;
  EXPECT_NEAR(tMiddle - tFoot, miScene->find("sldnew")->size().width / 2, 1);
  Pull(-3);
  EXPECT_EQ(TextOf("textchipnew"), "20");
  Pull(0.25f);
  miSeat->UpdateNodeState();  // another player's move redraws the seat
  EXPECT_EQ(TextOf("textchipnew"), "65");
  EXPECT_TRUE(IsShown("btndeal"));
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 65 and 10");
}

TEST_F(OwnHand, RebetRepeatsTheLastAnteAndSideBet) {
  Open();
  PushBet();
  Tap("btnmax");
  Tap("btnjackpot");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 200");

  PushWait();
  Own().set_lremainstacks(340);
  PushBet();
  EXPECT_EQ(TextOf("btnrebet"), "110");
  Tap("btnchip");  // opens at the last ante, as far as the stack still goes
  EXPECT_EQ(TextOf("textchipnew"), "110");
  Tap("btnjackpot");
  Tap("btnjackpot");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");  // the side bet was chosen again

  PushWait();
  Own().set_lremainstacks(1000);
  PushBet();
  EXPECT_TRUE(Tap("btnjackpot"));
  Tap("btnrebet");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 110 and 10");

  PushWait();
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
  Tap("btnmin");
  Seconds(11);
  EXPECT_EQ(TextOf("btnbetfoldtime"), "0s");
  miSeat->UpdateNodeState();
  Frames();
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_TRUE(IsShown("headbutton"));
  Push(CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_FOLD);  // by the server
  EXPECT_FALSE(IsShown("stagebetnode"));
  EXPECT_EQ(Sent(), "");

  PushWait();
  PushBet();
  EXPECT_TRUE(IsShown("stagebetnode"));
  EXPECT_FALSE(IsShown("btndeal"));
}

TEST_F(OwnHand, NoDecisionWhileBuyingIn) {
  Own().set_binprebuyin(1);
  Open();
  PushBet();
  EXPECT_FALSE(IsShown("stagebetnode"));
}

TEST_F(OwnHand, TheDelayItemBuysTime) {
  Open();
  PushBet();
  EXPECT_EQ(TextOf("needdiamondnumtext"), "-30");
  Seconds(10);
  EXPECT_TRUE(Tap("continuebutton"));
  const auto tItem = miHost.Take<Tavorin_pb::CSUseDelayItem>(TavorinCmd_pb::Cmd_CSUseDelayItem);
  ASSERT_TRUE(tItem);
  EXPECT_EQ(tItem->uuid(), miHost.miUuid);
  EXPECT_EQ(tItem->lgameroomid(), Local_RoomId);
  EXPECT_EQ(tItem->lbettingid(), miBettingId);

  const std::int64_t tActTime = Own().lacttime();
  const auto Answer = [&](int aiSeconds, int aiCost) {
    miDesk->UpdateSeats([&](auto& aiSeats) {
      aiSeats.UpdateSelfDelayData({1, tActTime, aiSeconds, aiCost, 20});
    });
    miDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_DELAY_ITEM_UPDATE_MSG});
    Frames(2);
  };
  Answer(20, 500);  // the next one costs more than the player has
  EXPECT_EQ(TextOf("btnbetfoldtime"), "25s");
  EXPECT_FALSE(IsEnabled("continuebutton"));
  Answer(20, 0);
  EXPECT_TRUE(IsEnabled("continuebutton"));
  EXPECT_EQ(TextOf("needdiamondnumtext"), CrbThemeTables.Text("STR_TEXT_FREE"));

  Tap("btnmin");
  Tap("btndeal");  // no more time is needed
  EXPECT_FALSE(IsShown("continuebutton"));
  Answer(20, 30);  // to a tap just before
  EXPECT_FALSE(IsShown("continuebutton"));
}

}  // namespace
