// Layout files: what they build, how one changes another, and what damaged ones do.
#include <algorithm>

#include "widget_fixture.h"

#include "stage/sprite.h"

namespace tableclient::stage {
namespace {

class LayoutTest : public WidgetTest {
 protected:
  // Looks for a part of any logged line, so text from an earlier load counts too until logged is
  // cleared.
  bool complained(std::string_view about) const {
    return std::ranges::any_of(logged,
                               [&](const std::string& line) { return line.find(about) != line.npos; });
  }
};

// The panel is first 400 by 100, which puts the corner at 100% and 25% of it, (400, 25). After the
// resize the panel is 1000 by 400 and the corner follows to (1000, 100), so shares are kept as
// shares through several levels, and the plain 10 stays 10. A scale takes no percentage and is
// logged.
TEST_F(LayoutTest, PercentagesFollowTheirParent) {
  write("shares.xml", R"(<Layout size="400 200">
  <Panel name="panel" pos="50% 10" size="100% 50%"><Node name="corner" pos="100% 25%"/></Panel>
  <Node name="bad" scale="50%"/>
</Layout>)");
  const Layout layout = loadLayout("shares");
  EXPECT_TRUE(complained("bad scale"));
  EXPECT_EQ(layout.get("corner").position(), (Vec2{400, 25}));
  layout.root->setSize({1000, 800});
  EXPECT_EQ(layout.get("panel").position(), (Vec2{500, 10}));
  EXPECT_EQ(layout.get("panel").size(), (Size{1000, 400}));
  EXPECT_EQ(layout.get("corner").position(), (Vec2{1000, 100}));
}

TEST_F(LayoutTest, NeitherFindNorATouchLooksBelowScenery) {
  write("heap.xml", R"(<Layout>
  <Button name="floor" pos="50 50" size="100 100"/>
  <Node name="heap"><Button name="coin" pos="50 50" size="100 100"/></Node>
</Layout>)");
  const Layout layout = loadLayout("heap");
  Stage::current().runScene(layout.root);
  // The coin lies over the floor and takes the touch. Once its parent is scenery, neither find()
  // nor a touch goes below it and the floor is reached.
  EXPECT_FALSE(Stage::current().tap("floor"));
  layout.get("heap").setScenery(true);
  EXPECT_FALSE(layout.find("coin"));
  EXPECT_TRUE(Stage::current().tap("floor"));
}

TEST_F(LayoutTest, BuildsEveryElement) {
  // The stray spaces in pos and scale are deliberate: the test expects them to be read without a
  // complaint.
  write("all/kinds.xml", R"(<Layout size="1242 2208">
  <Node name="node" pos=" 10  20" scale="2 " rotation="90" tag="7" z="-1"/>
  <Sprite name="sprite" src="red.png"/>
  <Ring name="ring" src="red.png" percent="30" reverse="true"/>
  <Panel name="panel" size="200 100" clip="true" back="1 2 3 4">
    <Button name="button" pos="100 50" normal="red.png" title="下注" titlesize="30" callback="OnBet" opacity="100"/>
    <Image name="image" src="red.png" nine="10 10 80 30" size="300 200" touch="true" callback="OnImage"/>
  </Panel>
  <Text name="text" text="a &amp; b" fontsize="40" align="right" valign="bottom" size="230 60" color="255 212 75"/>
  <RichText name="rich" size="300 0"><Run text="won" fontsize="30" color="1 2 3"/><Picture src="red.png"/><Break/></RichText>
  <TextField name="field" size="700 75" maxlength="80" placeholder="..." fontsize="44"/>
  <CheckBox name="check" box="red.png" mark="red.png" selected="true" callback="OnCheck"/>
  <Slider name="slider" size="450 20" percent="40" callback="OnSlide"/>
  <LoadingBar name="bar" src="red.png" percent="93" from="right"/>
  <ScrollView name="scroll" size="100 100" inner="100 500" direction="vertical"><Node name="deep"/></ScrollView>
  <ListView name="list" size="100 100" margin="5"><Panel size="100 70"/><Panel size="100 70"/></ListView>
  <PageView name="pages" size="100 100" swipe="false"><Node/><Node/></PageView>
  <WebView name="web" size="100 100"/>
</Layout>)");
  std::string asked;
  // A dot in the name stands for a directory, so this reads all/kinds.xml. The function is asked
  // once for each callback, in the order of the file, and what it returns becomes the click
  // handler; for OnImage that is an empty one.
  const Layout layout =
      loadLayout("all.kinds", [&](std::string_view file, Widget& widget, std::string_view callback) {
        asked += std::string(file) + ":" + widget.name() + ":" + std::string(callback) + " ";
        return callback == "OnImage" ? Widget::ClickHandler()
                                     : [&](Widget& self) { asked += "<" + self.name() + ">"; };
      });
  ASSERT_TRUE(layout.root);
  // Nothing logged means that every element and attribute above was understood.
  EXPECT_EQ(logged, std::vector<std::string>());
  EXPECT_EQ(
      asked,
      "all.kinds:button:OnBet all.kinds:image:OnImage all.kinds:check:OnCheck all.kinds:slider:OnSlide ");
  EXPECT_EQ(layout.root->size(), (Size{1242, 2208}));
  EXPECT_EQ(layout.root->children().front()->name(), "node");
  EXPECT_EQ(layout.get("node").tag(), 7);
  EXPECT_EQ(layout.get<Sprite>("sprite").size(), (Size{100, 50}));
  EXPECT_EQ(layout.get<ProgressRing>("ring").percent(), 30);
  EXPECT_TRUE(layout.get<Panel>("panel").clipping());
  EXPECT_EQ(layout.get<Button>("button").title().text(), "下注");
  // The button names no size and takes that of its picture, 100 by 50 like the sprite's.
  EXPECT_EQ(layout.get<Button>("button").size(), (Size{100, 50}));
  EXPECT_EQ(layout.get<Image>("image").size(), (Size{300, 200}));
  EXPECT_EQ(layout.get<Text>("text").text(), "a & b");
  EXPECT_EQ(layout.get<Text>("text").size(), (Size{230, 60}));
  // The run and the picture become children; the break does not.
  EXPECT_EQ(layout.get<RichText>("rich").children().size(), 2u);
  EXPECT_EQ(layout.get<TextField>("field").maxLength(), 80);
  EXPECT_TRUE(layout.get<CheckBox>("check").selected());
  EXPECT_EQ(layout.get<LoadingBar>("bar").percent(), 93);
  EXPECT_EQ(layout.get<ScrollView>("scroll").innerSize(), (Size{100, 500}));
  // Children in the file go into the inner area that scrolls, not directly under the view.
  EXPECT_EQ(layout.get("deep").parent(), &layout.get<ScrollView>("scroll").inner());
  // Two panels of 70 and a margin of 5 between them make 145.
  EXPECT_EQ(layout.get<ListView>("list").innerSize(), (Size{100, 145}));
  EXPECT_EQ(layout.get<PageView>("pages").pages().size(), 2u);
  // get() throws both for an unknown name and for a node of another type, whereas find() gives
  // something that tests as false.
  EXPECT_THROW(layout.get("nothing"), std::runtime_error);
  EXPECT_THROW(layout.get<Text>("button"), std::runtime_error);

  asked.clear();
  scene->addChild(layout.root);
  // Moves the box and raises it above its siblings, so that none of them takes the tap.
  layout.get("check").setPosition({500, 900});
  layout.get("check").setZOrder(9);
  EXPECT_TRUE(theStage->tap("check"));
  EXPECT_EQ(asked, "<check>");
}

TEST_F(LayoutTest, AVariantNamesOnlyWhatDiffers) {
  write("a/base.xml", R"(<Layout size="10 10">
  <Panel name="left" size="10 10"><Text name="word" text="ante" fontsize="30" pos="1 1"/></Panel>
  <Panel name="right" size="10 10"/>
</Layout>)");
  // The middle file changes the text and the root's size; the variant then changes the place and
  // parent. The font size of 30 comes from the base through both.
  write("a/middle.xml", R"(<Layout extends="a.base" size="20 20"><Set name="word" text="底注"/></Layout>)");
  write("a/variant.xml", R"(<Layout extends="a.middle">
  <Set name="word" pos="5 6" parent="right"/>
  <Set name="left" parent="Node"/>
  <Set name="right" parent="word"/>
  <Set name="gone" pos="1 1"/>
  <Set name="left" text="no text in a panel"/>
  <Set name="right" rename="east"/>
  <Node name="added" parent="left"><Text name="inside" text="new"/></Node>
</Layout>)");
  const Layout layout = loadLayout("a.variant");
  ASSERT_TRUE(layout.root);
  auto& word = layout.get<Text>("word");
  EXPECT_EQ(word.text(), "底注");
  EXPECT_EQ(word.fontSize(), 30);
  EXPECT_EQ(word.position(), (Vec2{5, 6}));
  EXPECT_EQ(word.parent()->name(), "east");
  // Giving left the root as its parent moves it to the end of the children, behind right.
  EXPECT_EQ(layout.root->children().back()->name(), "left");
  EXPECT_EQ(layout.root->size(), (Size{20, 20}));
  EXPECT_EQ(layout.get("inside").parent()->parent()->name(), "left");
  // A variant must not write into what it extends: the middle and the base are loaded again below
  // and show none of its changes.
  EXPECT_FALSE(loadLayout("a.middle").find("added"));
  EXPECT_TRUE(complained("a/variant.xml:4: "));
  EXPECT_TRUE(complained("a/variant.xml:5: "));
  EXPECT_TRUE(complained("a/variant.xml:6: "));
  EXPECT_EQ(loadLayout("a.base").get<Text>("word").text(), "ante");
}

TEST_F(LayoutTest, ATextThatFitsShrinksFirstAndIsShortenedLast) {
  write("a.xml", R"(<Layout><Text name="word" fontsize="40" size="200 0" fit="true"/></Layout>)");
  const Layout layout = loadLayout("a");
  auto& word = layout.get<Text>("word");
  // A character is about as wide as the font size. Six need 240 at 40 and fit 200 at about 33; ten
  // would still need 280 at 28, where shrinking stops, so the text is cut. The last case uses the
  // same node and must return to 40.
  for (const auto& [text, size, cut] :
       {std::tuple{"一二三四五六", 32, false}, {"一二三四五六七八九十", 28, true}, {"一二三", 40, false}}) {
    word.setText(text);
    EXPECT_NEAR(word.shownFontSize(), size, 1) << text;
    EXPECT_EQ(word.cut(), cut) << text;
    EXPECT_EQ(word.lines(), 1) << text;
  }
}

TEST_F(LayoutTest, ATextThatFitsShrinksRatherThanBreakAWordAlsoAtAnAccent) {
  write("a.xml", R"(<Layout><Text name="word" fontsize="40" size="200 200" fit="true"/></Layout>)");
  const Layout layout = loadLayout("a");
  auto& word = layout.get<Text>("word");
  // The height of 200 has room for several lines, yet one line in smaller type is wanted. The
  // accented letters take two bytes each, so a break found by bytes would show in the second word.
  for (const char* text : {"aeiouaeioua", "áéíóúáéíóúá"}) {
    word.setText(text);
    EXPECT_EQ(word.lines(), 1) << text;
    EXPECT_LT(word.shownFontSize(), 40) << text;
  }
}

TEST_F(LayoutTest, DamagedFilesAreLoggedAndNeverTrusted) {
  // Each wrong value is dropped by itself and the element is still built. The size given twice
  // ends as the second one, 90 by 60.
  write("bad/values.xml", R"(<Layout size="100 100">
  <Image name="a" pos="1 x" size="-5 10" opacity="300" visible="maybe"/>
  <Image name="b" pos="nan 1" scale="1 2 3" colour="1 2 3" z="1e30"/>
  <Wheel name="c"/>
  <Text name="d" text="still here" fontsize="1000000" clip="true"/>
  <Run text="no rich text"/>
  <ScrollView name="e" size="90 900" size="90 60"/>
</Layout>)");
  const Layout layout = loadLayout("bad.values");
  ASSERT_TRUE(layout.root);
  // The two images, the text and the scroll view; the unknown wheel and the run outside a rich
  // text build nothing.
  EXPECT_EQ(layout.root->children().size(), 4u);
  EXPECT_EQ(layout.get<ScrollView>("e").innerSize(), (Size{90, 60}));
  // 300 is out of range and is neither clamped nor wrapped: the opacity stays at its full 255.
  EXPECT_EQ(layout.get<Image>("a").opacity(), 255);
  EXPECT_EQ(layout.get<Text>("d").text(), "still here");
  for (const char* place : {":2: bad pos", ":2: bad size", ":2: bad opacity", ":2: bad visible",
                            ":3: bad pos", ":3: bad scale", ":3: unknown attribute colour", ":3: bad z",
                            ":4: <Wheel>", ":5: bad fontsize", ":5: unknown attribute clip", ":6: <Run>"}) {
    EXPECT_TRUE(complained(std::string("bad/values.xml") + place)) << place;
  }

  std::string deep;
  // Nesting this deep would exhaust the stack of a reader that calls itself without a limit; a
  // root must come back all the same.
  for (int i = 0; i < 20000; ++i) deep += "<Node>";
  for (int i = 0; i < 20000; ++i) deep += "</Node>";
  write("bad/deep.xml", "<Layout>" + deep + "</Layout>");
  EXPECT_TRUE(loadLayout("bad.deep").root);

  write("bad/cut.xml", "<Layout><Panel name=");
  write("bad/other.xml", "<Table/>");
  write("bad/empty.xml", "");
  // Two files that extend each other, and below one that extends itself, must end in a failure
  // rather than an endless load.
  write("bad/one.xml", "<Layout extends='bad.two'/>");
  write("bad/two.xml", "<Layout extends='bad.one'/>");
  write("bad/self.xml", "<Layout extends='bad.self'/>");
  write("bad/orphan.xml", "<Layout extends='bad.nothing'/>");
  for (const char* name : {"cut", "other", "empty", "one", "self", "orphan", "missing", "..", ""}) {
    // Cleared for each name, so that the message must come from this load and not from an earlier
    // one.
    logged.clear();
    EXPECT_FALSE(loadLayout("bad." + std::string(name)).root) << name;
    EXPECT_FALSE(logged.empty()) << name;
  }
}

TEST_F(LayoutTest, FilesAreReadOnceUntilTheCacheIsEmptied) {
  write("a.xml", "<Layout size='1 1'/>");
  EXPECT_EQ(loadLayout("a").root->size().width, 1);
  write("a.xml", "<Layout size='2 2'/>");
  // The file on disk already says 2, but the first reading is kept until purgeLayouts(). Whoever
  // replaces layout files at run time has to call it.
  EXPECT_EQ(loadLayout("a").root->size().width, 1);
  purgeLayouts();
  EXPECT_EQ(loadLayout("a").root->size().width, 2);
}

}  // namespace
}  // namespace tableclient::stage
