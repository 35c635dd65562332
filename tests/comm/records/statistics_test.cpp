// The final statistics of the tables with seats.
#include <sstream>

#include "comm/records/matchstatisticsmainpag.h"
#include "comm/records/standingstable.h"
#include "cowboypoker/game/dormant/cowboymatchstatistics.h"
#include "gameglobal.h"

namespace tableclient {

namespace {

// Checks the page that sums up a finished game at the tables with seats. A test ends the game,
// lets the final bill arrive and reads the titles, the player rows and the own figures from the
// page, which opens only when that bill comes. Later bills and news about users go to the page
// while it is open. The last two tests turn to the cowboy game's variant: one registers the same
// page class under a second name, the other loads its layouts.
class Statistics : public StandingsTable, public testing::WithParamInterface<const BuyGame*> {
 protected:
  // Leaves the table waiting for its final bill; no page is open yet.
  void End() {
    Enter(*GetParam());
    Desk().EndGame();
  }
  OpenScreen Page() { return {Desk(), Desk().PagName("matchstatisticsmainpag")}; }
  // Called again, it gives the open page another bill, which several tests rely on.
  void Show(const std::vector<Entry>& aiEntries, const std::string& aiTotals = {}, int aiCredit = 0) {
    HearFinalBill(aiEntries, aiTotals, aiCredit);
    Frames();
  }
  std::string Titles() {
    return fmt::format("{} {} {}", Page().Text("mvpnametext"), Page().Text("fishnametext"),
                       Page().Text("bossnametext"));
  }
  // In stud the first row is the jackpot's, so it is dropped to let both games expect the same
  // lines.
  Lines Players() {
    Lines tRows = Read(Page(), "backgroundimage");
    if (IsStud()) tRows.erase(tRows.begin());
    return tRows;
  }
};
INSTANTIATE_TEST_SUITE_P(StudAndPineapple, Statistics, testing::Values(&Stud, &Pineapple));

// After the room has ended its final bill comes, and perhaps one of the running room and the spectators, for
// which a tap on the standings' button asks.
TEST_P(Statistics, ShowTheFinalBillWhateverElseComesBeforeOrAfterIt) {
  // Each order runs on a table entered anew. The final bill gives 40 - 10 = +30 and the running
  // one would give +10, so the row tells which of them the page shows.
  for (const std::string tOrder :
       {"final running", "final spectators", "running spectators final", "tap final",
        "tap running spectators final", "tap final running spectators", "final tap running spectators"}) {
    End();
    bool tHasFinalBill = false;
    std::istringstream tSteps(tOrder);
    for (std::string tStep; tSteps >> tStep;) {
      if (tStep == "final") HearFinalBill({{7, 10, 40}});
      if (tStep == "running") HearBill({{7, 10, 20}});
      if (tStep == "spectators") HearSpectators({11});
      if (tStep == "tap") TapOn(*miStage->scene()->find("notebutton"));
      Frames(2);
      // Once set it stays set: steps after the final bill must neither close the page nor change
      // its row.
      tHasFinalBill |= tStep == "final";
      ASSERT_EQ(Page().IsOpen(), tHasFinalBill) << tOrder << ": " << tStep;
      if (tHasFinalBill) {
        EXPECT_EQ(Players(), Lines{"user7|10|+30|"}) << tOrder << ": " << tStep;
      }
    }
  }
}

TEST_P(Statistics, AreAskedForUntilTheyCome) {
  End();
  const int tCommand =
      IsStud() ? TavorinCmd_pb::Cmd_CSGetCrbBillInfoByBillID : TavorinCmd_pb::Cmd_CSGetOfcBillInfoByBillID;
  // The first round counts the request sent at the end of the game, the second the one repeated
  // within 5.2 seconds without an answer.
  for (int tTime = 0; tTime < 2; ++tTime) {
    EXPECT_EQ(miHost.SeqNosOf(tCommand).size(), 1u);
    miHost.miRequests.clear();
    Seconds(5.2f);
  }
  miHost.miRequests.clear();
  Show({{7, 10, 40}});
  EXPECT_TRUE(Page().IsOpen());
  // Long enough for two more repeats, had the bill not stopped them.
  Seconds(11);
  EXPECT_TRUE(miHost.SeqNosOf(tCommand).empty());
}

TEST_P(Statistics, GiveTheTitlesToTheSmallerIdAmongEquals) {
  End();
  // The titles go to the highest result, the lowest result and the largest buy-in. In the first
  // case these are user 3 with +300, user 1 with -50 and user 2 with 900 bought. In the third,
  // users 1 and 7 share +200, users 2 and 3 share -100, and users 1 and 3 share 500 bought, so 1,
  // 2 and 1 win. The last leaves out user 1000 and user 2, who bought nothing.
  const std::pair<std::vector<Entry>, const char*> tCases[] = {
      {{{1, 100, 50}, {2, 900, 900}, {3, 100, 400}}, "user3 user1 user2"},
      {{{3, 100, 150}, {2, 100, 150}}, "user2 user2 user2"},
      {{{3, 500, 400}, {7, 100, 300}, {2, 100, 0}, {1, 500, 700}}, "user1 user2 user1"},
      {{{1000, 900, 9000}, {2, 0, 500}, {7, 10, 10}}, "user7 user7 user7"},
  };
  for (const auto& [tEntries, tTitles] : tCases) {
    Show(tEntries);
    EXPECT_EQ(Titles(), tTitles);
  }
  EXPECT_EQ(Players(), Lines{"user7|10|0|"});
  // The own user, 1001, isn't in this bill, so the own result is 0.
  EXPECT_EQ(Page().Text("selfchiptext"), "0");
}

TEST_P(Statistics, CountHundredthsWhereTheBillSaysSoButNeverTheHands) {
  End();
  // The own result is 1012345 - 12345 = 1000000. Without the credit flag it is written out in
  // full; with it, it is 10000 and reads 10K.
  const std::vector<Entry> tEntries{{7, 2'000'000, 1'000'000}, {1001, 12345, 1'012'345}};
  const std::string tTotals = "lTotalGameNum: 250 lMaxPoint: 150 lTotalBuyin: 4200";
  const auto tFigures = [&] {
    return Page().Text("selfchiptext") + " " + Page().Text("totalgamenumtext") + " " +
           Shown(Page().Get("maxopottext")) + Page().Text("totalbuyintext");
  };
  Show(tEntries, tTotals);
  EXPECT_EQ(Players(), (Lines{"user1001|12345|+1000000|", "user7|2000000|-1000000|"}));
  EXPECT_EQ(tFigures(), IsStud() ? "1000000 250 4200" : "1000000 250 150|4200");
  EXPECT_EQ(Page().Get("selfchiptext").color(), Red);
  const auto tRows = All(Page(), "backgroundimage");
  // Counted from the end, because the jackpot's row shifts the indexes in stud.
  EXPECT_TRUE(tRows.end()[-2]->find("Image_1")->visible()) << "the own row";
  EXPECT_FALSE(tRows.back()->find("Image_1")->visible());
  const auto tCoin = Page().Get<stage::Image>("Image_8").frame().texture;

  // The same figures with the flag set: the best points of 150 become 1.5 and the buy-ins of 4200
  // become 42, but the 250 hands stay as they are. The loss reads -10000, not shortened as the
  // gain is. The jackpot's 1250 bears a sign here, unlike in the standings.
  Show(tEntries, tTotals + (IsStud() ? " lPotResult: 1250" : ""), 1);
  EXPECT_EQ(Players(), (Lines{"user1001|123.45|+10K|", "user7|20K|-10000|"}));
  EXPECT_EQ(tFigures(), IsStud() ? "10K 250 42" : "10K 250 1.5|42");
  EXPECT_EQ(Read(Page(), "backgroundimage")[0], IsStud() ? "Jackpot|+12.5|" : Players()[0]);
  EXPECT_NE(Page().Get<stage::Image>("Image_8").frame().texture, tCoin);
}

TEST_P(Statistics, LeaveTheTitlesToTheOwnUserWhereNobodyBoughtIn) {
  End();
  Show({});
  const stage::NodePtr tHead = Page().Get("mvpheadimage").children().at(0);
  // User 7 holds no title, so neither event may touch the head: the node has to be the same one as
  // before.
  Tell(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, 7);
  Tell(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, 7);
  EXPECT_EQ(Titles(), "user1001 user1001 user1001");
  EXPECT_EQ(Page().Get("mvpheadimage").children(), std::vector{tHead});

  miHost.miUsers[1001]["sAlias"] = "Me";
  Tell(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, 1001);
  EXPECT_EQ(Titles(), "Me Me Me");
}

TEST_P(Statistics, RedrawAChangedHeadInItsOldSize) {
  End();
  Show({{7, 10, 20}, {1001, 10, 0}});
  // User 7 is the best with +10. The new picture has to replace the old one, not join it, and keep
  // the width of 160.
  const stage::NodePtr tOld = Page().Get("mvpheadimage").children().at(0);
  Tell(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, 7);
  const auto& tHeads = Page().Get("mvpheadimage").children();
  ASSERT_EQ(tHeads.size(), 1u);
  EXPECT_NE(tHeads[0], tOld);
  EXPECT_NEAR(tHeads[0]->screenBounds().size.width, 160, 0.01);
}

TEST_P(Statistics, ScrollUnderTheBarOfTheirTitleAndCloseButton) {
  End();
  std::vector<Entry> tEntries;
  while (tEntries.size() < 30) tEntries.push_back({2000 + std::ssize(tEntries), 10, 20});
  // The second bill finds the page open and must not add a second title bar, which the single
  // titlestr below confirms.
  for (int tOpening = 0; tOpening < 2; ++tOpening) Show(tEntries);
  const auto tMiddle = [&](const char* aiName) {
    const stage::Rect tBounds = Page().Get(aiName).screenBounds();
    return tBounds.origin.y + tBounds.size.height / 2;
  };
  // Measured before the scrolling: the content has to move up by more than 1000 while the title
  // stays level with the close button.
  const float tResult = tMiddle("selfchiptext");
  Page().Get<stage::ScrollView>("scrollview").scrollTo(0, 100);
  EXPECT_GT(tMiddle("selfchiptext"), tResult + 1000);
  EXPECT_EQ(Read(Page(), "titlestr"), Lines{"Game summary|"});
  EXPECT_NEAR(tMiddle("titlestr"), tMiddle("closebutton"), 12);
  EXPECT_LT(Page().Get("titleimage").screenBounds().origin.y,
            Page().Get("closebutton").screenBounds().origin.y);
}

TEST_P(Statistics, GiveNoGenderToWhoHasNeitherThatNorAPicture) {
  miHost.miUsers[2]["gender"] = "2";
  End();
  // User 1 has no gender on record and gets 0, while the 2 of user 2 is kept. The host has no
  // record of user 55 at this point.
  Show({{1, 10, 20}, {2, 10, 20}, {55, 10, 0}});
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuidAndKey(1, "gender"), "0");
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuidAndKey(2, "gender"), "2");
  miHost.miUsers[55] = {{"name", "Late"}};
  Desk().GetEventMgr().Dispatch({GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, {}, ChangedUser{55}});
  EXPECT_EQ(Players().back(), "Late|10|-10|") << "the host is asked again for whom it didn't know";
}

TEST_P(Statistics, LeaveTheTableByTheirCloseButtonAlone) {
  End();
  // Emptied so that the single CloseComment counted below is the one the page's opening causes.
  miHost.miCalls.clear();
  Show({{7, 10, 20}});
  EXPECT_EQ(std::ranges::count(miHost.miCalls, "CloseComment"), 1);
  TapOutside();
  Frames();
  // Works only if the tap outside has left the page open. The desk is gone at once, while the
  // host's StopGame is looked for a frame later.
  Page().Tap("closebutton");
  EXPECT_FALSE(G_Hub->GetGameDesk(5000));
  Frames();
  EXPECT_TRUE(miHost.miCalls.back().starts_with("StopGame 0")) << miHost.miCalls.back();
}

TEST_F(StandingsTable, TheCowboyGamesCopyOfTheStatisticsKnowsNoLeagueCoins) {
  Enter(Stud);
  // The running bill sets the credit flag, yet this page has to show 12345 and +150, not 123.45
  // and +1.5.
  HearBill({{7, 12345, 12495}}, "", 1);
  Desk().GetUiMgr()->Register<matchstatisticsmainpag>("cowboymatchstatisticsmainpag", CowboyStatisticsTerms);
  Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboymatchstatisticsmainpag"});
  EXPECT_EQ(Read({Desk(), "cowboymatchstatisticsmainpag"}, "backgroundimage"),
            (Lines{"Jackpot|0|", "user7|12345|+150|"}));
}

TEST_F(StandingsTable, TheCowboyGamesFolderHasTheStatisticsLayoutsToo) {
  Enter(Stud);
  for (const auto& [tName, tWidget] : {std::pair{"statisticsmainnode", "closebutton"},
                                       {"statisticsmainnode_s8", "closebutton"},
                                       {"statisticsnode", "crblogoimage"},
                                       {"usersettlementdatanode", "wintext"},
                                       {"jackpotsettlementdatanode", "wintext"}}) {
    // Each name is completed by the prefix match, as in matchstatisticsnode. A widget is looked
    // for as well, so a layout without its contents fails too.
    const std::string tModule = std::string("cowboypoker.uiscrp.chinese.matchstatistic.match") + tName;
    EXPECT_TRUE(stage::loadLayout(tModule).root->find(tWidget)) << tModule;
  }
}

}  // namespace

}  // namespace tableclient
