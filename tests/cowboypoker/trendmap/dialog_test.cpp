// The trend dialog under real taps: against made-up answers, and against the practice dealer.
#include "desktop/cowboy/cowboydealer.h"
#include "log.h"
#include "stage/sprite.h"
#include "support/cowboytable.h"
#include "support/fingers.h"
#include "support/practicetable.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

namespace {

// Opens the trend dialog, feeds it road maps and reads the drawn marks and captions back from the
// current stage. In the Trends tests miRoads plays the server's whole history: AddHand lengthens
// it, and Answer sends all of it each time, so the dialog itself has to find out what is new.
// Calling Answer twice in a row is therefore a repeated packet. The last test uses no made-up
// answers but lets the practice dealer play, and compares the dialog with the dealer's own record.
template <class Kind = stage::Node>
Kind& Widget(std::string_view aiName) {
  // The widget has to be on the stage, as the result of find is dereferenced at once; one of
  // another kind throws std::bad_cast.
  return dynamic_cast<Kind&>(*stage::Stage::current().scene()->find(aiName));
}
bool IsOpen() { return stage::Stage::current().scene()->find("roadlistview"); }
std::string TextOf(std::string_view aiName) { return Widget<stage::Text>(aiName).text(); }

// A list's marks by their pictures, column after column: B, G, or T for a tie's bead. Ties' counters are left
// out.
std::string Marks(std::string_view aiList) {
  std::string tMarks;
  for (const auto& tColumn : Widget<stage::ListView>(aiList).items()) {
    for (const auto& tChild : tColumn->find("itembg")->children()) {
      const auto* tMark = dynamic_cast<const stage::Sprite*>(tChild.get());
      for (const std::string tRoad : {"road_", "path_", "bead_"}) {
        for (const auto& [tSide, tLetter] : {std::pair{"boy", 'B'}, {"girl", 'G'}, {"deuce", 'T'}}) {
          // Only the bead plate has a picture for a tie, so no tie frame is loaded for the other
          // two roads.
          if (tLetter == 'T' && tRoad != "bead_") continue;
          const auto tFrame = stage::loadFrame("cowboypoker/common/trendmap/" + tRoad + tSide + ".png");
          // Marks are told apart by texture. The cast above gives null for children that are no
          // sprites, such as texts, and these are passed over here.
          if (tMark && tMark->frame().texture == tFrame.texture) tMarks += tLetter;
        }
      }
    }
  }
  return tMarks;
}

class Trends : public CowboyTable {
 protected:
  void OpenTrends(bool aiIsLandscape = false) {
    Enter(aiIsLandscape);
    Frames(2);
    ASSERT_TRUE(miStage->tap("btn_trendmap"));
    Frames(2);
  }
  void AddHand(int aiWinner) {
    auto& tRuns = *miRoads.mutable_vcowboyroldmapbigroldlist();
    // A run begins with a win, never with a tie, so its first entry names its side. Cowgirl,
    // cowboy, tie gives the runs {cowgirl} and {cowboy, tie}. A tie before any win enters no run
    // and is found only among the hand results below.
    if (aiWinner != DEUCE && (tRuns.empty() || tRuns.rbegin()->vwin_state(0) != aiWinner)) tRuns.Add();
    if (!tRuns.empty()) tRuns.rbegin()->add_vwin_state(aiWinner);
    miRoads.add_vcowboyhandresultinfo()->set_ewinstate(aiWinner);
    miRoads.mutable_stcowboycensus()->set_ihandcount(miRoads.vcowboyhandresultinfo_size());
  }
  void Answer() {
    miRoads.set_lgameroomid(Local_RoomId);
    Receive(Cmd_SCGetCowBoyRoadMapRsp, miRoads);
  }
  SCGetCowBoyRoadMapRsp miRoads;
};

TEST_F(Trends, AnEmptyBigRoadAndAPredictedTieDrawNothing) {
  OpenTrends();
  EXPECT_EQ(miHost.Take<CSGetCowBoyRoadMap>(Cmd_CSGetCowBoyRoadMap).value().ihandcount(), 100);
  EXPECT_EQ(Widget("roadlistview").opacity(), 0);
  EXPECT_TRUE(Widget("predictzhuang").shown());
  miRoads.add_vcowboypredictedresult()->set_vwin_state(DEUCE);
  Answer();
  EXPECT_EQ(Widget("roadlistview").opacity(), 255);
  EXPECT_FALSE(Widget("predictnode").shown());

  // The reference points into miRoads, so later changes through it go out with the next Answer.
  auto& tSecond = *miRoads.add_vcowboypredictedresult();
  tSecond.set_vwin_state(COW_WIN);
  tSecond.set_color(0);
  AddHand(DEUCE);
  Answer();
  // The only hand is a tie: it has no mark on the big road to be counted on, but it does get a
  // bead.
  EXPECT_EQ(Marks("roadlistview"), "");
  EXPECT_EQ(Marks("beadlistview"), "T");
  // The first prediction is still a tie, which has a bead but no mark for the big and the small
  // road; the second, a cowgirl win, has all three.
  EXPECT_FALSE(Widget("zhuang_dalu").shown() || Widget("zhuang_xiaolu").shown());
  EXPECT_TRUE(Widget("zhuang_zhupan").shown() && Widget("xian_dalu").shown() &&
              Widget("xian_xiaolu").shown());
  EXPECT_EQ(TextOf("predictxian"), "Cowgirl");

  for (const auto& [tFirst, tOther, tCaptions] :
       {std::tuple{COW_BOY_WIN, COW_WIN, "CowboyCowgirl"}, {COW_WIN, COW_BOY_WIN, "CowgirlCowboy"}}) {
    miRoads.mutable_vcowboypredictedresult(0)->set_vwin_state(tFirst);
    tSecond.set_vwin_state(tOther);
    Answer();
    // Each caption follows the predicted winner and not its place: with the two swapped, the names
    // swap as well.
    EXPECT_EQ(TextOf("predictzhuang") + TextOf("predictxian"), tCaptions);
  }
}

TEST_F(Trends, EachAnswerAddsItsHandOnceAndOneAfterAMissedOneDrawsAll) {
  OpenTrends();
  AddHand(COW_WIN), AddHand(COW_BOY_WIN), AddHand(DEUCE);
  Answer();
  const auto tOlder = miRoads;
  const std::int64_t tFirst = miHost.SeqNosOf(Cmd_CSGetCowBoyRoadMap).at(0);
  Desk().GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG});
  AddHand(DEUCE);
  Answer();
  // Three hands arrive late, under the number of the first request, when four are already drawn.
  // They must be ignored: if they were taken, the next Answer would bring the second tie as a new
  // hand once more, and the counter on the cowboy's mark would no longer be the 2 expected below.
  Receive(Cmd_SCGetCowBoyRoadMapRsp, tOlder, tFirst);
  Answer();
  EXPECT_EQ(TextOf("label_0"), "2");
  // Two hands in one answer mean that an answer was missed: the dialog has drawn four and now
  // hears of six. Adding just the last would lose a cowgirl win, so everything is drawn again.
  AddHand(COW_WIN), AddHand(COW_BOY_WIN);
  Answer();
  EXPECT_EQ(Marks("roadlistview"), "GBGB");
  EXPECT_EQ(Marks("beadlistview"), "GBTTGB");
  EXPECT_EQ(Widget("roadlistview").opacity(), 255);
  Receive(Cmd_SCGetCowBoyRoadMapRsp, tOlder, tFirst);
  EXPECT_EQ(TextOf("totalhandtext"), "Hands played: 6");

  miRoads = {};  // the server was started anew
  AddHand(COW_WIN);
  // A shorter history isn't stale in itself. Here one hand replaces six, while the three hands
  // sent under the first request's number changed nothing.
  Answer();
  EXPECT_EQ(Marks("beadlistview"), "G");
}

TEST_F(Trends, AreAskedForAgainWhenTheAppComesBack) {
  OpenTrends();
  AddHand(COW_WIN);
  Answer();
  for (const char* tCallback : {"DidEnterBackgroundHandler", "WillEnterForegroundHandler"})
    miHost.Callback(tCallback);
  // Requests sent up to here are dropped, so the one found below was sent after the room's answer.
  miHost.miRequests.clear();
  miRoom.set_ihandid(4);
  AnswerRoomInfo();
  Frames(2);
  EXPECT_TRUE(miHost.Take<CSGetCowBoyRoadMap>(Cmd_CSGetCowBoyRoadMap));
  AddHand(COW_WIN), AddHand(COW_BOY_WIN), AddHand(DEUCE);
  Answer();
  EXPECT_EQ(Marks("beadlistview"), "GGBT");
}

TEST_F(Trends, ATieAddsNothingToTheSmallRoadAndARepeatedAnswerNothingToAny) {
  OpenTrends();
  AddHand(COW_WIN);
  auto& tColours = *miRoads.add_vcowboyroldmapsmallroldlist();
  tColours.add_colour(1);
  Answer();
  AddHand(DEUCE);
  Answer();
  EXPECT_EQ(Marks("pathlistview"), "G");
  AddHand(COW_WIN);
  // The small road is drawn from the colours and not from the winners: 1 gives G and 2 gives B,
  // although the cowgirl wins this hand too.
  tColours.add_colour(2);
  Answer();
  std::string tLog;
  // The sink is set just around the repeated answer, so the lines it collects come from that one.
  // It is taken away again before tLog, which it refers to, goes out of scope.
  logging::SetSink([&](std::string_view aiLine) { tLog += aiLine; });
  Answer();
  logging::SetSink({});
  for (const std::string tRoad : {"BigRoad", "SmallRoad", "Bead"})
    EXPECT_NE(tLog.find(tRoad + "ListPage]; duplicate package"), std::string::npos) << tLog;
  EXPECT_EQ(Marks("pathlistview"), "GB");
  EXPECT_EQ(Marks("roadlistview"), "GG");
  EXPECT_EQ(Marks("beadlistview"), "GTG");
}

TEST_F(Trends, ALongRoadOpensAtItsEndAndItsBarFollowsTheFinger) {
  OpenTrends();
  for (int tHand = 0; tHand < 30; ++tHand) AddHand(tHand % 2 ? COW_WIN : COW_BOY_WIN);
  Answer();
  const auto& tRoad = Widget<stage::ListView>("roadlistview");
  EXPECT_NEAR(Widget<stage::ListView>("beadlistview").scrollBars().at(0).size.width, 824, 1)
      << "all is in view";
  // Thirty changing winners make thirty runs, twice what fits, so the bar is half of 824 wide. At
  // the end of the road it starts at 8 + 824 - 412 = 420, and at the beginning at 8.
  EXPECT_NEAR(tRoad.scrollBars().at(0).size.width, 412, 1);
  EXPECT_NEAR(tRoad.scrollBars().at(0).origin.x, 420, 1);
  const stage::Vec2 tFrom = tRoad.toScreen({10, 100});
  TouchAt(stage::Touch::Began, tFrom);
  for (const float tWay : {50.0f, 500.0f, 950.0f}) TouchAt(stage::Touch::Moved, {tFrom.x + tWay, tFrom.y});
  EXPECT_NEAR(tRoad.scrollBars().at(0).origin.x, 8, 1);
}

TEST_F(Trends, EachSideShowsItsOwnFigures) {
  OpenTrends();
  CowBoyCensus& tCensus = *miRoads.mutable_stcowboycensus();
  tCensus.set_ihandcount(40), tCensus.set_iboywincount(21), tCensus.set_icowwincount(14),
      tCensus.set_iflushorstraightcount(9);
  // From here each count equals the number of the row that shows it, so two rows that were mixed
  // up would fail in the loop at the end.
  tCensus.set_ipaircount(5), tCensus.set_ipaincounta(6), tCensus.set_ihighorpair(7), tCensus.set_itwopair(8);
  tCensus.set_ithreeorstrorflu(9), tCensus.set_ifullhouse(10), tCensus.set_ifourorstrorroyal(11);
  // The shares are in hundredths of a percent and lose their trailing zeros: 5250 is shown as 52.5
  // and 523 as 5.23.
  tCensus.set_iboywinpersent(5250), tCensus.set_icowwinpersent(3500), tCensus.set_ideucepersent(523);
  Answer();
  ASSERT_TRUE(miStage->tap("statisticsbutton"));
  EXPECT_TRUE(Widget("cardtypestr_1").shown() && !Widget("roadlistview").shown());
  for (const auto& [tName, tText] : {std::pair{"cardtypestr_1", "Cowboy: 21"},
                                     {"cardtypestr_3", "Cowgirl: 14"},
                                     {"cardtypestr_4", "Suited/Connected: 9"},
                                     {"cowboynumtext", "52.5"},
                                     {"girlnumtext", "35"},
                                     {"deucenumtext", "5.23"},
                                     {"totalhandtext", "Hands played: 40"}}) {
    EXPECT_EQ(TextOf(tName), tText);
  }
  for (int tRow = 5; tRow <= 11; ++tRow)
    EXPECT_TRUE(TextOf(fmt::format("cardtypestr_{}", tRow)).ends_with(fmt::format(": {}", tRow))) << tRow;
}

TEST_F(Trends, InLandscapeItAsksOnceItIsInAndMayComeBackWhileItLeaves) {
  OpenTrends(true);
  EXPECT_FALSE(miHost.Take<CSGetCowBoyRoadMap>(Cmd_CSGetCowBoyRoadMap));
  Seconds(0.2f);
  EXPECT_TRUE(miHost.Take<CSGetCowBoyRoadMap>(Cmd_CSGetCowBoyRoadMap));
  ASSERT_TRUE(miStage->tap("statisticsbutton"));
  TapAt(Widget("bgimg").toScreen({20, 20}));
  Frames(2);
  AddHand(COW_WIN);
  // This tap sends the dialog away. It is still on the stage while it leaves, so Marks can read
  // its list, but the answer that comes now is no longer drawn.
  TapAt({20, 600});
  Answer();
  EXPECT_EQ(Marks("beadlistview"), "");
  Frames(3);
  Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboytrendstatisticspag"});
  Seconds(0.5f);
  // Called back before it was gone, the dialog starts afresh: on the roads, not on the statistics
  // it was left with, and with a new request.
  ASSERT_TRUE(IsOpen() && Widget("roadlistview").shown());
  EXPECT_TRUE(miHost.Take<CSGetCowBoyRoadMap>(Cmd_CSGetCowBoyRoadMap));
  Answer();
  EXPECT_EQ(Marks("beadlistview"), "G");
  ASSERT_TRUE(miStage->tap("closebutton"));
  Seconds(0.3f);
  EXPECT_FALSE(IsOpen());
}

TEST(TrendsAtThePracticeTable, GrowWhileOpenAndShowTheDealersOwnResults) {
  PracticeTable tTable({1080, 1920}, {.miGame = "cowboy", .miSeed = 4, .miPastHands = 12});
  const auto& tDealer = tTable.miHost.GetDealer<CowboyDealer>();
  const auto tWait = [&](int aiFrames) {
    while (aiFrames-- > 0) tTable.Frame();
  };
  const auto tExpectThePast = [&] {
    std::string tWinners;
    for (const cowboy::Hand& tHand : tDealer.GetPast().GetHands())
      tWinners += " BGT"[tHand.miResult.ewinstate()];
    EXPECT_EQ(Marks("beadlistview"), tWinners);
    EXPECT_EQ(TextOf("cardtypestr_1"), fmt::format("Cowboy: {}", std::ranges::count(tWinners, 'B')));
    EXPECT_EQ(TextOf("totalhandtext"), fmt::format("Hands played: {}", tWinners.size()));
    std::string tDots = Marks("roadlistview");
    // Ties have no mark of their own on the big road. They are erased only now because the number
    // of hands above includes them.
    std::erase(tWinners, 'T');
    // Only the number of marks for each side is compared. Marks reads column by column, and a long
    // run that turns at the bottom reaches into the columns of later runs, so the order may
    // differ.
    EXPECT_TRUE(std::ranges::is_permutation(tDots, tWinners)) << tDots << " " << tWinners;
  };
  tWait(20);
  ASSERT_TRUE(tTable.miStage.tap("btn_trendmap"));
  tWait(10);
  tExpectThePast();
  while (tDealer.GetPast().GetHands().size() < 42) {
    for (const auto tHand = tDealer.GetProgress().miHandId; tDealer.GetProgress().miHandId == tHand;)
      tTable.Frame();
    tExpectThePast();
  }

  // These roads grew hand by hand; after closing and opening they are drawn in one go, and both
  // ways have to give the same marks.
  const std::string tGrown = Marks("roadlistview") + "/" + Marks("pathlistview");
  ASSERT_TRUE(tTable.miStage.tap("closebutton"));
  tWait(2);
  ASSERT_TRUE(tTable.miStage.tap("btn_trendmap"));
  tWait(10);
  EXPECT_EQ(Marks("roadlistview") + "/" + Marks("pathlistview"), tGrown);
  // Makes sure that the comparison above was not made on a small road with hardly anything in it.
  EXPECT_GT(Marks("pathlistview").size(), 20u);
}

}  // namespace

}  // namespace tableclient
