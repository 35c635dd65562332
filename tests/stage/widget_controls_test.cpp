// Texts, input and the views that hold other widgets.
#include "widget_fixture.h"

namespace tableclient::stage {
namespace {

// Checks texts, fields, sliders, lists, pages and scroll views by what they report and where they
// put their parts, not by their colours. Each test puts its widgets on the fixture's stage of 1000
// by 1000 and moves them by setters, by fingers or by typing. Places given to swipe() count
// upwards, while those given straight to the stage's touch() count from the top.
class ControlsTest : public WidgetTest {};

TEST_F(ControlsTest, ATextKnowsItsWidthAtOnce) {
  auto text = Text::create("大赢家", 40);
  // A Chinese character is as wide as the font is high, so three of them at 40 make 120. The size
  // is asked for without any frame in between.
  EXPECT_NEAR(text->size().width, 120, 3);
  text->setFontSize(20);
  EXPECT_NEAR(text->size().width, 60, 2);
  text->setText("");
  EXPECT_EQ(text->size().width, 0);
}

TEST_F(ControlsTest, ATextWithABoxWrapsAndCuts) {
  struct Case {
    const char* text;
    Size box;
    int lines;
  };
  // A width of 0 never wraps, so only the text's own line breaks count, the empty line included. A
  // height of 0 cuts nothing.
  const Case cases[] = {
      {"one two three", {1000, 0}, 1},
      {"one two three", {80, 0}, 2},
      {"one\ntwo\n\nthree", {0, 0}, 4},
      {"皇家同花顺皇家同花顺", {105, 0}, 2},  // five characters a line
      {"皇家同花，顺", {82, 0}, 2},           // no line begins with a comma: one character goes down with it
      {"ロイヤルストレートフラッシュ", {105, 60}, 2},  // the third line is cut
      {"incomprehensibilities", {100, 0}, 3},          // longer than a line
      {"wide", {1, 0}, 4},                             // never less than a character
      {"a nickname that is too long", {100, 20}, 1},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.text);
    auto text = Text::create(each.text, 20);
    text->setBox(each.box);
    EXPECT_EQ(text->lines(), each.lines);
    if (each.box.width > 0) {
      EXPECT_EQ(text->size().width, each.box.width);
    }
  }
}

TEST_F(ControlsTest, MalformedTextShowsReplacementMarks) {
  EXPECT_EQ(Text::create("a\xFF(\xE7", 20)->size().width, Text::create("a\uFFFD(\uFFFD", 20)->size().width);
  // The six are a, a mark each for FF and C3, the bracket, and a mark each for F0 and 9F: a
  // sequence that breaks off gives one for every byte.
  auto text = put(Text::create("a\xFF\xC3(\xF0\x9F", 40), {500, 500});
  text->setBox({1, 0});  // a line for each
  EXPECT_EQ(text->lines(), 6);
  EXPECT_TRUE(theStage->savePng(folder / "text.png"));
}

TEST_F(ControlsTest, TypingKeepsToTheFieldsRules) {
  auto field = put(TextField::create({400, 60}, "remark"), {500, 500});
  field->setName("field");
  int changes = 0;
  field->onChange([&](TextField&) { ++changes; });
  theStage->type("nobody has the keyboard");
  EXPECT_TRUE(theStage->tap("field"));
  field->setMaxLength(3);
  theStage->type("德州a扑克");
  // The limit counts characters, not bytes, and what fits of a longer input is kept.
  EXPECT_EQ(field->text(), "德州a");
  theStage->type("\b\b");
  EXPECT_EQ(field->text(), "德");
  // One for the text that came in one go and one for each character taken back. What was typed
  // without the keyboard is not among them.
  EXPECT_EQ(changes, 3);
  field->setNumeric(true);
  // The rule for digits holds for what is typed from now on; the character that is already there
  // stays.
  theStage->type("x7");
  EXPECT_EQ(field->text(), "德7");
  theStage->touch(1, Touch::Began, {10, 10});  // beside it
  EXPECT_EQ(Stage::keyboard(), nullptr);
  field->open();
  field->removeFromParent();
  EXPECT_EQ(Stage::keyboard(), nullptr);
}

TEST_F(ControlsTest, RichTextFlowsInOneLineUntilItIsFull) {
  auto rich = RichText::create(200);
  rich->addText("Jackpot ", 20, {255, 0, 0});
  rich->addPicture("red.svg", {40, 20});
  // The height of a single line, measured here so that the two lines below need no number from the
  // font.
  const float line = rich->size().height;
  const std::size_t parts = rich->children().size();
  EXPECT_EQ(parts, 2u);
  EXPECT_GE(rich->children()[1]->position().x, rich->children()[0]->size().width);
  rich->addText("won by somebody", 20, {});
  EXPECT_NEAR(rich->size().height, 2 * line, 1);
  for (const NodePtr& part : rich->children()) EXPECT_LE(part->position().x + part->size().width, 201);
  rich->clear();
  EXPECT_TRUE(rich->children().empty());
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAlongItsOwnLength) {
  auto slider = put(Slider::create(), {500, 300}, {400, 20});
  slider->setAnchor({0, 0.5f});
  // The slider now runs from 300 up to 700, so a finger at 600 is at 300 / 400, or 75 %. At 990 it
  // is past the end and stays at 100.
  slider->setSkew({-90, -90});  // stands upright and fills from below
  swipe({{500, 400}, {500, 600}});
  EXPECT_NEAR(slider->percent(), 75, 0.1f);
  swipe({{500, 400}, {500, 990}});
  EXPECT_EQ(slider->percent(), 100);
  // From the top, 600 is a height of 400 and so 25 %. The second touch is at 900, off the slider:
  // taken for a move of the first finger it would have given 100.
  theStage->touch(1, Touch::Began, {500, 600});
  theStage->touch(1, Touch::Began, {500, 100});  // the end got lost
  EXPECT_NEAR(slider->percent(), 25, 0.1f);
}

TEST_F(ControlsTest, ACheckBoxTellsOnlyOfTaps) {
  auto box = put(CheckBox::create("red.svg", "red.svg"), {500, 500});
  box->setName("box");
  std::vector<bool> told;
  box->onChange([&](CheckBox&, bool selected) { told.push_back(selected); });
  // Set by the program, so the listener is not told; the taps then turn it off and on again.
  box->setSelected(true);
  EXPECT_TRUE(theStage->tap("box"));
  EXPECT_TRUE(theStage->tap("box"));
  EXPECT_EQ(told, (std::vector{false, true}));
}

TEST_F(ControlsTest, AListStacksFromTheTopWhateverTheAnchors) {
  auto list = put(ListView::create({200, 300}), {500, 500});
  list->setMargin(10);
  for (const float height : {50.0f, 100.0f, 200.0f}) list->addItem(Panel::create({200, height}));
  const auto top = [&](int i) {
    const Rect box = list->items()[i]->screenBounds();
    return box.origin.y + box.size.height;
  };
  // 50 + 100 + 200 and two margins of 10. The list's top is at 500 + 150 = 650, and the second
  // item begins 50 + 10 lower.
  EXPECT_EQ(list->innerSize(), (Size{200, 370}));
  EXPECT_EQ(top(0), 650);
  EXPECT_EQ(top(1), 590);
  list->scrollTo(0, 100);
  EXPECT_EQ(list->items()[2]->screenBounds().origin.y, 350);
  list->removeItem(0);
  EXPECT_EQ(list->innerSize().height, 310);
  list->removeAllItems();
  // The inside never gets smaller than the view itself.
  EXPECT_EQ(list->innerSize().height, 300);
}

TEST_F(ControlsTest, APageThatShowsStaysWhenOthersComeAndGo) {
  auto view = put(PageView::create({400, 400}), {500, 500});
  auto page = Node::create();
  view->addPage(page);
  // The new page goes in before the one that shows, so the current index has to move up with it,
  // and down again when it is removed.
  view->insertPage(Node::create(), 0);
  EXPECT_EQ(view->pages()[view->currentPage()], page);
  EXPECT_EQ(page->toScreen({}), (Vec2{300, 300}));
  view->removePage(0);
  EXPECT_EQ(view->pages()[view->currentPage()], page);
  view->removePage(0);
  EXPECT_EQ(view->currentPage(), 0);
}

TEST_F(ControlsTest, AScrollViewSpringsBack) {
  auto view = put(ScrollView::create({200, 200}), {500, 500});
  view->setInnerSize({200, 600});
  view->setBounce(true);
  // 200 - 600: the inside hangs 400 below the view's lower edge, so their tops meet.
  EXPECT_EQ(view->inner().position().y, -400);  // shows its top
  theStage->touch(1, Touch::Began, {500, 450});
  theStage->touch(1, Touch::Moved, {500, 550});
  EXPECT_LT(view->inner().position().y, -400);
  theStage->touch(1, Touch::Ended, {500, 550});
  theStage->step(2);
  EXPECT_EQ(view->inner().position().y, -400);
}

}  // namespace
}  // namespace tableclient::stage
