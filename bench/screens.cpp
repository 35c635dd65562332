// What a player waits for the first time: the table, and every screen of the gallery. Each is measured in a
// process of its own, which has read no font, layout or picture yet.
#include <map>
#include <optional>

#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/newprocess.h"
#include "gallery/walk/walk.h"

namespace tableclient {

namespace {

using nlohmann::json;

constexpr double FrameMilliseconds = 1000.0 / 60;

// In milliseconds: all of it, and the part that cleared pages.
std::array<double, 2> timeStart(const char* game) {
  const double start = waitingClock();
  bool isOpen = false;
  PracticeTable table(
      DEVICES.at("android"), {.miGame = game}, G_LANGUAGE_ENGLISH,
      [&](std::string_view line) { isOpen |= OpenedScreen(line).value_or("").ends_with("mainscenepag"); });
  table.miStage.lookAhead();
  while (!isOpen) {
    table.Frame();
    table.miStage.draw();
  }
  return {waitingClock() - start, clearingClock};
}

// Draws every frame of a visit. A screen is charged with the frame in which it opens and all of the next half
// second, in which it slides in and fills, unless another one opens first. Of those that open in one frame
// the first is charged, and none that opens with the table.
class Stopwatch {
 public:
  void readLog(std::string_view line) {
    const std::optional<std::string> screen = OpenedScreen(line);
    if (!screen || framesLeft_ == Frames || !lastFrame_) return;
    screen_ = *screen;  // only its first opening counts
    framesLeft_ = times_.try_emplace(screen_, 0).second ? Frames : 0;
  }
  void endFrame() {
    stage::Stage::current().draw();
    const double now = waitingClock();
    if (framesLeft_ > 0) {
      --framesLeft_;
      times_[screen_] += now - *lastFrame_;
    }
    lastFrame_ = now;
  }
  const auto& times() const { return times_; }

 private:
  // In half a second; the table steps each of its frames in two halves, and both are drawn.
  static constexpr int Frames = 2 * 500 / PracticeTable::FRAME_MILLISECONDS;
  std::map<std::string, double> times_;
  std::string screen_;
  int framesLeft_ = 0;
  std::optional<double> lastFrame_;
};

json timeScreens(const gallery::Exhibit& exhibit, int language) {
  TableOptions table = gallery::HardTable(exhibit.miGame);
  if (exhibit.miEntry.miTable) exhibit.miEntry.miTable(table);
  Stopwatch watch;
  Visit visit(DEVICES.at("android"), table, language, std::bind_front(&Stopwatch::readLog, &watch),
              [](Visit&, const std::string&) {});
  visit.miTable.miStage.lookAhead();
  watch.endFrame();
  visit.miTable.miStage.schedule([&](float) { watch.endFrame(); });
  try {
    if (exhibit.miEntry.miWay) exhibit.miEntry.miWay(visit);
    visit.Show();
  } catch (const std::exception& error) {
    fmt::print(stderr, "no way to {} in {}: {}\n", exhibit.miEntry.miScreen, exhibit.miGame, error.what());
  }
  return watch.times();
}

}  // namespace

void measureStart() {
  for (const char* game : Games) {
    Times times, clearing;
    for (int i = 0; i < 5; ++i) {
      const json start = inNewProcess([&] { return timeStart(game); });
      times.push_back(start[0]);
      clearing.push_back(start[1]);
    }
    fmt::print(
        "start, {}: {:.0f} ms to the first drawn table, {:.0f} of them to clear pages for its pictures\n",
        game, median(times), median(clearing));
  }
}

// Of several ways to one screen the slowest counts: the others found some of its pictures loaded.
void measureScreens() {
  std::map<std::string, double> times;
  for (const gallery::Exhibit& exhibit : gallery::Screens::All()) {
    const auto& devices = exhibit.miEntry.miDevices;
    if (!devices.empty() && std::ranges::count(devices, "android") == 0) continue;
    const json opened = inNewProcess([&] { return timeScreens(exhibit, G_LANGUAGE_CHINESE_CN); });
    if (opened.is_null()) throw std::runtime_error("a crash on the way to " + exhibit.miEntry.miScreen);
    for (const auto& screen : opened.items())
      times[screen.key()] = std::max(times[screen.key()], screen.value().get<double>());
  }
  std::vector<std::pair<double, std::string>> slowest;
  for (const auto& [screen, time] : times) slowest.emplace_back(time, screen);
  std::ranges::sort(slowest, std::ranges::greater());
  slowest.resize(3);
  fmt::print("of {} screens, these take longest to open the first time:\n", times.size());
  for (const auto& [time, screen] : slowest)
    fmt::print("  {}: {:.0f} ms, {:.1f} frames\n", screen, time, time / FrameMilliseconds);
}

}  // namespace tableclient
