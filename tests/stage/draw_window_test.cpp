// A window's events, on SDL's driver without a display; and a machine that can open none.
#include <cstdlib>

#include <SDL.h>

#include "draw_fixture.h"
#include "stage/pixels.h"
#include "stage/scenepainter.h"
#include "stage/textfield.h"

namespace tableclient {

using namespace stage;

namespace {

class WindowTest : public DrawTest {
 protected:
  // SDL reads the variable when its video part starts, so it must be set before start(), whose
  // second argument asks for a window.
  void open(const char* driver) {
    setenv("SDL_VIDEODRIVER", driver, 1);
    start({400, 800}, true);
  }
  // The variable belongs to the whole process and would otherwise reach the tests that follow.
  ~WindowTest() override { unsetenv("SDL_VIDEODRIVER"); }

  // Only queues the event; the stage sees it at the next pollWindow().
  void mouse(Uint32 type, float x, float y, bool isForAnother = false) {  // in fractions of the window
    int width, height;
    SDL_GetWindowSize(theStage->window(), &width, &height);
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    // The bool adds 0 or 1, and 1 makes it the id of a window other than the stage's.
    event.button.windowID = SDL_GetWindowID(theStage->window()) + isForAnother;
    event.button.x = static_cast<int>(x * static_cast<float>(width));
    event.button.y = static_cast<int>(y * static_cast<float>(height));
    SDL_PushEvent(&event);
  }
};

TEST_F(WindowTest, AClickReachesTheWidgetUnderIt) {
  open("dummy");
  theStage->setDesignSize({1000, 2000}, Fit::Height);
  const auto panel = Panel::create({100, 100});
  panel->setPosition({250, 1500});
  panel->setTouchable(true);
  panel->setBackground(Color{255, 0, 0});
  int clicks = 0;
  panel->onClick([&](Widget&) { ++clicks; });
  scene->addChild(panel);
  look();
  EXPECT_EQ(at(picture->w / 4, picture->h / 4), Red);
  // The panel is at 250 of 1000 across and 1500 of 2000 up, a quarter from the left and from the
  // top. The press at 0.25 hits it and the one at 0.75 misses, so one click is counted.
  for (const float y : {0.25f, 0.75f}) {
    mouse(SDL_MOUSEBUTTONDOWN, 0.25f, y);
    mouse(SDL_MOUSEBUTTONUP, 0.25f, y);
  }
  EXPECT_TRUE(theStage->pollWindow());
  EXPECT_EQ(clicks, 1);
  for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) mouse(type, 0.25f, 0.25f, true);
  EXPECT_TRUE(theStage->pollWindow());
  EXPECT_EQ(clicks, 1) << "that window is the app's own";
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
  EXPECT_FALSE(theStage->pollWindow());
}

// The panel is where it is drawn, whatever frame the window was asked for.
TEST_F(WindowTest, AClickFollowsTheWindowsSize) {
  open("dummy");
  const auto panel = Panel::create({100, 100});
  panel->setTouchable(true);
  panel->setBackground(Color{255, 0, 0});
  int clicks = 0;
  panel->onClick([&](Widget&) { ++clicks; });
  scene->addChild(panel);
  int changes = 0;
  // Keeps the panel 100 units from the right and from the top. At 500 by 300 the stage shows 1000
  // by 600 units, so the panel is at (900, 500), which is pixel (450, 50): nine tenths of the
  // width across and a tenth of the width down.
  theStage->onResize([&] {
    ++changes;
    theStage->setDesignSize({1000, 1000}, Fit::Width);
    panel->setPosition({900, theStage->visibleSize().height - 100});
  });
  // Lets any resize left from opening the window be reported first, so that the count starts at 0.
  theStage->step(0);
  changes = 0;
  for (const auto& [width, height] : {std::pair{500, 300}, {300, 500}}) {
    // Two sizes within one frame must lead to one call of the handler.
    SDL_SetWindowSize(theStage->window(), width + 10, height);
    SDL_SetWindowSize(theStage->window(), width, height);
    theStage->pollWindow();
    theStage->step(0);
    look();
    EXPECT_EQ(picture->w, width);
    EXPECT_EQ(at(picture->w * 9 / 10, picture->w / 10), Red);
    // The mouse takes fractions of the height, so a tenth of the width is converted: 0.1 * 500 /
    // 300 of 300 pixels is 50.
    mouse(SDL_MOUSEBUTTONDOWN, 0.9f, 0.1f * static_cast<float>(width) / static_cast<float>(height));
    mouse(SDL_MOUSEBUTTONUP, 0.9f, 0.1f * static_cast<float>(width) / static_cast<float>(height));
    theStage->pollWindow();
  }
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(changes, 2);  // once a frame
  // Without a new size neither the poll nor the step may call the handler again.
  theStage->pollWindow();
  theStage->step(0);
  EXPECT_EQ(changes, 2);
}

TEST_F(WindowTest, APressEndsWithTheWindowsFocus) {
  open("dummy");
  const auto button = Button::create();
  button->setSize({400, 800});
  button->setPosition({200, 400});
  int clicks = 0;
  button->onClick([&](Widget&) { ++clicks; });
  scene->addChild(button);
  mouse(SDL_MOUSEBUTTONDOWN, 0.5f, 0.5f);
  SDL_Event away{};
  away.type = SDL_WINDOWEVENT;
  away.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  // Queued between press and release, so one poll handles all three in order and the release finds
  // no press to complete.
  SDL_PushEvent(&away);
  mouse(SDL_MOUSEBUTTONUP, 0.5f, 0.5f);
  EXPECT_TRUE(theStage->pollWindow());
  EXPECT_EQ(clicks, 0);
}

TEST_F(WindowTest, LostPicturesAreDrawnAnewThoughNothingMoves) {
  open("dummy");
  theStage->pollWindow();
  theStage->draw();
  EXPECT_FALSE(ScenePainter::hasChanged());
  SDL_Event lost{};
  // SDL sends this when the device was reset and its textures are lost. The scene itself is
  // unchanged, so without this mark the painter would go on showing what no longer exists.
  lost.type = SDL_RENDER_DEVICE_RESET;
  SDL_PushEvent(&lost);
  theStage->pollWindow();
  EXPECT_TRUE(ScenePainter::hasChanged());
}

TEST_F(WindowTest, AFieldTappedAgainGetsBackAKeyboardThatWasPutAway) {
  open("dummy");
  const auto field = TextField::create({400, 800});
  field->setPosition({200, 400});
  scene->addChild(field);
  for (int time = 0; time < 2; ++time) {
    // In the second round the field has been tapped before, so starting the keyboard only when a
    // field gains focus would not be enough.
    SDL_StopTextInput();  // as a phone's back key does
    mouse(SDL_MOUSEBUTTONDOWN, 0.5f, 0.5f);
    mouse(SDL_MOUSEBUTTONUP, 0.5f, 0.5f);
    EXPECT_TRUE(theStage->pollWindow());
    EXPECT_TRUE(SDL_IsTextInputActive());
  }
}

TEST_F(WindowTest, TheTablesWindowMayCloseBesideAnotherOfTheApp) {
  open("dummy");
  const std::unique_ptr<SDL_Window, Destroyer<SDL_DestroyWindow>> other(
      SDL_CreateWindow("", 0, 0, 10, 10, 0));
  ASSERT_TRUE(other);
  // The other window comes first: closing it must leave pollWindow() true, while closing the
  // stage's own ends the app.
  for (const bool isOurs : {false, true}) {
    SDL_Event closed{};
    closed.type = SDL_WINDOWEVENT;
    closed.window.event = SDL_WINDOWEVENT_CLOSE;
    closed.window.windowID = SDL_GetWindowID(isOurs ? theStage->window() : other.get());
    SDL_PushEvent(&closed);
    EXPECT_EQ(theStage->pollWindow(), !isOurs);
  }
}

TEST_F(WindowTest, WithoutADisplayTheStageGoesOn) {
  // SDL has no driver of this name, so no window can open. The stage must still draw a picture of
  // the size asked for.
  open("none");
  EXPECT_TRUE(theStage->pollWindow());
  look();
  EXPECT_EQ(picture->w, 400);
}

}  // namespace

}  // namespace tableclient
