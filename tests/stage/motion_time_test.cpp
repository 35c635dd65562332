// Time is time, however many frames it takes.
#include <algorithm>
#include <chrono>
#include <cmath>

#include "stage/pace.h"
#include "widget_fixture.h"

namespace {
int refreshRate = 0;
}

// In place of SDL's own, whose driver without a display knows no rate.
extern "C" int SDL_GetCurrentDisplayMode(int, SDL_DisplayMode* mode) {
  *mode = {};
  mode->refresh_rate = refreshRate;
  return 0;
}

namespace tableclient::stage {
namespace {

using namespace std::chrono_literals;

class TimeTest : public WidgetTest {
 protected:
  struct Frames {
    double aSecond;
    double jitter;  // the part of a frame by which every other one is longer, and the next shorter
  };
  struct Device {
    double touches;    // a second; 0: one a frame
    bool tellsWhen;    // or the touches bear the time at which the frame takes them
    double ahead = 0;  // seconds from the finger's coming down to the first frame
  };

  // How far a list goes by a finger that moves 400 units in an eighth of a second.
  float flick(Frames frames, Device device) {
    constexpr double length = 0.125;
    const auto list = put(ScrollView::create({200, 200}), {500, 500});
    list->setInnerSize({200, 9000});
    const float from = list->inner().position().y;
    Touch phase = Touch::Began;
    double next = 0;  // when the device feels the finger again
    double now = device.ahead;
    for (int i = 0; now < 4; ++i) {
      while (next <= now && phase != Touch::Ended) {
        const double felt = std::min(device.touches > 0 ? next : now, length);
        // It gathers speed, as a flick does.
        const float way = 400 * static_cast<float>(std::pow(felt / length, 1.3));
        const auto tell = [&](Touch what) {
          theStage->touch(1, what, pixel({500, 450 + way}), device.tellsWhen ? felt : now);
        };
        tell(std::exchange(phase, Touch::Moved));
        if (felt == length) tell(phase = Touch::Ended);
        next = device.touches > 0 ? next + 1 / device.touches : now + 0.001;  // one a frame: not in this one
      }
      const double frame = (1 + (i % 2 ? frames.jitter : -frames.jitter)) / frames.aSecond;
      theStage->step(static_cast<float>(frame));
      now += frame;
    }
    const float way = list->inner().position().y - from;
    list->removeFromParent();
    return way;
  }
};

TEST_F(TimeTest, AFlickMovesAListEquallyFarAtEveryFrameRate) {
  const float usual = flick({60, 0}, {120, true});
  EXPECT_GT(usual, 800);
  for (const Frames frames : {Frames{30, 0}, {30, 0.3}, {60, 0}, {60, 0.3}, {60, 0.9}, {90, 0}, {120, 0}}) {
    for (const Device device : {Device{60, true}, {240, true}, {0, true}, {120, false}}) {
      for (const double ahead : {0.0, 0.003, 0.006}) {
        SCOPED_TRACE(testing::Message()
                     << frames.aSecond << " frames, jitter " << frames.jitter << "; " << device.touches
                     << " touches, " << device.tellsWhen << ", " << ahead);
        EXPECT_NEAR(flick(frames, {device.touches, device.tellsWhen, ahead}), usual, usual / 10);
      }
    }
  }
}

TEST_F(TimeTest, OnlyTheEndOfADragThrowsAList) {
  const auto throwAfter = [&](double slowSeconds) {
    const auto list = put(ScrollView::create({200, 200}), {500, 500});
    list->setInnerSize({200, 9000});
    double now = 0;
    Vec2 finger{500, 550};
    theStage->touch(1, Touch::Began, finger, now);
    const auto drag = [&](double seconds, float speed) {
      for (const double end = now + seconds; now < end; now += 0.01) {
        finger.y -= speed / 100;
        theStage->touch(1, Touch::Moved, finger, now + 0.01);
      }
    };
    drag(slowSeconds, 100);
    drag(0.12, 2000);
    theStage->touch(1, Touch::Ended, finger, now);
    const float from = list->inner().position().y;
    theStage->step(4);
    return list->inner().position().y - from;
  };
  const float flick = throwAfter(0);
  EXPECT_GT(flick, 400);
  EXPECT_NEAR(throwAfter(1), flick, flick / 100);
}

TEST_F(TimeTest, AFingerThatStandsBeforeItLiftsThrowsNothing) {
  const auto list = put(ScrollView::create({200, 200}), {500, 500});
  list->setInnerSize({200, 9000});
  theStage->touch(1, Touch::Began, {500, 500}, 0);
  theStage->touch(1, Touch::Moved, {500, 400}, 0.05);
  const float there = list->inner().position().y;
  theStage->touch(1, Touch::Ended, {500, 400}, 0.2);
  theStage->step(1);
  EXPECT_EQ(list->inner().position().y, there);
}

TEST_F(TimeTest, AFrameIsOneStepUntilItIsNearerToTwo) {
  int steps = 0;
  theStage->schedule([&](float) { ++steps; });
  const std::pair<float, int> cases[] = {{1 / 144.0f, 1}, {1 / 60.0f, 1}, {0.017f, 1},
                                         {0.022f, 1},     {1 / 30.0f, 2}, {1, 60}};
  for (const auto& [seconds, expected] : cases) {
    SCOPED_TRACE(seconds);
    steps = 0;
    theStage->step(seconds);
    EXPECT_EQ(steps, expected);
  }
}

TEST_F(TimeTest, HoursAreTakenInLongerFramesThanSeconds) {
  int frames = 0;
  float time = 0;
  theStage->schedule([&](float seconds) {
    ++frames;
    time += seconds;
  });
  theStage->step(0.5f);
  EXPECT_EQ(frames, 30);
  EXPECT_NEAR(time, 0.5f, 1e-4f);
  time = 0;
  theStage->step(3 * 3600);  // the app was asleep, and the player waits
  EXPECT_LT(frames, 4000);
  EXPECT_EQ(time, 3 * 3600);
}

TEST_F(TimeTest, ATaskMayEndItselfAndBeginAnother) {
  int firsts = 0, seconds = 0;
  Stage::Task first = 0, second = 0;
  first = theStage->schedule([&](float) {
    ++firsts;
    theStage->unschedule(first);
    second = theStage->schedule([&](float) { ++seconds; });
  });
  theStage->step(0.5f);
  EXPECT_EQ(firsts, 1);
  EXPECT_EQ(seconds, 29);
  theStage->unschedule(second);
  theStage->step(0.5f);
  EXPECT_EQ(seconds, 29);
}

TEST_F(TimeTest, AWindowKeepsTheDisplaysPaceWhileSomethingMoves) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  start({100, 100}, true);
  unsetenv("SDL_VIDEODRIVER");
  SDL_RenderSetVSync(SDL_GetRenderer(theStage->window()), 0);  // SDL 3 would wait for a display of 60 Hz
  refreshRate = 200;  // 5 ms a frame while something moves, and some 16 at rest
  const auto shortestFrame = [&](float speed, int frames) {
    auto shortest = Pace::Time::duration::max();
    auto last = Pace::Time::max();
    for (int i = 0; i < frames && shortest > 10ms; ++i) {
      theStage->pollWindow();
      const auto now = std::chrono::steady_clock::now();
      if (i > 1) shortest = std::min(shortest, now - last);
      last = now;
      scene->setX(scene->position().x + speed);
      theStage->draw();
    }
    return shortest;
  };
  EXPECT_LT(shortestFrame(1, 1000), 10ms);
  int tries = 10;  // a busy machine holds a frame up, and the next one follows the sooner
  while (tries > 0 && shortestFrame(0, 10) <= 15ms) --tries;
  EXPECT_GT(tries, 0);
}

TEST(Pace, BeginsAtOnceHoweverLongTheDeviceHasRun) {
  for (const int days : {0, 1, 30, 60, 90, 400})
    EXPECT_EQ(Pace().millisecondsLeft(Pace::Time(24h * days + 1s), 60), 0) << days;
}

TEST(Pace, HasAFrameForEveryRefresh) {
  struct Display {
    double refreshes;
    int named;
    bool waits;  // the driver, for the next refresh
  };
  for (const int named : {60, 90, 120, 144}) {
    for (const Display display :
         {Display{named * 1.0, named, true}, {named * 0.999, named - 1, true}, {named * 1.0, named, false}}) {
      SCOPED_TRACE(testing::Message()
                   << display.refreshes << " named " << display.named << (display.waits ? ", waits" : ""));
      const std::chrono::duration<double> refresh(1 / display.refreshes);
      Pace pace;
      Pace::Time now{};
      int frames = 0;
      for (; now < Pace::Time(10s); ++frames) {
        now += std::chrono::milliseconds(pace.millisecondsLeft(now, display.named));
        pace.begin(now, display.named);
        now += 1ms;  // it is drawn
        const double shown = std::ceil((now.time_since_epoch()) / refresh);
        if (display.waits) now = Pace::Time(std::chrono::ceil<Pace::Time::duration>(shown * refresh));
      }
      // Where no driver waits, a frame a second is too many: each begins a hair early.
      EXPECT_NEAR(frames, display.refreshes * 10, display.waits ? 1 : 11);
    }
  }
}

}  // namespace
}  // namespace tableclient::stage
