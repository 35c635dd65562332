// What the screen shows of a scene: order, opacity, clips, and a view that changes.
#include <cstring>
#include <random>
#include <vector>

#include "draw_fixture.h"
#include "stage/canvas.h"
#include "stage/controls.h"
#include "stage/scenepainter.h"
#include "stage/sprite.h"

namespace tableclient {

using namespace stage;

namespace {

// A plain area that counts how often it is drawn.
class Area : public Node {
 public:
  // The tests give corner as the lower left corner, in the parent's units with y growing upwards,
  // while at() counts pixel rows from the top. On a 100 by 100 screen an area at y 20 to 30 thus
  // fills the rows 70 to 79.
  Area(Vec2 corner, Size size, Color color, bool clip = false) : clip_(clip) {
    setPosition(corner);
    setSize(size);
    setColor(color);
  }
  // Mutable because draw() is const. It counts real calls of draw(), so a frame in which the
  // painter reuses old work leaves it as it was.
  mutable int drawn = 0;

 protected:
  void draw(Canvas& canvas) const override {
    ++drawn;
    // 255 is full strength: the node's own opacity is not passed here. The fading test still
    // expects a dimmer pixel, so opacity has to be applied outside this method, and a draw() that
    // multiplied it in as well would fade twice.
    canvas.fill({{}, size()}, color(), 255);
  }
  bool clips() const override { return clip_; }

 private:
  bool clip_;
};

// These are what the areas are painted with; the capitalised Red, Green and Blue are the pixel
// values at() is compared with.
constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255};

std::shared_ptr<Area> area(Vec2 corner, Size size, Color color, bool clip = false) {
  return std::make_shared<Area>(corner, size, color, clip);
}

// The parent covers 20 to 60 both ways. The green child spans x 10 to 40 and y 20 to 30, so at x
// 15 it shows beside the parent and at x 25 the parent hides it. The blue one at z 0 spans 40 to
// 50 and lies on top: pixel row 55 is y 45, inside it, and row 45 is y 55, above it.
TEST_F(DrawTest, ChildrenBelowZeroLieBehindTheirParent) {
  const auto parent = area({20, 20}, {40, 40}, red);
  parent->addChild(area({-10, 0}, {30, 10}, green), -1);  // sticks out on the left
  parent->addChild(area({20, 20}, {10, 10}, blue), 0);
  scene->addChild(parent);
  look();
  EXPECT_EQ(at(15, 75), Green);
  EXPECT_EQ(at(25, 75), Red);
  EXPECT_EQ(at(45, 55), Blue);
  EXPECT_EQ(at(45, 45), Red);
  EXPECT_EQ(at(5, 5), Black);
}

// The child lies outside its parent's 10 by 10 box, so the pixel read holds its paint alone. Pure
// green has no red part, so the shift by 8 leaves just the green value: 255 * 128 / 255 = 128,
// with 2 to spare for rounding.
TEST_F(DrawTest, AFadedNodeFadesItsChildren) {
  const auto parent = area({0, 0}, {10, 10}, red);
  parent->addChild(area({50, 50}, {20, 20}, green));
  parent->setOpacity(128);
  scene->addChild(parent);
  look();
  EXPECT_NEAR(at(60, 40) >> 8, 128, 2);
  parent->setOpacity(0);
  look();
  EXPECT_EQ(at(60, 40), Black);
}

// The outer clip spans 10 to 60 and the inner one, placed relative to it, 40 to 90, so blue may
// show from 40 to 60 only. Blue itself would cover the whole screen, which makes any leak visible.
// The last green area is a sibling drawn afterwards and would vanish if a clip were still in
// force.
TEST_F(DrawTest, ClipsAreNestedAndEnd) {
  const auto outer = area({10, 10}, {50, 50}, red, true);
  const auto inner = area({30, 30}, {50, 50}, green, true);
  inner->addChild(area({-100, -100}, {300, 300}, blue));
  outer->addChild(inner);
  scene->addChild(outer);
  scene->addChild(area({80, 80}, {20, 20}, green));
  look();
  EXPECT_EQ(at(15, 85), Red);
  EXPECT_EQ(at(50, 50), Blue);   // within both
  EXPECT_EQ(at(65, 30), Black);  // within the inner one only
  EXPECT_EQ(at(90, 10), Green);  // after both
}

TEST_F(DrawTest, APictureAsLargeAsTheScreenIsWhole) {
  write("halves.svg",
        "<svg xmlns='http://www.w3.org/2000/svg' width='1200' height='2400'>"
        "<rect width='600' height='2400' fill='#f00'/>"
        "<rect x='600' width='600' height='2400' fill='#00f'/></svg>");
  // A stage of this size makes the scaled picture fit exactly: 1200 * 1.25 = 1500 wide and 2605
  // high. The halves meet at x 750, so columns 740 and 760 lie ten pixels to either side, and
  // every row is read so that a single missing one fails.
  start({1500, 2605});
  const auto sprite = Sprite::create("halves.png");
  sprite->setAnchor({});
  sprite->setScale(1.25f, 2605 / 2400.0f);
  scene->addChild(sprite);
  look();
  for (int y = 0; y < 2605; ++y) {
    for (const int x : {0, 400, 740}) ASSERT_EQ(at(x, y), Red) << x << ' ' << y;
    for (const int x : {760, 1100, 1499}) ASSERT_EQ(at(x, y), Blue) << x << ' ' << y;
  }
  sprite->setScale(1);
  // The turn is clockwise about the lower left corner, which the empty anchor chose. Picture x
  // then runs downwards from y 1900 to 700 and picture y runs right from -450 to 1950, which
  // covers the screen's width. In pixel rows red fills 705 to 1305 and blue 1305 to 1905, hence
  // the rows tried just inside those edges.
  sprite->setRotation(90);  // the left half is up
  sprite->setPosition({-450, 1900});
  look();
  for (int x = 0; x < 1500; ++x) {
    for (const int y : {710, 1000, 1300}) ASSERT_EQ(at(x, y), Red) << x << ' ' << y;
    for (const int y : {1310, 1600, 1900}) ASSERT_EQ(at(x, y), Blue) << x << ' ' << y;
  }
}

TEST_F(DrawTest, AnUnchangedSceneIsNotWalkedAgain) {
  const auto node = area({0, 0}, {10, 10}, red);
  scene->addChild(node);
  theStage->draw();
  // Stepping and drawing five more times must not call draw() on the node again; only the move
  // below brings the count to 2.
  for (int i = 0; i < 5; ++i) {
    theStage->step(1 / 60.0f);
    theStage->draw();
  }
  EXPECT_EQ(node->drawn, 1);
  node->setPosition({20, 0});
  theStage->draw();
  EXPECT_EQ(node->drawn, 2);
  node->removeFromParent();
  look();
  EXPECT_EQ(at(25, 95), Black);
}

// As the marks on pages for waits, which turn forever.
TEST_F(DrawTest, WhatNobodySeesIsPaintedOnceItShows) {
  const auto page = Node::create();
  const auto mark = area({}, {10, 10}, red);
  scene->addChild(page);
  page->addChild(mark);
  // First the parent is hidden, then the node itself: both must silence the mark's moves.
  // NodePtr(mark) gives the two list entries the same type.
  for (const NodePtr& hidden : {page, NodePtr(mark)}) {
    look();
    EXPECT_EQ(at(5, 95), Red);
    hidden->setVisible(false);
    look();
    EXPECT_EQ(at(5, 95), Black);
    for (const float x : {20.0f, 40.0f}) {
      mark->setPosition({x, 0});
      // A move that cannot be seen must not ask for a new frame, or a hidden animation would keep
      // the screen busy.
      EXPECT_FALSE(ScenePainter::hasChanged());
    }
    hidden->setVisible(true);
    look();
    // The mark was last put at x 40 while hidden, so it must appear there and not where it was
    // last painted.
    EXPECT_EQ(at(45, 95), Red);
    // Back to the start, as the next round expects red at x 5 again.
    mark->setPosition({});
  }
  page->setVisible(false);
  look();
  mark->setPosition({60, 0});
  // The mark still has a parent here: addChild() moves it without a removeFromParent() first.
  scene->addChild(mark);  // out of the hidden page
  look();
  EXPECT_EQ(at(65, 95), Red);
  page->addChild(mark);  // and back
  look();
  EXPECT_EQ(at(65, 95), Black);
}

// What did not change is copied from the last frame. Whatever happens to a tree, the screen must show the
// same as one drawn from nothing.
TEST_F(DrawTest, ChangesShowAsInADrawingFromNothing) {
  paint("coin.svg", 12, 12, "#ffff00");
  std::mt19937 random(7);
  // Gives 0 to below - 1, and below must not be 0. A fixed seed and a plain remainder repeat the
  // same changes on every run and library, which the standard distributions do not promise.
  const auto number = [&](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };
  std::vector<NodePtr> nodes{scene};
  std::vector<NodePtr> removed;
  const auto add = [&](const NodePtr& node) {
    // The parent is drawn from the scene and all nodes added so far, so trees grow to varying
    // depth, with z from -1 to 1.
    nodes[static_cast<std::size_t>(number(static_cast<int>(nodes.size())))]->addChild(node, number(3) - 1);
  };
  for (int i = 0; i < 40; ++i) {
    const Vec2 at{static_cast<float>(number(60)), static_cast<float>(number(60))};
    const Color color{static_cast<std::uint8_t>(number(256)), static_cast<std::uint8_t>(number(256)), 99};
    NodePtr node;
    // Makes 14 sprites and 26 areas. The areas at 5, 10, 20, 25 and 35 clip their children.
    if (i % 3 == 0) {
      node = Sprite::create("coin.png");
      node->setPosition(at);
    } else {
      node = area(at, {40, 30}, color, i % 5 == 0);
    }
    add(node);
    nodes.push_back(node);
  }
  for (int round = 0; round < 300; ++round) {
    // One to three changes a round, as the count runs down to 0 inclusive.
    for (int change = number(3); change >= 0; --change) {
      // Index 0 is the scene itself and is never picked, so it stays visible and in place for the
      // comparison below.
      const NodePtr node = nodes[static_cast<std::size_t>(1 + number(40))];
      switch (number(8)) {
        case 0: node->setPosition({static_cast<float>(number(60)), static_cast<float>(number(60))}); break;
        case 1: node->setOpacity(static_cast<std::uint8_t>(number(3) * 127)); break;
        case 2: node->setVisible(!node->visible()); break;
        case 3: node->setZOrder(number(5) - 2); break;
        case 4: node->setRotation(static_cast<float>(number(4) * 30)); break;
        case 5: node->setColor({static_cast<std::uint8_t>(number(256)), 0, 200}); break;
        case 6: node->setSize({static_cast<float>(number(50)), 20}); break;
        case 7:
          // A node taken out keeps its own children. When a node without a parent is picked, the
          // one removed last comes back, which may be another. It goes straight under the scene,
          // so no node can end up beneath itself.
          if (node->parent()) {
            node->removeFromParent();
            removed.push_back(node);
          } else if (!removed.empty()) {
            scene->addChild(removed.back());
            removed.pop_back();
          }
          break;
      }
    }
    if (number(4) == 0) continue;  // several changes before somebody looks
    look();
    // Keeps the picture put together from earlier frames. Its pixels must survive the next look(),
    // or the comparison would be of a picture with itself.
    const auto shown = picture;
    // Hiding and showing the scene leaves the tree as it was but counts as a change to everything
    // in it, so the next look() paints it all anew.
    scene->setVisible(false);
    scene->setVisible(true);
    look();
    ASSERT_EQ(std::memcmp(shown->pixels, picture->pixels, static_cast<std::size_t>(shown->pitch * shown->h)),
              0)
        << round;
  }
}

TEST_F(DrawTest, TheDesignSizeFollowsTheFrameOnOneSide) {
  struct Case {
    Size frame, design;
    Fit fit;
    Size visible;
  };
  // The side named by Fit keeps its design length and the other follows the frame. For 1536 by
  // 2048 by height that is 1536 * 2208 / 2048 = 1656 wide; for 1440 by 2960 by width it is 2960 *
  // 1242 / 1440 = 2553 high.
  const Case cases[] = {
      {{1080, 1920}, {1242, 2208}, Fit::Height, {1242, 2208}},
      {{1536, 2048}, {1242, 2208}, Fit::Height, {1656, 2208}},
      {{1440, 2960}, {1242, 2208}, Fit::Width, {1242, 2553}},
      {{1920, 1080}, {2208, 1242}, Fit::Height, {2208, 1242}},
  };
  for (const Case& one : cases) {
    theStage->setFrameSize(one.frame);
    theStage->setDesignSize(one.design, one.fit);
    EXPECT_NEAR(theStage->visibleSize().width, one.visible.width, 0.5f);
    EXPECT_NEAR(theStage->visibleSize().height, one.visible.height, 0.5f);
  }
}

TEST_F(DrawTest, TheFrameTurnsWhileAPictureIsShown) {
  paint("coin.svg", 20, 20, "#00ff00");
  theStage->setDesignSize({100, 100}, Fit::Height);
  const auto coin = Sprite::create("coin.png");
  coin->setPosition({10, 10});
  scene->addChild(coin);
  look();
  EXPECT_EQ(at(10, 90), Green);
  // Now 400 pixels show 200 units, so the coin's 20 units become 40 pixels. Pixel 39 is the last
  // inside and 41 is outside, which fails if the picture keeps its old scale or place.
  theStage->setFrameSize({400, 200});
  theStage->setDesignSize({200, 100}, Fit::Width);
  look();
  ASSERT_EQ(picture->w, 400);
  EXPECT_EQ(at(39, 161), Green);
  EXPECT_EQ(at(41, 161), Black);
}

TEST_F(DrawTest, StagesFollowOneAnother) {
  paint("coin.svg", 20, 20, "#00ff00");
  // Loaded once, before the loop replaces the stage three times, so a frame must stay usable under
  // stages that came after it.
  const Frame coin = loadFrame("coin.png");
  for (int i = 0; i < 3; ++i) {
    start({50, 50});
    const auto sprite = Sprite::create();
    sprite->setFrame(coin);
    scene->addChild(sprite);
    look();
    EXPECT_EQ(at(5, 45), Green);
  }
}

TEST_F(DrawTest, ACheckBoxLooksPressedWhileAFingerIsOnIt) {
  paint("box.svg", 40, 40, "#ff0000");
  paint("pressed.svg", 40, 40, "#0000ff");
  const auto box = stage::CheckBox::create();
  box->setPictures("box.svg", "", "", "pressed.svg");
  box->setPosition({50, 50});
  scene->addChild(box);
  // The box spans 30 to 70. A finger put down at 50 presses it; at 95 it has left, and the box
  // looks normal again although the finger is still down.
  const auto after = [&](stage::Touch phase, stage::Vec2 pixel) {
    theStage->touch(1, phase, pixel);
    look();
    return at(50, 50);
  };
  EXPECT_EQ(after(stage::Touch::Began, {50, 50}), Blue);
  EXPECT_EQ(after(stage::Touch::Moved, {95, 50}), Red);
  EXPECT_EQ(after(stage::Touch::Ended, {95, 50}), Red);
}

}  // namespace

}  // namespace tableclient
