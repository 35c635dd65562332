// Every widget of every screen is tapped twice. What only the first tap has brought doesn't hear the second.
// Each double tap happens in a process of its own, so that the table stays as it is.
#include <algorithm>
#include <iterator>
#include <stdexcept>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "desktop/dialogs.h"
#include "gallery/walk/walk.h"
#include "stage/touches.h"
#include "support/fork.h"

namespace tableclient {
namespace {

constexpr int PAUSES[] = {60, 160, 260, 340};  // milliseconds between the taps
constexpr int HELD = 20;                       // for each of them

// The widgets that a finger would take if it came down there now, after a long look. Those that another
// finger holds are not among them.
Widgets GetFreeAt(stage::Vec2 aiPlace) {
  Widgets tFree = GetWidgets(*stage::Stage::current().scene());
  std::erase_if(tFree, [&](const auto& aiWidget) {
    return !aiWidget->hit(aiPlace) || !stage::Touches::instance().reaches(*aiWidget, aiPlace);
  });
  return tFree;
}

// Puts the hasty finger down, and gives the widgets that it took: free before, and held now.
Widgets ComeDown(stage::Vec2 aiPlace) {
  Widgets tHeld = GetFreeAt(aiPlace);
  stage::Touches::instance().touch(HastyFinger, stage::Touch::Began, aiPlace);
  const Widgets tFree = GetFreeAt(aiPlace);
  std::erase_if(tHeld, [&](const auto& aiWidget) { return std::ranges::count(tFree, aiWidget) > 0; });
  return tHeld;
}

std::string TapTwice(PracticeTable& aiTable, stage::Vec2 aiPlace, int aiPause) {
  const Wait tWait = WaitAt(aiTable);
  const Widgets tFirst = ComeDown(aiPlace);
  tWait(HELD);
  stage::Touches::instance().touch(HastyFinger, stage::Touch::Ended, aiPlace);
  tWait(aiPause);
  // The second tap may be heard by what heard the first, or by anything if nothing did.
  for (const auto& tWidget : ComeDown(aiPlace)) {
    if (!tFirst.empty() && std::ranges::count(tFirst, tWidget) == 0)
      return fmt::format("a double tap on {} is heard by {}", gallery::GetPath(*tFirst[0]),
                         gallery::GetPath(*tWidget));
  }
  return {};
}

std::vector<std::string> TapAllTwice(Visit& aiVisit, stage::Node& aiScreen) {
  std::vector<std::string> tFaults;
  std::size_t tCount = 0;
  for (const auto& tWidget : GetWidgets(aiScreen)) {
    const auto tPlace = FindUncoveredPlace(*tWidget);
    if (!tPlace) continue;
    const int tPause = PAUSES[tCount++ % std::size(PAUSES)];
    try {
      std::string tFault = Fork([&] { return TapTwice(aiVisit.miTable, *tPlace, tPause); }).Join();
      if (!tFault.empty()) tFaults.push_back(std::move(tFault));
    } catch (const std::exception& tError) {
      tFaults.push_back(fmt::format("after a double tap: {}", tError.what()));
    }
  }
  return tFaults;
}

TEST(EveryScreen, IsTappedTwiceWithoutHarm) {
  SDL_setenv("SDL_AUDIODRIVER", "none", 1);  // a fork takes no thread along, and so no mixer
  const auto tReport =
      gallery::Walk(gallery::Screens::All(), {.miFilter = {"eng", "android"}, .miLook = TapAllTwice});
  EXPECT_GT(tReport.miOpened, 0);
  for (const auto& [tFault, tPlaces] : tReport.miFaults) {
    if (tFault.find("no sound") == tFault.npos)
      ADD_FAILURE() << tFault << "\n  in " << (tPlaces.empty() ? "" : tPlaces[0]);
  }
}

}  // namespace

}  // namespace tableclient
