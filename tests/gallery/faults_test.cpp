// The gallery fails on each kind of fault that it promises to find, and on nothing that is fine.
#include <csignal>

#include <gtest/gtest.h>

#include "gallery/walk/walk.h"
#include "stage/action.h"
#include "stage/audio.h"
#include "stage/controls.h"
#include "stage/files.h"
#include "stage/sprite.h"
#include "support/folder.h"

namespace tableclient {

namespace {

// Plants one change at a time in the stud scene and checks which faults a walk then reports.
// FaultsOf does the walk and keeps the faults that mention the subject, by default the word probe,
// which is the name that AddText gives its nodes. A case passes when its expected words turn up
// among them, or, if it expects none, when nothing is left. The last test checks the path of a
// picture.
const std::string LONG_NAME = "Maximiliano Albuquerque";

// A walk to the stud scene, in which something is done first. Faults that it has anyway are not its business.
std::vector<std::string> FaultsOf(std::function<void(Visit&)> aiWay, const std::string& aiAbout) {
  const auto tReport =
      gallery::Walk({{"stud", {"*mainscenepag", std::move(aiWay)}}}, {.miFilter = {"eng", "android"}});
  std::vector<std::string> tFaults;
  for (const auto& [tFault, tPlaces] : tReport.miFaults) {
    if (tFault.find(aiAbout) != std::string::npos) tFaults.push_back(tFault);
  }
  return tFaults;
}

// With aiWidth 0 fitting stays off. Without a parent the text goes straight into the running
// scene.
stage::Text& AddText(const std::string& aiText, float aiWidth = 0, stage::Node* aiParent = nullptr) {
  const auto tText = stage::Text::create(aiText, 40);
  tText->setName("probe");
  tText->setPosition({200, 100});
  tText->setBox({aiWidth, 0});
  tText->setFit(aiWidth > 0);
  (aiParent ? aiParent : stage::Stage::current().scene())->addChild(tText);
  return *tText;
}

// At 400 by 200, the place that AddText gives, (200, 100), is the middle of the view. A case then
// moves the text to an edge with x or y 0.
template <class View>
View& AddView() {
  const auto tView = View::create({400, 200});
  tView->setPosition({600, 600});
  tView->setClipping(true);
  stage::Stage::current().scene()->addChild(tView);
  return *tView;
}

struct Case {
  const char* miName;
  void (*miWay)(Visit&);
  std::string miFault;  // none: all is well
  std::string miAbout = "probe";
};

// The fourth value replaces probe where the fault names a screen. A null way becomes an empty
// std::function, so that nothing is done before the screen is looked at.
const Case CASES[] = {
    {"Picture", [](Visit&) { stage::Sprite::create("probe.png"); }, "no such picture"},
    {"Sound", [](Visit&) { stage::playEffect("probe.wav"); }, "no such sound"},
    {"Layout", [](Visit&) { stage::loadLayout("uiscrp.probe"); }, "no layout"},
    {"Key", [](Visit& aiVisit) { aiVisit.GetDesk().GetThemeTables().Text("probe"); }, "no such key"},
    {"Unregistered", [](Visit& aiVisit) { aiVisit.Open("probepag"); }, "asked for and not registered"},
    {"NoEntry", nullptr, "crbmainmenupag is registered", "no entry shows it"},
    {"NotOnShow", [](Visit& aiVisit) { aiVisit.GetDesk().GetUiMgr()->RemoveUi("crbmainscenepag"); },
     "crbmainscenepag", "not on show"},
    {"NoWay", [](Visit& aiVisit) { aiVisit.Tap("probe"); }, "no tap reaches"},
    {"Crash", [](Visit&) { std::raise(SIGKILL); }, "crbmainscenepag", "crashes"},
    {"Fine", [](Visit&) { AddText("Buy in", 300); }, ""},
    {"CaptionCut", [](Visit&) { AddText("Confirm the purchase", 150); }, "leaves its box"},
    {"NameShortened", [](Visit&) { AddText("To " + LONG_NAME, 200); }, ""},
    {"AmountLostAfterName", [](Visit&) { AddText(LONG_NAME + " +200", 200); }, "leaves its box"},
    {"AmountSplit",
     [](Visit&) {
       // No width was given to AddText, so fitting is off and the amount has to wrap in the box
       // set here.
       AddText("1,000,000").setBox({120, 200});
     },
     "wrapped within a word"},
    {"AmountShrunk",
     [](Visit&) {
       // The width of 150 has turned fitting on, and it stays on when the box gets its height.
       AddText("1,000,000", 150).setBox({150, 200});
     },
     ""},
    {"OffScreen", [](Visit&) { AddText("Buy in").setX(10); }, "leaves the screen"},
    {"InALane",
     [](Visit&) {
       // The text goes from x 200 to -1800 within a second. Leaving the screen on such a way must
       // not count as a fault.
       AddText("Good luck").run(stage::moveBy(1, {-2000, 0}));
     },
     ""},
    {"Clipped", [](Visit&) { AddText("Buy in", 0, &AddView<stage::Panel>()).setY(0); }, "leaves its panel"},
    {"Scrolled", [](Visit&) { AddText("Buy in", 0, &AddView<stage::ScrollView>().inner()).setY(0); }, ""},
    {"BesideTheScroll", [](Visit&) { AddText("Buy in", 0, &AddView<stage::ScrollView>().inner()).setX(0); },
     "leaves its panel"},
    {"Tiny", [](Visit&) { AddText("Buy in").setScale(0.4f); }, "too small to read"},
    {"Placeholder", [](Visit&) { AddText("Bet %s"); }, "shows a placeholder"},
    {"Sample",
     [](Visit& aiVisit) {
       const Folder tFolder;
       tFolder.Write("sample.xml",
                     R"(<Layout><Text name="probe" pos="300 300" fontsize="40" text="111"/></Layout>)");
       stage::addSearchPath(tFolder.path);
       aiVisit.miTable.miStage.scene()->addChild(stage::loadLayout("sample").root);
     },
     "shows its layout's sample"},
};

TEST(Gallery, FindsEachKindOfFault) {
  for (const Case& tCase : CASES) {
    const auto tFaults = FaultsOf(tCase.miWay, tCase.miAbout);
    // Every string contains the empty one, so for a case without an expected fault this is true as
    // soon as a single fault is left.
    const bool tIsFound = std::ranges::any_of(tFaults, [&](const std::string& aiFault) {
      return aiFault.find(tCase.miFault) != std::string::npos;
    });
    EXPECT_EQ(tIsFound, !tCase.miFault.empty()) << tCase.miName << ": " << testing::PrintToString(tFaults);
  }
}

TEST(Gallery, NamesAPictureByGameScreenStateLanguageAndDevice) {
  const Folder tFolder;
  const auto tShow = [](Visit& aiVisit) { aiVisit.Show("calm"); };
  // The filter word scene fits crbmainscenepag and not crbmainmenupag, so one of the two entries
  // is opened.
  const auto tReport = gallery::Walk({{"stud", {"*mainscenepag", tShow}}, {"stud", {"*mainmenupag"}}},
                                     {.miPictures = tFolder.path, .miFilter = {"scene", "pt", "android"}});
  EXPECT_EQ(tReport.miOpened, 1);
  EXPECT_TRUE(tFolder.Has("stud/crbmainscenepag.calm-pt-android.png"));
}

}  // namespace

}  // namespace tableclient
