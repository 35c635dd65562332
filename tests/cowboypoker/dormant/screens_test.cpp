// The timed tip and the layouts that no cowboy table opens.
#include "comm/screen/callbacks.h"
#include "cowboypoker/game/dormant/cowboytimetipspag.h"
#include "stage/controls.h"
#include "support/cowboytable.h"
#include "support/openscreen.h"

namespace tableclient {

namespace {

using DormantScreens = CowboyTable;

// Tries the timed tip and a number of layouts, none of which a cowboy table opens by itself. The
// tip is registered by hand and opened through the same popup event as other screens, and its life
// is then followed second by second. The layouts are loaded directly by their module names, to see
// which handlers they ask for, whether touches reach those handlers and whether their widgets are
// there once.
TEST_F(DormantScreens, TheTimedTipRisesAndGoesByTheLastOpening) {
  Enter();
  Frames(2);
  uimgrbase& tScreens = *Desk().GetUiMgr();
  tScreens.Register<cowboytimetipspag>("cowboytimetipspag");
  const auto tOpen = [&](int aiType) {
    Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboytimetipspag", cowboy::TimeTips{aiType}});
  };
  tOpen(5);
  // Holds on to the root node, so that it can still be looked at when the screen itself is gone.
  const stage::Layout tTip{tScreens.GetUiObj("cowboytimetipspag")->GetRootNode()->shared_from_this()};
  Seconds(2);
  // Having risen, it stands higher by exactly the height of its own picture.
  EXPECT_EQ(tTip.root->position().y, tTip.get("backimage").size().height);
  EXPECT_EQ(tTip.get<stage::Text>("tipstext").text(), "The game ends in 5 minutes");
  tOpen(1);
  Seconds(1);
  tOpen(2);  // no such tip: the last one stays, for as long as a new one would
  // The stay must not depend on the clock of the day. It ends between 3.4 and 3.55 seconds after
  // the last opening, even though that opening brought no new text.
  SetClockBack();
  Seconds(3.4f);
  EXPECT_EQ(tTip.get<stage::Text>("tipstext").text(), "The game ends in 1 minute");
  EXPECT_TRUE(tScreens.GetUiObj("cowboytimetipspag"));
  Seconds(0.15f);
  EXPECT_FALSE(tScreens.GetUiObj("cowboytimetipspag"));
  // The screen is already gone from the manager while its node still slides out. The node follows
  // within the next 0.2 seconds.
  EXPECT_TRUE(tTip.root->parent());
  Seconds(0.2f);
  EXPECT_FALSE(tTip.root->parent());

  // Opened again on its way out, it stays, also with no new slide.
  tOpen(5);
  // Opening it during the way out has to call off the removal. The node must then hang in its
  // parent once, not a second time.
  tScreens.RemoveUi("cowboytimetipspag");
  Frames();
  tOpen(2);
  Seconds(1);
  ASSERT_TRUE(tTip.root->parent());
  EXPECT_EQ(std::ranges::count(tTip.root->parent()->children(), tTip.root), 1);
}

// The layouts that only name their differences keep the order in which they ask for handlers.
TEST_F(DormantScreens, LayoutsAskForTheirHandlers) {
  Start();
  // The names are listed in the order in which the layout asks for them, each followed by a space.
  // Two widgets may share a handler, as with OnCrbFoldButton, which is asked for twice.
  const std::pair<const char*, const char*> tCases[] = {
      {"player.playerrootnode", ""},
      {"player.plagernode_sitdown", "OnSitDownButton "},
      {"player.playerdealernode", "OnHeadIconButton OnSitDownButton "},
      {"player.playermovecardnode", "OnCardEvent "},
      {"player.playerothernode", "OnHeadIconButton "},
      {"player.playerselfoperate_betselect_node", "OnBackCloseButton "},
      {"review.reviewmainnode_s8",
       "OnBackButton OnPreviousButton OnNextButton OnShareButton OnCollectCheckBox "},
      {"player.playerselfbuttonnode",
       "OnCrbDealButton OnCrbShowSlider OnCrbRebetButton OnCrbDealMinButton OnCrbDealMaxButton "
       "OnCrbFoldButton "
       "OnScrollSlider OnCrbJackpotButton OnCrbFoldButton OnCrbRaiseButton "}};
  for (const auto& [tModule, tExpected] : tCases) {
    std::string tAsked;
    const auto tProvider = [&](std::string_view, stage::Widget&, std::string_view aiCallback) {
      tAsked.append(aiCallback).append(" ");
      // An empty handler will do here, as nothing is touched and the layout only has to load.
      return stage::Widget::ClickHandler();
    };
    EXPECT_TRUE(stage::loadLayout(std::string("cowboypoker.uiscrp.chinese.") + tModule, tProvider).root);
    EXPECT_EQ(tAsked, tExpected) << tModule;
  }
}

TEST_F(DormantScreens, HandlesAndCardsReportEveryPhaseOfATouch) {
  using enum stage::Touch;
  Enter();
  Frames(2);
  for (const auto& [tModule, tWidget, tCallback] :
       {std::tuple{"player.playermovecardnode", "cardimage", "OnCardEvent"},
        {"player.playerselfbuttonnode", "textchipimgnew", "OnScrollSlider"},
        {"review.reviewmainnode", "nextbutton", "OnNextButton"}}) {
    std::vector<stage::Touch> tPhases;
    const auto tLayout =
        stage::loadLayout(std::string("cowboypoker.uiscrp.chinese.") + tModule,
                          Provide({{tCallback, [&](stage::Touch aiPhase) { tPhases.push_back(aiPhase); }}}));
    // Puts the layout above the table, which would otherwise get the touches.
    tLayout.root->setZOrder(2000);
    miStage->scene()->addChild(tLayout.root);
    // Moves the layout by the place of its widget, so that each of the three is touched at the
    // same spot wherever it lies in its layout.
    tLayout.root->setPosition(stage::Vec2{600, 1000} - tLayout.get(tWidget).toScreen({}));
    // The finger starts at 0.4 of the width and goes on to 0.5, so that there is a real movement
    // to report. Each phase must arrive once and in this order.
    for (const stage::Touch tPhase : {Began, Moved, Ended})
      TouchAt(tLayout.get(tWidget), tPhase, {tPhase == Began ? 0.4f : 0.5f, 0.5f});
    EXPECT_EQ(tPhases, (std::vector{Began, Moved, Ended})) << tModule;
    tLayout.root->removeFromParent();
  }
}

// What the layout that one extends gains later must not be there twice, and what it loses is missed here.
TEST_F(DormantScreens, LayoutsHaveEachOfTheirWidgetsOnce) {
  Start();
  // The numbers count the nodes with a name in the whole tree, its root included.
  const std::pair<const char*, std::size_t> tCases[] = {
      {"player.playerrootnode", 5},          {"player.playerdealernode", 37},
      {"player.playerothernode", 44},        {"player.playerselfbuttonnode", 33},
      {"player.playerotheroperatenode", 10}, {"review.reviewmainnode", 17},
      {"review.reviewchildnode", 27},        {"realtimesituation.realtimesituationjackpotdatanode", 8}};
  for (const auto& [tModule, tCount] : tCases) {
    SCOPED_TRACE(tModule);
    std::size_t tNamed = 0;
    const std::function<void(const stage::Node&)> tVisit = [&](const stage::Node& aiNode) {
      tNamed += !aiNode.name().empty();
      // The set is new for each parent: a name may come back in another branch, but not among the
      // children of one node. Nodes without a name are let through.
      std::set<std::string_view> tNames;
      for (const stage::NodePtr& tChild : aiNode.children()) {
        EXPECT_TRUE(tChild->name().empty() || tNames.insert(tChild->name()).second) << tChild->name();
        tVisit(*tChild);
      }
    };
    tVisit(*stage::loadLayout(std::string("cowboypoker.uiscrp.chinese.") + tModule).root);
    EXPECT_EQ(tNamed, tCount);
  }
}

}  // namespace

}  // namespace tableclient
