// What stutters: the longest frame of hands that are played from the first drawn table on, against a sixtieth
// of a second. The client's step and its drawing count, the dealer's work and the player's thinking don't.
#include <chrono>
#include <stdexcept>
#include <thread>

#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/newprocess.h"
#include "stage/ahead.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

constexpr int Hands = 20;
constexpr int Runs = 3;  // each has the same frames, so the least of a frame's times is its own
constexpr double Budget = 1000.0 / 60;  // milliseconds for a frame

// However busy the machine is: until the next frame the workers get as much as one core has time for.
void letWorkersRun() {
  const double start = processClock();
  while (stage::Ahead::isBusy() && processClock() < start + Budget)
    std::this_thread::sleep_for(std::chrono::microseconds(100));
}

Times timeFrames(const char* game) {
  bool isOpen = false, hasFailed = false;
  PracticeTable table(DEVICES.at("android"), {.miGame = game, .miHasJokers = true, .miFirstFantasy = 14},
                      G_LANGUAGE_ENGLISH, [&](std::string_view line) {
                        isOpen |= OpenedScreen(line).value_or("").ends_with("mainscenepag");
                        hasFailed |= line.starts_with("SCRP ERROR");
                      });
  table.miStage.lookAhead();  // as a stage with a window does by itself
  const auto player = table.miHost.MakePlayer();
  Times times;
  for (int hands = 0; hands < Hands;) {
    const bool wasOpen = isOpen;
    table.miClock += PracticeTable::FRAME_MILLISECONDS;
    table.miHost.Proceed(table.miClock);
    const double start = waitingClock() - clearingClock;
    table.miStage.step(PracticeTable::FRAME_MILLISECONDS / 1000.0f);
    table.miStage.draw();
    if (wasOpen) times.push_back(waitingClock() - clearingClock - start);
    if (hasFailed) throw std::runtime_error("the client has logged an error");
    player->Play();
    if (!player->TakeReport().empty()) ++hands;
    letWorkersRun();
  }
  return times;
}

}  // namespace

double measureHitch() {
  double worst = 0;
  for (const char* game : Games) {
    Times least;
    for (int i = 0; i < Runs; ++i) {
      const Times times = inNewProcess([&] { return timeFrames(game); });
      if (i == 0) least = times;
      if (times.size() != least.size()) throw std::runtime_error("the hands went another way");
      std::ranges::transform(times, least, least.begin(), [](double a, double b) { return std::min(a, b); });
    }
    const double longest = std::ranges::max(least);
    fmt::print("hitch, {}: {:.1f} ms for the longest of {} frames, {:.2f}\n", game, longest, least.size(),
               longest / Budget);
    worst = std::max(worst, longest / Budget);
  }
  return worst;
}

}  // namespace tableclient
