// What all the buy-in screens do, seen at the stud table.
#include "comm/buyin/fixture.h"
#include "comm/buyin/prices.h"

namespace tableclient {

namespace {

using BuyDialogs = BuyTable;
// Enter puts this into the base info of the game's room, where the parser merges it over what Stud
// has already: lBaseBuyin goes from 100 to 10000 and iMinBuyInMultiple from 23 to 10. The first
// amount offered is then 10000, which a purchase sends as lStacks.
const std::string Local_Credit = "lSyncedLeagueId: 3 bCredit: 1 lBaseBuyin: 10000 iMinBuyInMultiple: 10";

TEST(Prices, StepFromTheLeastToTheMost) {
  // A percentage is taken up to a whole level: 21% of ten levels is 2.1, so 3, and 200 + 3 * 80 =
  // 440. With a step the result goes down to a multiple of it: 37% from 1000 to 2001 is 1370.37,
  // so 1300. It doesn't fall below one step, so 99 gives 100, and a most beneath the least yields
  // the least. The last row would overflow if the span were multiplied by the percentage in 64
  // bits.
  const struct {
    AmountRange miRange;  // the least, the most, how many levels, and the step
    int miPercent;
    std::int64_t miAmount;
  } tCases[] = {{{200, 1000, 10}, 21, 440},
                {{200, 1000, 10}, 100, 1000},
                {{1234, 1234, 100, 100}, 70, 1200},
                {{1000, 2001, 100, 100}, 37, 1300},
                {{800, 500, 100, 100}, 100, 800},
                {{99, 99, 100, 100}, 0, 100},
                {{0, 100}, 29, 29},
                {{0, INT64_MAX}, 100, INT64_MAX}};
  for (const auto& tCase : tCases) EXPECT_EQ(AmountAt(tCase.miRange, tCase.miPercent), tCase.miAmount);

  // Fifteen steps of 5000 lie above a least of 5000, and here too a part of a step counts as a
  // whole one: 20% is exactly 3 steps, so 20000, while 21% is 3.15, so 4 steps and 25000.
  for (const auto& [tPercent, tAmount] :
       {std::pair(0, 5000), {1, 10000}, {20, 20000}, {21, 25000}, {100, 80000}}) {
    EXPECT_EQ(ApplicationAt(10000, 15, tPercent), tAmount) << tPercent;
  }
  EXPECT_EQ(ApplicationAt(100000, 100, 20), 200000);
  // The amount is in hundredths and the fee in whole coins, with halves going up: 250000 * 0.015
  // is 3750 hundredths, or 37.5, so 38.
  EXPECT_EQ(SeatFee(250000, 150 / 10000.0), 38);
  EXPECT_EQ(SeatFee(500000, 29 / 10000.0), 15);  // 14.5, which doubles make a little less
}

TEST_F(BuyDialogs, OfTwoRequestsInAFrameTheLastHolds) {
  Enter(Stud);
  // Ask queues the request and lets no frame pass, while Open queues one and runs the frames. Both
  // are therefore waiting when the first frame comes, and the later one decides.
  Ask(BUY_TYPE_SITDOWN);
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(OpenNames(), "buypag");
  Ask(BUY_TYPE_SITDOWN);
  Open(BUY_TYPE_CLOSE_ALL);
  EXPECT_EQ(OpenNames(), "");
  EXPECT_EQ(Sent(), "") << "the router stands nobody up";
}

TEST_F(BuyDialogs, ATapBesideThePanelClosesAllButAForcedOne) {
  Enter(Stud, "", Forced(Stud));
  Open(BUY_TYPE_FORCED);
  TapOutside();
  Frames();
  EXPECT_EQ(OpenNames(), "popbuypag");
  // The sit-down dialog can be left, but at the price of the seat. A tap on the panel's own text
  // must not count as leaving, hence the empty Sent() before the tap outside.
  Open(BUY_TYPE_SITDOWN);
  Tap("buyintext");
  EXPECT_EQ(Sent(), "");
  TapOutside();
  EXPECT_EQ(Sent(), "socket CSStandUp lRoomID: 5000");
}

TEST_F(BuyDialogs, AForcedOneHoldsTheMenuAndCountsDownToZero) {
  // The host's clock is 30 seconds past the start of the forced buy-in, and this difference adds 5
  // more. Of the interval of 40 seconds 5 are left.
  miHost.miChatData["timeDifference"] = "5000";
  Enter(StudDealing, "iForcedBuyInInterval: 40", Forced(StudDealing));
  const uibase& tMenu = *Pag("mainmenupag");
  const auto& tStandings = *tMenu.GetRootNode()->find<stage::Widget>("notebutton");
  Open(BUY_TYPE_FORCED);
  EXPECT_EQ(Text("timetext"), "5s");
  EXPECT_FALSE(tStandings.enabled());
  EXPECT_EQ(tMenu.GetZOrder(), 30);
  // Two seconds more than were left, so the text has to stop at zero and not go negative. Running
  // out sends nothing by itself.
  Seconds(7);
  EXPECT_EQ(Text("timetext"), "0s");
  EXPECT_EQ(Sent(), "");

  miHost.miUuid = 4;  // the seat is gone
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
  EXPECT_TRUE(tStandings.enabled());
  // The button is freed as soon as the dialog goes, but the menu keeps its raised order for a
  // while: still 30 after two frames, back to 15 once 2.1 seconds have passed.
  EXPECT_EQ(tMenu.GetZOrder(), 30);
  Seconds(2.1f);
  EXPECT_EQ(tMenu.GetZOrder(), 15);
}

TEST_F(BuyDialogs, ACountdownStandsInAPause) {
  // The room demands chips ten seconds after the first of these moments, and ten before the last.
  for (const auto& [tPausedAt, tLeft] :
       {std::pair("1799999960000", "300s"), {"0", "300s"}, {"1799999980000", "290s"}}) {
    // No interval is given, and 300 seconds serve as the whole. A pause that began at
    // 1799999980000 came 10 seconds after the demand, so 290 are left; one from before the demand
    // takes nothing off.
    Enter(StudDealing, fmt::format("bPausedGame: 1 lPauseBeginTimeStamp: {}", tPausedAt),
          Forced(StudDealing));
    Open(BUY_TYPE_FORCED);
    // Time passes on the host's side, yet the text must stay what it was when the pause began.
    Seconds(2);
    EXPECT_EQ(Text("timetext"), tLeft) << tPausedAt;
  }
}

TEST_F(BuyDialogs, ABalanceKeepsItsDecimals) {
  miHost.miChatData["Popularity"] = "1234.56";
  Enter(Stud);
  Open(BUY_TYPE_SITDOWN);
  EXPECT_EQ(Text("allcurrencytext"), "1234.56");

  // Balances come as text and are counted in hundredths. 9007199254740993 is 2^53 + 1, which a
  // double cannot hold, so a way through floating point would lose the last hundredth.
  const std::pair<const char*, std::int64_t> tPurses[] = {
      {"7", 700},       {"0.5", 50},        {"90071992547409.93", 9007199254740993},
      {"-12.5", -1250}, {"1.25e3", 125000}, {"", 0}};
  for (const auto& [tText, tHundredths] : tPurses) {
    miHost.miChatData["Popularity"] = tText;
    EXPECT_EQ(BalanceOf(Purse::Coins), tHundredths) << tText;
  }
}

TEST_F(BuyDialogs, NothingIsBoughtWithoutAClub) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_SITDOWN);
  // With three clubs none is marked beforehand; a club that is alone in the list gets its mark by
  // itself, as other cases here rely on.
  EXPECT_EQ(Marks(), "---");
  EXPECT_FALSE(Get("btnrefreshleaguecoin").shown() || Get("btnaddclubcoin").shown());
  for (const char* tButton : {"buybutton", "bg_btnrefreshleaguecoin", "bg_btnaddclubcoin"}) Tap(tButton);
  Frames();
  // Requests come first in the joined text, so this one comparison shows both that the taps sent
  // nothing and that no application opened over the dialog.
  EXPECT_EQ(Sent() + OpenNames(), "sitdownbuyunionpag");

  Choose(2);
  EXPECT_EQ(Marks(), "--x");
  // An answer without clubs takes away the choice just made, and with it the right to buy and the
  // balance.
  AnswerClubs("");
  Tap("buybutton");
  EXPECT_EQ(Sent(), "");
  EXPECT_EQ(Text("leaguecointext"), "0");
}

TEST_F(BuyDialogs, WhoHasBoughtThroughAClubStaysWithIt) {
  Enter(Stud, Local_Credit, "lBuyinClubId: 12");
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(Sent(), "http CSGetUserLeagueCreditInfo lClubID: 12");
  // The seat names club 12 as the one bought through, so a tap on another row must leave the mark
  // where it is.
  Choose(0);
  AnswerClubs(Local_OneClub);  // a top-up keeps its rows
  EXPECT_EQ(Marks(), "-x-");
  // Opened anew, the dialog takes the newer list, which has lost club 12. Club 11 isn't marked in
  // its stead, and without a marked club there is no buying.
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(Marks(), "-");
  EXPECT_FALSE(Get("buybutton").enabled());
}

TEST_F(BuyDialogs, TakeTheClubsThatComeAfterThem) {
  for (const int tKind : {BUY_TYPE_FORCED, BUY_TYPE_TOPUP}) {
    const bool tIsForced = tKind == BUY_TYPE_FORCED;
    const char* tBuy = tIsForced ? "buydelaybutton" : "buybutton";
    // The forced dialog needs a seat that bears the forced mark, the top-up one that doesn't. Both
    // open before the clubs are known and must wake up when the list arrives.
    Enter(Stud, Local_Credit, tIsForced ? Forced(Stud) : "");
    Open(tKind);
    EXPECT_FALSE(Get(tBuy).enabled());
    AnswerClubs(Local_OneClub);
    Tap(tBuy);
    EXPECT_EQ(Sent(), "socket CSCrbBuyBuyIn lGameRoomId: 5000 lStacks: 10000 lClubId: 11");
  }
}

TEST_F(BuyDialogs, ATapOnRefreshBringsATip) {
  Enter(Stud, Local_Credit);
  int tTips = 0;
  // The comma lets the listener count the tip and still return 0. The name has the game's prefix
  // here, because the event carries the full name, whereas Pag() adds the prefix itself.
  Desk().GetEventMgr().AddListen(
      GAME_MSG_POPUP_PAG, [&](Event& aiEvent) { return tTips += aiEvent.miPagName == "crbweaktipspag", 0; });
  AnswerClubs(Local_OneClub);
  Open(BUY_TYPE_SITDOWN);
  EXPECT_EQ(Text("leaguecointext"), "1000");
  // This answers the question that the opening asked. It changes the text but brings no tip, since
  // the player didn't ask.
  AnswerBalance(12345);
  EXPECT_EQ(Text("leaguecointext"), "123.45");
  EXPECT_EQ(tTips, 0);
  Tap("btnrefreshleaguecoin");
  AnswerBalance(200);
  EXPECT_EQ(Text("leaguecointext"), "2");
  EXPECT_EQ(tTips, 1);
  Open(BUY_TYPE_SITDOWN);
  Tap("bg_btnrefreshleaguecoin");  // before the opening is answered
  // Two questions are open, the opening's and the tap's. The first answer brings the tip and the
  // second must not bring another.
  for (int tAnswer = 0; tAnswer < 2; ++tAnswer) {
    AnswerBalance(200);
    EXPECT_EQ(tTips, 2) << "one tip for one tap";
  }

  ChangeBalance(11, 900);
  EXPECT_EQ(Text("leaguecointext"), "9");

  Open(BUY_TYPE_SITDOWN);
  Tap("leaguecoinservicetext");  // right of the middle; the application hears the opening's answer too
  AnswerBalance(300);
  // The application is uppermost now, so the text is read from it and not from the sit-down
  // dialog.
  EXPECT_EQ(Text("leaguecointext"), "3");
  EXPECT_EQ(tTips, 2);
}

TEST_F(BuyDialogs, ATapOnRefreshBringsATipThoughTheOpeningsQuestionFailed) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_OneClub);
  Open(BUY_TYPE_SITDOWN);
  // The opening's question ends in a refusal, and the error dialog it brings is closed next. The
  // balance that follows belongs to the tap alone and must bring its tip.
  Answer("SCGetUserLeagueCreditInfoRsp", "eErrCode: 126");
  Desk().GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, "errorpag"});
  Tap("btnrefreshleaguecoin");
  AnswerBalance(200);
  EXPECT_TRUE(Pag("weaktipspag"));
}

TEST_F(BuyDialogs, AnApplicationBeginsWithTheBalanceBeneathIt) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_SITDOWN);
  Choose(0);
  Tap("btnrefreshleaguecoin");
  AnswerBalance(12345);
  Tap("btnaddclubcoin");
  Frames();
  // The host still has 100000 for club 11, so 123.45 can only have come from the dialog beneath,
  // which heard the last answer.
  EXPECT_EQ(OpenNames() + Text("leaguecointext"), "sitdownbuyunionpag buyunioncoinpag123.45");
  ChangeBalance(11, 900);
  EXPECT_EQ(Text("leaguecointext"), "9");
}

// Only stud's server tells of the change. The host knows it at each table.
TEST_F(BuyDialogs, AnApplicationShowsWhatTheClubHasGrantedSinceTheDialogBeneathAsked) {
  for (const BuyGame* tGame : {&Stud, &Pineapple}) {
    Enter(*tGame, "lSyncedLeagueId: 3 bCredit: 1");
    AnswerClubs(Local_OneClub);
    Open(BUY_TYPE_SITDOWN);
    AnswerBalance(100'000);
    // The host's balance grows without a push, unlike in ChangeBalance. The application must
    // notice that it differs from before and show 100000 + 250000 hundredths, not the answer the
    // dialog holds.
    miHost.miLeagueCoins[11] += 250'000;
    Tap("btnaddclubcoin");
    Frames();
    EXPECT_EQ(OpenNames() + Text("leaguecointext"), "sitdownbuyunionpag buyunioncoinpag3500");
  }
}

TEST_F(BuyDialogs, ALateBalanceIsNotShownUnderAnotherClub) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_SITDOWN);
  // Taken before the two taps on refresh, so club 11's question has this number and club 12's the
  // next.
  const std::int64_t tFirst = GetNextSeqNo();
  for (const int tRow : {0, 1}) {
    Choose(tRow);
    Tap("btnrefreshleaguecoin");
  }
  Tap("btnaddclubcoin");
  // Club 11's answer arrives when club 12 is marked. Both dialogs must keep the 250050 hundredths
  // that the host has for club 12, until the answer to the second question comes.
  AnswerBalance(100, tFirst);
  const auto tBoth = [this] {
    return Text("leaguecointext") + " " +
           Pag("sitdownbuyunionpag")->GetRootNode()->find<stage::Text>("leaguecointext")->text();
  };
  EXPECT_EQ(tBoth(), "2500.5 2500.5");
  AnswerBalance(200, tFirst + 1);
  EXPECT_EQ(tBoth(), "2 2");
}

TEST_F(BuyDialogs, ABalanceGoesWithItsClub) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_OneClub);
  Open(BUY_TYPE_SITDOWN);
  AnswerBalance(12345);
  // Choosing the marked row again must not throw away the answered balance and go back to the
  // host's 1000.
  Choose(0);  // it is marked already
  EXPECT_EQ(Text("leaguecointext"), "123.45");
  AnswerClubs("vClubBaseInfos { lClubID: 12 }");
  EXPECT_EQ(Text("leaguecointext"), "2500.5");
}

TEST_F(BuyDialogs, AnOldBalanceThatComesLateIsNotShown) {
  for (const BuyGame* tGame : {&Stud, &Pineapple}) {
    Enter(*tGame, "lSyncedLeagueId: 3 bCredit: 1");
    AnswerClubs(Local_OneClub);
    const std::int64_t tFirst = GetNextSeqNo();
    for (int tTime = 0; tTime < 2; ++tTime) Open(BUY_TYPE_SITDOWN);
    // The second opening's answer overtakes the first's. What comes later with the lower number is
    // older and must not replace it.
    AnswerBalance(500, tFirst + 1);
    AnswerBalance(90000, tFirst);
    EXPECT_EQ(Text("leaguecointext"), "5");
  }
}

TEST_F(BuyDialogs, ABalanceIsShownHoweverLateItComes) {
  for (const BuyGame* tGame : {&Stud, &Pineapple}) {
    Enter(*tGame, "lSyncedLeagueId: 3 bCredit: 1");
    AnswerClubs(Local_OneClub);
    Open(BUY_TYPE_SITDOWN);
    AnswerBalance(100);
    Tap("btnrefreshleaguecoin");
    // Waiting doesn't make an answer stale: as long as nothing newer has come, it is shown, and
    // the tap still gets its tip.
    Seconds(6);
    AnswerBalance(500);
    EXPECT_EQ(Text("leaguecointext"), "5");
    EXPECT_TRUE(Pag("weaktipspag"));
  }
}

TEST_F(BuyDialogs, ABalanceThatWasAskedForBeforeItChangedIsNotShown) {
  for (const float tSeconds : {0.1f, 6.0f}) {
    Enter(Stud, Local_Credit);
    AnswerClubs(Local_OneClub);
    Open(BUY_TYPE_SITDOWN);
    // The question went out with the opening, before this change, so its answer tells of the old
    // balance. It is dropped whether it comes at once or after six seconds.
    ChangeBalance(11, 900);
    Seconds(tSeconds);
    AnswerBalance(100'000);
    EXPECT_EQ(Text("leaguecointext"), "9");
  }
}

TEST_F(BuyDialogs, AnApplicationGoesOnceToTheClubChosenInIt) {
  Enter(Stud, Local_Credit);
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_SITDOWN);
  Choose(1);
  Tap("btnaddclubcoin");
  Frames();
  EXPECT_EQ(Shown(Top()),
            "Apply for league coins|Amount|50|Min|Max|Apply through your club|North|South|West|League "
            "coins|2500.5|Apply|");
  EXPECT_EQ(Marks(), "-x-");
  Choose(0);
  Slide(50);
  // Half of 15 steps is 7.5, taken up to 8: 5000 + 8 * 5000 = 45000 hundredths, shown as 450 and
  // sent as 45000.
  EXPECT_EQ(Text("buynumtext") + " " + Text("leaguecointext"), "450 1000");
  Tap("buybutton");
  // No frame has passed, so the dialog is still there to be tapped. The second tap must not apply
  // twice.
  Tap("buybutton");
  EXPECT_EQ(Sent(), "http CSUserApplyLeagueCreditCoin lClubID: 11 lGameRoomID: 5000 lCreditCoid: 45000");
  Frames();
  EXPECT_EQ(OpenNames(), "sitdownbuyunionpag");
  // The club chosen in the application stays there; the dialog beneath keeps its own mark.
  EXPECT_EQ(Marks(), "-x-");

  Tap("btnaddclubcoin");
  Frames();
  // Club 11 has an application under way, so its button stays off until the answer, even in an
  // application opened anew.
  for (const bool tIsAnswered : {false, true}) {
    Choose(0);
    EXPECT_EQ(Get("buybutton").enabled(), tIsAnswered);
    Choose(2);  // another club may be asked meanwhile
    EXPECT_TRUE(Get("buybutton").enabled());
    Answer("SCUserApplyLeagueCreditCoinRsp", "");
  }
}

TEST_F(BuyDialogs, AnApplicationNamesItsOpenersClubThoughTheListHasLostIt) {
  Enter(Stud, Local_Credit, "lBuyinClubId: 12");
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_TOPUP);
  AnswerClubs(Local_OneClub);
  Tap("btnaddclubcoin");
  Frames();
  // Drops the balance question that the opening sent, so that the next Sent() holds the
  // application alone.
  Sent();
  // No row is marked, yet the balance is club 12's: the opener's club counts, not the list.
  EXPECT_EQ(Marks() + Text("leaguecointext"), "-2500.5");
  Tap("buybutton");
  EXPECT_EQ(Sent(), "http CSUserApplyLeagueCreditCoin lClubID: 12 lGameRoomID: 5000 lCreditCoid: 5000");
}

TEST_F(BuyDialogs, NobodySitsDownInARoomWithoutTerms) {
  // Without base info there are no limits to buy within, and both placeholders move to the seat.
  // Enter keeps a pointer to the game, so this copy has to live as long as the table is used.
  BuyGame tBare = Stud;
  tBare.miRoom = "vCrbUserGameInfoNet {{ stUserInfo {{ uuid: 1001 }} {}{} }}";
  Enter(tBare);
  Open(BUY_TYPE_SITDOWN);
  Tap("buybutton");
  EXPECT_EQ(Sent() + Text("buyintext"), "0");
}

TEST_F(BuyDialogs, PineappleExplainsAForcedOneInFourLinesOfChinese) {
  Enter(Pineapple, "", Forced(Pineapple), G_LANGUAGE_CHINESE_CN);
  Open(BUY_TYPE_FORCED);
  std::string tLines;
  for (const std::string tLine : {"LESS", "SUPPLY", "GIVEUP1", "GIVEUP2"})
    tLines += Desk().GetThemeTables().Text("STR_POP_BUY_TEXT_" + tLine) + "|";
  EXPECT_EQ(Shown(Get<stage::Node>("textnode")), tLines);
}

TEST_F(BuyDialogs, TheShopPromptTakesOneAnswer) {
  Enter(Stud);
  const auto tRefuse = [this](int aiCode) {
    RefusePurchase(aiCode);
    Frames();
    // Forgets what the host was called for so far, so that the later checks see just what the taps
    // cause.
    miHost.miCalls.clear();
  };
  tRefuse(TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
  EXPECT_EQ(Shown(Top()), "Notice|Not enough coins. Go to the shop?|Cancel|Buy coins|");
  TapOutside();
  // All three taps come before a frame, while the prompt is still open. The first one decides: the
  // shop opens once, and the late cancel stands nobody up.
  for (const char* tButton : {"okbutton", "okbutton", "cancelbutton"}) Tap(tButton);
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>{"GoToShop 0"});
  Frames();
  EXPECT_EQ(Sent() + OpenNames(), "");

  tRefuse(TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
  EXPECT_EQ(Shown(Top()), "Notice|Not enough diamonds. Go to the shop?|Cancel|Buy diamonds|");
  // The other way round, cancelling gives up the seat and the late taps neither repeat that nor
  // open the shop.
  for (const char* tButton : {"cancelbutton", "cancelbutton", "okbutton"}) Tap(tButton);
  EXPECT_EQ(Sent(), "socket CSStandUp lRoomID: 5000");
  EXPECT_TRUE(miHost.miCalls.empty());
}

TEST_F(BuyDialogs, BadgesSlideInWhileSomethingWaits) {
  Enter(Stud);
  const stage::Node& tStrip = *Pag("controlbuyinmsgpag")->GetRootNode();
  const auto tTell = [this](int aiBuyins, int aiApplications) {
    miHost.miWaitingBuyins = aiBuyins;
    miHost.miWaitingApplications = aiApplications;
    miHost.Callback("SngControlBuyinMsgScrpHandler", {std::int64_t{1}});
  };
  // How far the badge's right edge lies beyond the screen's, in whole units: over 100 while it is
  // still coming, 40 once it rests.
  const auto tBeyond = [&](const char* aiBadge) {
    const stage::Node& tBadge = *tStrip.find(aiBadge);
    return std::lround(tBadge.toScreen({tBadge.size().width, 0}).x - miStage->visibleSize().width);
  };
  EXPECT_EQ(Shown(tStrip), "");
  tTell(2, 0);
  EXPECT_GT(tBeyond("controlbuyinmsgbutton"), 100);
  Seconds(0.1f);
  // A higher count alone must not start the slide again; the badge stays at 40.
  tTell(3, 0);
  EXPECT_EQ(Shown(tStrip), "Buy-ins|");
  EXPECT_EQ(tBeyond("controlbuyinmsgbutton"), 40);
  const float tAlone = tStrip.position().x;
  tTell(3, 1);
  EXPECT_GT(tBeyond("creditapplymsgbutton"), 100) << "a new one slides in anew";
  Seconds(0.1f);
  EXPECT_EQ(tBeyond("creditapplymsgbutton"), 40);
  EXPECT_EQ(tBeyond("controlbuyinmsgbutton"), 40);

  miHost.miCalls.clear();
  EXPECT_TRUE(miStage->tap("controlbuyinmsgbutton") && miStage->tap("creditapplymsgbutton"));
  EXPECT_EQ(miHost.miCalls, (std::vector<std::string>{"GoToSNGControlBuyin", "GoToCreditApplyPag"}));
  tTell(1, 0);
  EXPECT_EQ(tStrip.position().x, tAlone) << "the one that stays is put at its own place at once";
  tTell(0, 0);
  // The badges vanish at once, while the strip needs a moment to reach its place outside.
  EXPECT_EQ(Shown(tStrip), "");
  Seconds(0.2f);
  EXPECT_EQ(tStrip.position().x, miStage->visibleSize().width / 2);
}

TEST_F(BuyDialogs, ABadgeThatSlidesUnderAFingerTakesNoTap) {
  Enter(Stud);
  for (int* tWaiting : {&miHost.miWaitingBuyins, &miHost.miWaitingApplications}) {
    Seconds(1);
    *tWaiting = 1;
    miHost.Callback("SngControlBuyinMsgScrpHandler", {std::int64_t{1}});
  }
  miHost.miCalls.clear();
  const stage::Node& tBadge = *Pag("controlbuyinmsgpag")->GetRootNode()->find("creditapplymsgbutton");
  // The waits add up, so these taps come about 0.15 and 0.35 seconds after the second badge
  // appeared. The finger aims at where the badge is now, and must still be ignored; a further 0.1
  // seconds later the same tap counts.
  for (const float tSeconds : {0.15f, 0.2f}) {
    Seconds(tSeconds);
    TapAt(MiddleOf(tBadge), HastyFinger);
    EXPECT_TRUE(miHost.miCalls.empty());
  }
  Seconds(0.1f);
  TapAt(MiddleOf(tBadge), HastyFinger);
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>{"GoToCreditApplyPag"});
}

}  // namespace

}  // namespace tableclient
