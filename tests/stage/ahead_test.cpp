// Drawings that are made before a frame shows them: on other threads, once, and never more than there is room
// for.
#include "stage/ahead.h"

#include <atomic>
#include <thread>

#include "desktop/checkout.h"
#include "draw_fixture.h"
#include "stage/sprite.h"

namespace tableclient {

using namespace stage;

namespace {

// Adds workers to the stage of DrawTest, and counts on which side each drawing is made.
class AheadTest : public DrawTest {
 protected:
  AheadTest() { theStage->lookAhead(); }
  // The stage has to end here and not in the destructor of DrawTest, because the counters below
  // are gone by the time that one runs.
  ~AheadTest() override {
    scene.reset();
    theStage.reset();  // the workers count here until then
  }

  // A white square that counts how often it is made, and where.
  Frame drawing(int side) {
    const auto source = [this, side](float) {
      ++(std::this_thread::get_id() == here ? madeHere : madeAhead);
      // Makes the work long enough to be caught unfinished: 5000 drawings take the workers at
      // least five seconds between them.
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      SurfacePtr surface(SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_ARGB8888));
      SDL_FillRect(surface.get(), nullptr, 0xffffffff);
      return surface;
    };
    const Size size{static_cast<float>(side), static_cast<float>(side)};
    const auto texture = std::make_shared<Texture>(size, source, std::make_shared<std::string>("<svg/>"));
    // From here on a worker may make the drawing, before any sprite shows it.
    Ahead::ask(*texture);
    return {texture, {{}, size}, size, {}};
  }
  // Also returns when drawings are left that there is no room for, as in
  // NoMoreIsMadeThanThereIsRoomFor.
  void waitForWorkers() {
    while (Ahead::isBusy()) std::this_thread::yield();
  }
  // The sprite stays at the origin with its middle there, so a drawing of 20 covers ten pixels
  // each way and the tests look at (1, 98), near the lower left corner.
  void show(const Frame& frame) {
    const auto sprite = Sprite::create();
    sprite->setFrame(frame);
    scene->addChild(sprite);
    look();
  }

  const std::thread::id here = std::this_thread::get_id();
  // Atomic, as the workers count while the test reads.
  std::atomic<int> madeHere = 0, madeAhead = 0;
};

TEST_F(AheadTest, AFrameShowsWhatWorkersHaveMade) {
  for (const int side : {20, 600}) {
    const Frame frame = drawing(side);
    waitForWorkers();
    theStage->draw();  // a large one goes to the graphics side at once
    show(frame);
    EXPECT_EQ(at(1, 98), White) << side;
  }
  EXPECT_EQ(madeHere, 0);
  EXPECT_EQ(madeAhead, 2);
}

TEST_F(AheadTest, NothingShowsWhoHasMadeADrawing) {
  setSearchPaths({InCheckout("/res/game/game_layer/ingame_poker/fourcolor")});
  std::vector<std::string> pictures;
  for (const bool isAhead : {false, true}) {
    start({540, 600});
    purgeTextures();  // now that nobody shows them any more
    if (isAhead) theStage->lookAhead();
    for (int card = 0; card < 54; ++card) {
      const auto sprite = Sprite::create("poker_" + std::to_string(card) + ".png");
      ASSERT_FALSE(sprite->frame().missing);
      // Nine cards a row in six rows: card 10 is in the second column and the second row, at (90,
      // 150).
      sprite->setPosition({static_cast<float>(30 + card % 9 * 60), static_cast<float>(50 + card / 9 * 100)});
      scene->addChild(sprite);
    }
    waitForWorkers();
    look();
    // The bytes are copied, since the next look() replaces the picture.
    const auto* pixels = static_cast<const char*>(picture->pixels);
    pictures.emplace_back(pixels, pixels + picture->pitch * picture->h);
  }
  EXPECT_TRUE(pictures[0] == pictures[1]);
}

TEST_F(AheadTest, AFrameThatIsLongAnywayBringsNothingAhead) {
  const Frame shown = drawing(600), next = drawing(600);
  waitForWorkers();
  const auto sprite = Sprite::create();
  sprite->setFrame(shown);
  scene->addChild(sprite);
  // This frame has to bring the shown drawing to the graphics side, so the other one waits. The
  // next frame has nothing new to show and takes it along.
  theStage->draw();
  EXPECT_FALSE(Atlas::holds(*next.texture));
  theStage->draw();
  EXPECT_TRUE(Atlas::holds(*next.texture));
}

TEST_F(AheadTest, WhatIsNotReadyForItsFrameIsMadeOnce) {
  std::vector<Frame> frames;
  // The frames below start at once, so some drawings may be done, some begun and some untouched
  // when their turn comes. Whoever makes one, the sum must stay 40.
  for (int i = 0; i < 40; ++i) frames.push_back(drawing(20));
  for (const Frame& frame : frames) {
    scene->removeAllChildren();
    show(frame);
    EXPECT_EQ(at(1, 98), White);
  }
  EXPECT_EQ(madeHere + madeAhead, 40);
}

TEST_F(AheadTest, WhatWasMadeForAnotherScaleIsMadeAnew) {
  const Frame frame = drawing(20);
  waitForWorkers();
  // The height of 100 pixels now holds 50 units instead of 100. The drawing was made for one pixel
  // a unit and two are needed, so the frame makes it again by itself.
  theStage->setDesignSize({50, 50}, Fit::Height);
  show(frame);
  EXPECT_EQ(madeHere, 1);
}

TEST_F(AheadTest, NoMoreIsMadeThanThereIsRoomFor) {
  std::vector<Frame> frames;
  for (int i = 0; i < 40; ++i) frames.push_back(drawing(1000));
  waitForWorkers();
  EXPECT_EQ(madeAhead, 12);  // of a million pixels each: MostHeld in ahead.cpp
  frames.clear();            // what nothing shows any more makes room
  theStage->draw();
  frames.push_back(drawing(1000));
  waitForWorkers();
  EXPECT_EQ(madeAhead, 13);
}

TEST_F(AheadTest, TheStageEndsAmidTheWork) {
  std::vector<Frame> frames;
  for (int i = 0; i < 5000; ++i) frames.push_back(drawing(20));
  // Ends the stage that has the workers and begins one without them. What they had not made by
  // then is left to the frame that shows it.
  start({100, 100});
  // Read after the old stage has ended, so no worker can raise it any more.
  const int made = madeAhead;
  EXPECT_LT(made, 5000);
  show(frames.back());
  EXPECT_EQ(at(1, 98), White);
  EXPECT_EQ(madeAhead, made);
}

}  // namespace

}  // namespace tableclient
