// Every kind of node, widget and action on one labelled sheet, drawn to stage_sheet.png beside the test
// program: look at it after a change to how things are drawn or moved.
#include "widget_fixture.h"

#include <map>

#include "stage/action.h"
#include "stage/digits.h"
#include "stage/particles.h"
#include "stage/random.h"
#include "stage/skeleton.h"
#include "stage/sprite.h"

namespace tableclient::stage {
namespace {

// Builds one big picture out of labelled cells and then checks a few of its pixels. The fixture
// writes its own small pictures, particles and skeleton, and hands out cells from left to right
// and top to bottom through next(), which add() and act() both use. The test fills the cells, lays
// fingers on some widgets, lets half a second pass in one step, saves the picture and only then
// compares colours. All the places are counted upwards from the bottom, so they are turned over
// wherever a touch or a pixel counts from the top.
constexpr Size cell{200, 180};
constexpr Size sheet{1800, 1440};
// 1800 / 200 gives the nine columns and 1440 / 180 gives eight rows, so there is room for 72
// cells. The test fills 64: 26 by add() and two for each of 19 actions. Beyond 72 a cell would
// land below the sheet, so the height has to grow with them.
constexpr int columns = 9;

// Keeps the count of used cells, and the cards of act() by their labels so that the test can find
// them again for its pixel checks.
class WholeSheet : public WidgetTest {
 protected:
  WholeSheet() {
    // The base class has already started a stage of 1000 by 1000 in its own constructor; the sheet
    // needs its own size before anything is placed.
    start(sheet);
    setFonts("NotoSansCJK-Regular.ttc", {});
    // The pictures are written as .svg, while the test asks for them as .png: only the stem of the
    // name has to agree. The colours here are repeated as numbers in the checks at the end, such
    // as #d22 for {221, 34, 34}, so change both together.
    write("card.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="84">
      <rect x="1" y="1" width="58" height="82" rx="7" fill="#fff" stroke="#222" stroke-width="2"/>
      <path d="M30 18 L46 42 L30 66 L14 42 Z" fill="#d22"/></svg>)");
    write("back.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="84">
      <rect x="1" y="1" width="58" height="82" rx="7" fill="#24c" stroke="#222" stroke-width="2"/></svg>)");
    write("plate.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60">
      <rect x="2" y="2" width="56" height="56" rx="16" fill="#2a6fdb" stroke="#fff" stroke-width="4"/></svg>)");
    write("pressed.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60">
      <rect x="2" y="2" width="56" height="56" rx="16" fill="#db8a2a" stroke="#fff" stroke-width="4"/></svg>)");
    write("bar.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="160" height="16">
      <rect width="160" height="16" rx="8" fill="#777"/></svg>)");
    write("full.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="160" height="16">
      <rect width="160" height="16" rx="8" fill="#3c6"/></svg>)");
    write("ball.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="36" height="36">
      <circle cx="18" cy="18" r="17" fill="#fff" stroke="#222" stroke-width="2"/></svg>)");
    write("mark.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60">
      <path d="M14 32 L26 44 L48 16" fill="none" stroke="#fff" stroke-width="8"/></svg>)");
    // A particle lives for one second and the stage is stepped by half of one, so those born
    // during the step are still there to be drawn.
    write("sparks.plist", R"(<plist version="1.0"><dict>
      <key>maxParticles</key><real>60</real><key>duration</key><real>-1</real><key>particleLifespan</key><real>1</real><key>angle</key><real>90</real>
      <key>angleVariance</key><real>60</real><key>speed</key><real>70</real><key>startParticleSize</key><real>10</real>
      <key>finishParticleSize</key><real>2</real><key>startColorRed</key><real>1</real>
      <key>startColorGreen</key><real>0.8</real><key>startColorAlpha</key><real>1</real>
      <key>finishColorRed</key><real>1</real><key>finishColorAlpha</key><real>0</real></dict></plist>)");
    // The arm hangs 20 to the side of the body and turns from 0 to 90 within a second, so the
    // drawing catches it between its two keys.
    write("puppet.json", R"({"bones": [{"name": "body"}, {"name": "arm", "parent": "body", "pos": [20, 0]}],
      "slots": [{"name": "a", "bone": "body", "picture": "back.png"}, {"name": "b", "bone": "arm", "picture": "card.png"}],
      "animations": {"wave": [{"bone": "arm", "rotation": [[0, 0], [1, 90]]}]}})");
    scene->addChild(Panel::create(sheet));
    // The front child is this panel only because nothing was added to the scene before it. Being
    // first, it also lies beneath all the cells.
    auto& felt = static_cast<Panel&>(*scene->children().front());
    // With its anchor in the lower left corner the panel covers the sheet from the origin without
    // being given a position.
    felt.setAnchor({0, 0});
    felt.setBackground({24, 74, 54});
  }

  // The next cell's middle, with its label below.
  Node& next(const std::string& label) {
    // The first cell's middle is at x 0.5 * 200 = 100 and y 1440 - 0.45 * 180 = 1359. The
    // eleventh, count_ 10, is in column 1 of row 1, at 300 and 1179. Taking 0.45 instead of a half
    // moves the middle up a little and leaves room for the label.
    auto middle = Node::create();
    middle->setPosition({(static_cast<float>(count_ % columns) + 0.5f) * cell.width,
                         sheet.height - (static_cast<float>(count_ / columns) + 0.45f) * cell.height});
    auto words = Text::create(label, 17);
    words->setPosition({0, -78});
    middle->addChild(words);
    scene->addChild(middle);
    ++count_;
    // The scene owns the node, so the reference outlives the local pointer.
    return *middle;
  }

  // Returns the node in its own type, so that a caller can go on setting it up after it has its
  // cell. Without a size the node keeps the one it came with.
  template <class T>
  std::shared_ptr<T> add(const std::string& label, std::shared_ptr<T> node, Size size = {}) {
    if (size != Size{}) node->setSize(size);
    next(label).addChild(node);
    return node;
  }

  // A card that has done half of the action, and one that has done it all; their beginnings show through
  // beneath.
  void act(const std::string& label, const std::function<ActionPtr(float seconds, Node& card)>& action) {
    // The stage is stepped by 0.5 seconds, so the action that takes 1 second is half done and the
    // one that takes 0.5 is complete. That is why the longer time gets the ½.
    for (const float seconds : {1.0f, 0.5f}) {
      Node& middle = next(label + (seconds == 1 ? " ½" : " 1"));
      auto ghost = Sprite::create("card.png");
      ghost->setOpacity(60);
      middle.addChild(ghost);
      auto card = Sprite::create("card.png");
      middle.addChild(card);
      // The action is made for this one card, and it gets the card itself as well, for actions
      // that hang something on it or call back to it.
      card->run(action(seconds, *card));
      // The map shares ownership, so a card that removes itself from the scene can still be asked
      // for. The key must be spelt as in the label: looking up another one would put in a null
      // pointer.
      cards[label + (seconds == 1 ? " ½" : " 1")] = card;
    }
  }

  // Reads the drawn colour at a place given in the node's own coordinates, so it follows wherever
  // the node has been moved, turned or scaled. The packed number holds red above green above blue,
  // eight bits each.
  Color pixel(const Node& node, Vec2 local) const {
    const Vec2 place = node.toScreen(local);
    const int color = at(static_cast<int>(place.x), static_cast<int>(sheet.height - place.y));
    return {static_cast<std::uint8_t>(color >> 16), static_cast<std::uint8_t>(color >> 8 & 255),
            static_cast<std::uint8_t>(color & 255)};
  }

  std::map<std::string, std::shared_ptr<Sprite>> cards;

 private:
  int count_ = 0;
};

TEST_F(WholeSheet, ShowsEverything) {
  // Comes before anything that may ask for chance, so that the sheet looks alike from one run to
  // the next.
  seedRandom(1);
  add("Sprite", Sprite::create("card.png"));
  add("Sprite, skewed", Sprite::create("card.png"))->setSkew({-30, -30});
  auto ring = add("ProgressRing 65 %", ProgressRing::create("plate.png"));
  ring->setPercent(65);
  ring->setScale(1.6f);
  add("Digits", Digits::create("bar.png", {16, 16}, '0'))->setText("3 4");
  add("Particles", Particles::create("sparks.plist"));
  add("Skeleton", Skeleton::create("puppet.json"))->play(0, "wave", false);

  auto panel = add("Panel, clipping", Panel::create({120, 90}));
  panel->setBackground({120, 30, 30}, 200);
  panel->setClipping(true);
  put(Sprite::create("card.png"), {110, 45}, {}, panel.get());
  // The middle 20 by 20 of the 60 by 60 picture stretches and the corners keep their size: at a
  // width of 160 the columns are 20, 120 and 20 wide.
  add("Image, nine patches", Image::create("plate.png"), {160, 100})->setNinePatch(Rect{{20, 20}, {20, 20}});
  auto missing = add("Image, missing", Image::create("nowhere.png"), {120, 80});

  auto button = Button::create("plate.png", "pressed.png");
  button->setNinePatch(Rect{{20, 20}, {20, 20}});
  add("Button", button, {160, 70})->setTitle("下注");
  auto pressed = Button::create("plate.png", "pressed.png");
  pressed->setNinePatch(Rect{{20, 20}, {20, 20}});
  add("Button, pressed", pressed, {160, 70})->setTitle("Raise");
  auto dark = Button::create("plate.png");
  add("Button, no other look", dark, {70, 70})->setTitle("弃牌");
  auto disabled = Button::create("plate.png");
  add("Button, disabled", disabled, {70, 70})->setEnabled(false);

  add("Text", Text::create("Até já 皇家同花顺", 20));
  auto boxed = add("Text in a box", Text::create("ロイヤルストレートフラッシュ、おめでとう", 20), {130, 90});
  boxed->setAlign(Align::Center, Align::Center);
  auto outlined = add("Text, shadow, outline", Text::create("+2000", 44));
  outlined->setColor({255, 212, 75});
  outlined->setOutline({90, 30, 0}, 3);
  outlined->setShadow({0, 0, 0}, {4, -4});
  auto rich = add("RichText", RichText::create(170));
  rich->addText("Jackpot ", 22, {255, 212, 75});
  rich->addPicture("ball.png", {24, 24});
  rich->addText(" 奖池 won by 玩家", 22, {});

  auto field = add("TextField, open", TextField::create({170, 44}, "remark"));
  field->setBackground("bar.png");
  field->setText("备注 note");
  auto empty = add("TextField, empty", TextField::create({170, 44}, "Remark"));
  empty->setBackground("bar.png");
  add("CheckBox", CheckBox::create("plate.png", "mark.png"))->setSelected(true);
  auto slider = Slider::create();
  slider->setPictures("bar.png", "full.png", "ball.png");
  add("Slider 40 %", slider)->setPercent(40);
  auto bar = add("LoadingBar 70 %", LoadingBar::create("full.png"));
  bar->setPercent(70);
  auto scroll = add("ScrollView", ScrollView::create({150, 110}));
  scroll->setInnerSize({150, 300});
  scroll->setBackground({0, 0, 0}, 90);
  // The view shows the upper 110 of its 300 units, from 190 to 300. The first card, at 250, is in
  // there, and the last, at 100, is below it, so the sheet shows whether the view clips.
  for (int i = 0; i < 4; ++i) {
    put(Sprite::create("card.png"), {30.0f + 30 * static_cast<float>(i), 250 - 50 * static_cast<float>(i)},
        {}, &scroll->inner());
  }
  auto list = add("ListView", ListView::create({150, 110}));
  list->setBackground({0, 0, 0}, 90);
  list->setMargin(4);
  for (const char* row : {"Ana  +200", "李雷  -50", "さくら  +7", "João  0"}) {
    list->addItem(Text::create(row, 22));
  }
  auto pages = add("PageView, turning", PageView::create({150, 110}));
  for (const Color color : {Color{150, 60, 60}, Color{60, 60, 150}}) {
    auto page = Panel::create();
    page->setBackground(color);
    pages->addPage(page);
  }
  auto web = add("WebView", WebView::create({160, 110}));
  web->load("rules.html");

  act("moveTo", [](float s, Node&) { return moveTo(s, {60, 30}); });
  act("easeIn, moveTo", [](float s, Node&) { return easeIn(3, moveTo(s, {60, 30})); });
  act("moveBy", [](float s, Node&) { return moveBy(s, {-60, 0}); });
  act("rotateTo", [](float s, Node&) { return rotateTo(s, 90); });
  act("rotateBy", [](float s, Node&) { return rotateBy(s, -90); });
  act("scaleTo", [](float s, Node&) { return scaleTo(s, 0.4f, 1.4f); });
  act("fadeTo", [](float s, Node&) { return fadeTo(s, 0); });
  act("orbit", [](float s, Node&) { return orbit(s, 0, 120); });
  act("progressTo", [](float s, Node& card) {
    auto filling = ProgressRing::create("plate.png");
    card.addChild(filling);
    filling->setPosition({30, 42});
    // The card runs the action, but on() turns it to the ring, which sits at the middle of the 60
    // by 84 card.
    return on(filling, progressTo(s, 100));
  });
  act("animate", [](float s, Node&) {
    // Three pictures for a third of the time each make up the whole. At the half, one and a half
    // pictures have passed and the second one shows.
    return animate({{loadFrame("card.png"), loadFrame("plate.png"), loadFrame("back.png")}, s / 3, 1});
  });
  // What happens in an instant waits for nine tenths of the time: at 0.5 seconds the slow card
  // still waits for its 0.9, while the quick one was through at 0.45. The slack keeps rounding
  // from deciding.
  act("delay, hide", [](float s, Node&) { return sequence(delay(s * 0.9f), hide()); });
  act("hide, delay, show", [](float s, Node&) { return sequence(hide(), delay(s * 0.9f), show()); });
  act("call", [](float s, Node& card) {
    // This runs during the later step, after the lambda around it has returned. The reference
    // holds because the map keeps the card alive.
    return sequence(delay(s * 0.9f), call([&card] { card.setColor({255, 150, 0}); }));
  });
  act("place", [](float s, Node&) { return sequence(delay(s * 0.9f), place({50, 0})); });
  act("removeSelf", [](float s, Node&) { return sequence(delay(s * 0.9f), removeSelf()); });
  act("sequence", [](float s, Node&) { return sequence(moveBy(s / 2, {50, 0}), moveBy(s / 2, {0, 40})); });
  act("together", [](float s, Node&) { return together(moveBy(s, {50, 0}), rotateBy(s, 180)); });
  act("repeat 2", [](float s, Node&) {
    // Four moves of a quarter each fill the time. A round gains 40 - 20 = 20, so the half shows
    // the card at 20 and the whole at 40.
    return repeat(2, sequence(moveBy(s / 4, {40, 0}), moveBy(s / 4, {-20, 0})));
  });
  // This one has no end, so its second card has merely done one round of 60 degrees, and the first
  // one 30.
  act("forever", [](float s, Node&) { return forever(rotateBy(s, 60)); });

  const auto middle = [](const Node& node) {
    return node.toScreen({node.size().width / 2, node.size().height / 2});
  };
  // No finger is ever lifted, so the page stays 60 of its 150 units on its way and the two buttons
  // stay pressed while the sheet is drawn.
  const auto finger = [&](int id, Touch phase, Vec2 at) {
    theStage->touch(id, phase, {at.x, sheet.height - at.y});
  };
  finger(1, Touch::Began, middle(*pages));
  finger(1, Touch::Moved, middle(*pages) - Vec2{60, 0});
  finger(2, Touch::Began, middle(*pressed));
  finger(3, Touch::Began, middle(*dark));
  // Comes after the fingers, since a touch beside an open field takes the keyboard from it.
  field->open();
  theStage->step(0.5f);

  look();
  // SDL may return null here, and then the picture goes to the working directory. The string is
  // ours to free, and a failed EXPECT does not leave the test before that is done.
  char* here = SDL_GetBasePath();
  EXPECT_TRUE(theStage->savePng(std::filesystem::path(here ? here : "") / "stage_sheet.png"));
  SDL_free(here);

  const Color felt{24, 74, 54};
  const Color plate{42, 111, 219};
  const Color orange{219, 138, 42};
  // At 130 the place is beyond the panel's width of 120 but still on the card, so only clipping
  // can let the felt show.
  EXPECT_EQ(pixel(*panel, {130, 45}), felt);  // the card's right half is clipped
  // Seen from the ring's middle this place is up and to the left, 315 degrees clockwise from the
  // top or 87.5 %, which is past the 65. The next one, straight to the right, is at 25 %.
  EXPECT_EQ(pixel(*ring, {15, 45}), felt);    // the last quarter, not yet reached
  EXPECT_EQ(pixel(*ring, {45, 30}), plate);
  EXPECT_EQ(pixel(*button, {12, 35}), plate);  // a stretched edge would be as wide as a corner
  EXPECT_EQ(pixel(*pressed, {12, 35}), orange);
  // With no picture of its own for being pressed, the button has to be drawn darker. The place is
  // near the lower edge, away from the title.
  EXPECT_LT(pixel(*dark, {20, 12}).b, plate.b);
  // A picture that cannot be found must still leave something to be seen on the felt.
  EXPECT_NE(pixel(*missing, {60, 40}), felt);
  EXPECT_EQ(pixel(*cards["moveTo 1"], {30, 42}), (Color{221, 34, 34}));
  // One card is hidden and the other faded to nothing, so both cells show the same ghost on the
  // same felt.
  EXPECT_EQ(pixel(*cards["delay, hide 1"], {30, 42}), pixel(*cards["fadeTo 1"], {30, 42}));
}

}  // namespace
}  // namespace tableclient::stage
