// The layouts of the Caribbean stud table: each is there in every language, with its widgets under their
// names.
#include <SDL_log.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "desktop/checkout.h"
#include "stage/controls.h"
#include "stage/files.h"
#include "stage/layout.h"
#include "stage/sprite.h"
#include "support/gametables.h"

namespace tableclient::stage {
namespace {

// Loads the layouts of the table for one language at a time and compares them with lists of the
// widgets and callbacks that the screens rely on. The lists come first as plain data; the fixture
// finds a layout's text by its key, loads it from the checkout and collects whatever is logged
// meanwhile. One test looks for each listed widget and its kind, the other makes sure that no part
// repeats a name of the scene it hangs in. A widget renamed in a layout has to be renamed in these
// lists too.
const std::filesystem::path source = InCheckout();

struct Expected {
  const char* key;
  const char* widgets;  // a kind, then the names of that kind; and so on
  // Pairs of widget and callback in the order in which the loader reports them, each ended by a
  // space, as in "startbutton.OnStartButton ". The strings are compared whole, so order and last
  // space count. Left empty, the layout must name no callback at all.
  const char* callbacks = "";
};

// Ends with a space because dealer and other append their own words to it.
constexpr const char* seat =
    "Node headnode cardoperatenode operatingtimeeffectnode betinfonode "
    "Sprite headiconimage othervoicesprite freefacesprite magicfacesprite Button headbutton "
    "Image audioimage delayimage maskvoiceimage leaveimage forcebuyinimage dealimage "
    "Text timetext nametext stacktext buyintext othervoicetimetext delaytext victoryscoretext typescoretext "
    "leavetext forcebuyintext settlementtext ";
// A string object, as is other below, because it is joined at start-up. The list of parts keeps a
// pointer into it, so it must be defined before that list and stay unchanged.
const std::string dealer =
    std::string(seat) + "Button vacancybutton sitdownbutton Text vacancytext sitdowntext";
const std::string other =
    std::string(seat) +
    "Node betinfonode_r "
    "Image betstatustextbg betchipimg jackpotimg betstatustextbg_r betchipimg_r jackpotimg_r delayimage_r "
    "Text betinfostatustext betchipnowinfotext betinfostatustext_r betchipnowinfotext_r delaytext_r "
    "victoryscoretext_r typescoretext_r";
constexpr const char* cardRow =
    "Node cardnode opnode opnode1 opnode2 opnode3 opnode4 opnode5 actionnode Text typetiptext";
constexpr const char* statusBar =
    "Node signalnode electricitynode Image signalimage electricityimage chargeimage "
    "Text signalnotext signaltext electricitytext LoadingBar electricityloadingbar";

const Expected tableScene{
    "SCREENDEF_UI_CRB_MAINSCENE",
    "Panel rootpanel winnerpanel "
    "Image backgroundimage betbgimg rebetbgimg jackpotbgimg gamebottomimg "
    "Sprite gamelogosprite jackpotchipeffectnode topjackpotactnode "
    "Node betshowpanel gamedeskdatanode startnode othervoicenode waitingtipnode signaltimenode "
    "gamebottomnode startcardnode endcardnode hezinode posrootnode posnodejackpot topwinjackpotnode "
    "posnodeplayer posnode1 posnode2 posnode3 posnode4 posnode5 posnode6 "
    "betchipnode betactnode rebetchipnode rebetactnode jackpotchipnode jackpotactnode "
    "Text waitingtip jackpottotaltxt jackpotwinnertext"};

// What hangs in the table scene.
const std::vector<Expected> parts = {
    {"SCREENDEF_UI_CRB_MAINSCENE_DESKDATANODE", "Panel datapanel"},
    {"SCREENDEF_UI_CRB_MAINSCENE_OTHERVOICENODE", "Text othernametext Sprite Sprite_2"},
    {"SCREENDEF_UI_CRB_MAINSCENE_STARTNODE", "Button startbutton", "startbutton.OnStartButton "},
    {"SCREENDEF_UI_CRB_SIGNALTIME_NODE", statusBar},
    {"SCREENDEF_UI_CRB_SIGNALTIME_NODE_I4", statusBar},
    {"SCREENDEF_UI_CRB_SIGNALTIME_NODE_IPAD", statusBar},
    {"SCREENDEF_UI_CRB_SIGNALTIME_NODE_IPHONEX", statusBar},
    {"SCREENDEF_UI_CRB_PLAYERROOT_NODE", "Node rootnode"},
    {"SCREENDEF_UI_CRB_PLAYER_VACANCY_NODE", "Button vacancybutton Text vacancytext"},
    {"SCREENDEF_UI_CRB_PLAYER_SITDOWN_NODE", "Button sitdownbutton Text sitdowntext",
     "sitdownbutton.OnSitDownButton "},
    {"SCREENDEF_UI_CRB_PLAYERDEALER_NODE", dealer.c_str(),
     "headbutton.OnHeadIconButton sitdownbutton.OnSitDownButton "},
    {"SCREENDEF_UI_CRB_PLAYERDEALER_OPERATE_NODE", cardRow},
    {"SCREENDEF_UI_CRB_PLAYEROTHER_NODE", other.c_str(), "headbutton.OnHeadIconButton "},
    {"SCREENDEF_UI_CRB_PLAYEROTHER_OPERATE_NODE", cardRow},
    {"SCREENDEF_UI_CRB_PLAYER_OTHERBACKCARD_NODE", "Image cardimage"},
    {"SCREENDEF_UI_CRB_PLAYERSELF_NODE",
     "Node headnode operatenode jackpotwinnode Sprite headiconimage selfwinsprite Button headbutton "
     "Text nametext stacktext jackpotwintext victoryscoretext typescoretext",
     "headbutton.OnHeadIconButton "},
    {"SCREENDEF_UI_CRB_PLAYERSELF_OPERATE_NODE",
     "Node cardnode opnode opnode1 opnode2 opnode3 opnode4 opnode5 buttonnode actionnode operationnode "
     "Button continuebutton Image cardtypeimgbg betinfobg Text needdiamondnumtext cardtypetxt betinfotxt",
     "continuebutton.OnContinueButton "},
    {"SCREENDEF_UI_CRB_PLAYER_SELFBACKCARD_NODE", "Image maskimage frameimage cardimage"},
    {"SCREENDEF_UI_CRB_PLAYERSELF_BUTTON_NODE",
     "Node stagebetnode stagechecknode chipsliderpanelnew Slider sldnew Sprite btnjackpotactnode "
     "Button btndeal btnchip btnrebet btnmin btnmax btnbetfold btnjackpot textchipimgnew btnfold btnraise "
     "Text rebettext btnmintxt btnmaxtxt btnbetfoldtxt btnbetfoldtime btnjackpottext textchipmaxnew "
     "textchipnew btncheckfoldtxt btncheckfoldtime btnraisetxt",
     "btndeal.OnCrbDealButton btnchip.OnCrbShowSlider btnrebet.OnCrbRebetButton btnmin.OnCrbDealMinButton "
     "btnmax.OnCrbDealMaxButton btnbetfold.OnCrbFoldButton btnjackpot.OnCrbJackpotButton "
     "textchipimgnew.OnScrollSlider btnfold.OnCrbFoldButton btnraise.OnCrbRaiseButton "},
};

// Kept apart from the parts because the comparison of names with the scene runs over those alone.
const std::vector<Expected> menuBar = {
    {"SCREENDEF_UI_CRB_MAINMENUNODE",
     "Panel rootpanel Node operationnode reviewnode notenode microphonenode bulletnode"},
    {"SCREENDEF_UI_CRB_OPERATEBUTTONNODE", "Button operationbutton", "operationbutton.OnOperationButton "},
    {"SCREENDEF_UI_CRB_REVIEWBUTTONNODE", "Button reviewbutton", "reviewbutton.OnReviewButton "},
    {"SCREENDEF_UI_CRB_NOTEBUTTONNODE", "Button notebutton", "notebutton.OnNoteButton "},
    {"SCREENDEF_UI_CRB_MICROPHONENODE", "Node micronode Button microphonebutton Image pressedimage",
     "microphonebutton.OnMicrophoneButton "},
    {"SCREENDEF_UI_CRB_BULLETSCREEN_BUTTON_NODE",
     "Button bulletbutton Sprite facesanimationsprite magicanimationsprite", "bulletbutton.OnBulletButton "},
};

template <class T>
bool is(const Node* node) {
  // A missing widget arrives as null, and the cast of null gives null: the check then fails with
  // the widget's name instead of crashing. Derived classes pass as well, so "Node" accepts any
  // node.
  return dynamic_cast<const T*>(node) != nullptr;
}
const std::map<std::string, std::function<bool(const Node*)>> kinds = {
    {"Node", is<Node>},     {"Panel", is<Panel>}, {"Image", is<Image>},   {"Sprite", is<Sprite>},
    {"Button", is<Button>}, {"Text", is<Text>},   {"Slider", is<Slider>}, {"LoadingBar", is<LoadingBar>},
};

class CrbTableLayouts : public testing::TestWithParam<const char*> {
 protected:
  CrbTableLayouts() {
    setSearchPaths({source / "src", source / "res"});
    // The output in use is remembered here, since the destructor has to put it back for the tests
    // that follow.
    SDL_LogGetOutputFunction(&oldLog_, &oldLogData_);
    SDL_LogSetOutputFunction(
        [](void* lines, int, SDL_LogPriority, const char* line) {
          static_cast<std::vector<std::string>*>(lines)->push_back(line);
        },
        &logged);
  }
  // Must happen before logged is gone, because SDL holds a pointer to it. The body of a destructor
  // runs before the members are destroyed, so the order is right.
  ~CrbTableLayouts() override { SDL_LogSetOutputFunction(oldLog_, oldLogData_); }

  Layout load(const Expected& expected, std::string* callbacks = nullptr) {
    // A key that the language lacks makes at() throw, which fails the test. The handler returned
    // for each callback is empty: the names are written down, and no button does anything.
    return loadLayout(table.at(expected.key).get<std::string>(),
                      [&](std::string_view, Widget& widget, std::string_view callback) {
                        if (callbacks) *callbacks += widget.name() + "." + std::string(callback) + " ";
                        return Widget::ClickHandler();
                      });
  }

  void check(const Expected& expected) {
    SCOPED_TRACE(expected.key);
    std::string callbacks;
    const Layout layout = load(expected, &callbacks);
    // Leaves only this call of check, so the layouts after it are still examined.
    ASSERT_TRUE(layout.root);
    EXPECT_EQ(callbacks, expected.callbacks);
    std::istringstream words(expected.widgets);
    std::string kind;
    for (std::string word; words >> word;) {
      // A word from the map sets the kind for the names after it. "Node cardnode opnode Text
      // typetiptext" thus asks for two nodes and one text. Each list has to begin with a kind, or
      // at() throws for the empty one, and no widget named like a kind can be listed.
      if (kinds.contains(word)) {
        kind = word;
        continue;
      }
      EXPECT_TRUE(kinds.at(kind)(layout.find(word))) << kind << ' ' << word;
    }
  }

  const nlohmann::json& table = TableSets().at("crbpoker").languages.at(GetParam()).layouts;
  std::vector<std::string> logged;

 private:
  SDL_LogOutputFunction oldLog_ = nullptr;
  void* oldLogData_ = nullptr;
};

TEST_P(CrbTableLayouts, HoldWhatTheirScreensLookUp) {
  check(tableScene);
  for (const Expected& part : menuBar) check(part);
  for (const Expected& part : parts) check(part);
  EXPECT_EQ(logged, std::vector<std::string>());  // no unknown attribute, no missing picture
}

// The scene finds its widgets by name with the seats hanging in the same tree. Only "dealimage" is in both,
// and nobody looks for the scene's.
TEST_P(CrbTableLayouts, NoPartHidesAWidgetOfTheScene) {
  const Layout scene = load(tableScene);
  ASSERT_TRUE(scene.root);
  // A std::function and not a plain lambda, because it has to call itself for the children.
  const std::function<void(const Node&)> visit = [&](const Node& node) {
    if (!node.name().empty() && node.name() != "dealimage") {
      // The search covers the scene's whole tree. If it found the name, a lookup in the joined
      // tree could end at the wrong one of two widgets.
      EXPECT_FALSE(scene.find(node.name())) << node.name();
    }
    for (const NodePtr& child : node.children()) visit(*child);
  };
  for (const Expected& part : parts) {
    const Layout layout = load(part);
    ASSERT_TRUE(layout.root);
    // Starts below the root, so the name of a part's own root isn't compared.
    for (const NodePtr& child : layout.root->children()) visit(*child);
  }
}

// Each test runs once per language, with the language as the end of its name, such as
// HoldWhatTheirScreensLookUp/eng. GoogleTest accepts only letters, digits and underscores there.
INSTANTIATE_TEST_SUITE_P(Languages, CrbTableLayouts, testing::Values("cn", "eng", "cns", "jp", "pt"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace tableclient::stage
