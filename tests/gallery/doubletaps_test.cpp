// Every widget of every screen is tapped twice. What only the first tap has brought doesn't hear the second.
// Each double tap happens in a process of its own, so that the table stays as it is.
#include <algorithm>
#include <array>
#include <iterator>
#include <stdexcept>

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "desktop/dialogs.h"
#include "gallery/walk/walk.h"
#include "stage/touches.h"

namespace tableclient {
namespace {

constexpr int PAUSES[] = {60, 160, 260, 340};  // milliseconds between the taps
constexpr int HELD = 20;                       // for each of them
constexpr int FINGER = 0;

// By a finger that comes after a long look. It can't take what another one holds.
Widgets GetFreeAt(stage::Vec2 aiPlace) {
  Widgets tFree = GetWidgets(*stage::Stage::current().scene());
  std::erase_if(tFree, [&](const auto& aiWidget) {
    return !aiWidget->hit(aiPlace) || !stage::Touches::instance().reaches(*aiWidget, aiPlace);
  });
  return tFree;
}

Widgets ComeDown(stage::Vec2 aiPlace) {
  Widgets tHeld = GetFreeAt(aiPlace);
  stage::Touches::instance().touch(FINGER, stage::Touch::Began, aiPlace);
  const Widgets tFree = GetFreeAt(aiPlace);
  std::erase_if(tHeld, [&](const auto& aiWidget) { return std::ranges::count(tFree, aiWidget) > 0; });
  return tHeld;
}

std::string Describe(const stage::Node& aiWidget) {
  std::string tPath = aiWidget.name();
  for (const stage::Node* tNode = aiWidget.parent(); tNode; tNode = tNode->parent()) {
    if (!tNode->name().empty()) tPath = tNode->name() + "/" + tPath;
  }
  return tPath;
}

std::string TapTwice(PracticeTable& aiTable, stage::Vec2 aiPlace, int aiPause) {
  const Wait tWait = WaitAt(aiTable);
  const Widgets tFirst = ComeDown(aiPlace);
  tWait(HELD);
  stage::Touches::instance().touch(FINGER, stage::Touch::Ended, aiPlace);
  tWait(aiPause);
  for (const auto& tWidget : ComeDown(aiPlace)) {
    if (!tFirst.empty() && std::ranges::count(tFirst, tWidget) == 0)
      return fmt::format("a double tap on {} is heard by {}", Describe(*tFirst[0]), Describe(*tWidget));
  }
  return {};
}

std::string InAnotherProcess(const std::function<std::string()>& aiWork) {
  int tPipe[2];
  if (pipe(tPipe) != 0) throw std::runtime_error("no pipe");
  const pid_t tChild = fork();
  if (tChild == 0) {
    std::string tResult;
    try {
      tResult = aiWork();
    } catch (const std::exception& tError) {
      tResult = tError.what();
    }
    _exit(write(tPipe[1], tResult.data(), tResult.size()) < 0);
  }
  close(tPipe[1]);
  std::string tText;
  std::array<char, 4096> tPart;
  for (ssize_t tRead; (tRead = read(tPipe[0], tPart.data(), tPart.size())) > 0;)
    tText.append(tPart.data(), static_cast<std::size_t>(tRead));
  close(tPipe[0]);
  int tStatus = 0;
  waitpid(tChild, &tStatus, 0);
  return tStatus == 0 ? tText : "a double tap ends the client";
}

std::vector<std::string> TapAllTwice(Visit& aiVisit, stage::Node& aiScreen) {
  std::vector<std::string> tFaults;
  std::size_t tCount = 0;
  for (const auto& tWidget : GetWidgets(aiScreen)) {
    const auto tPlace = FindUncoveredPlace(*tWidget);
    if (!tPlace) continue;
    const int tPause = PAUSES[tCount++ % std::size(PAUSES)];
    std::string tFault = InAnotherProcess([&] { return TapTwice(aiVisit.miTable, *tPlace, tPause); });
    if (!tFault.empty()) tFaults.push_back(std::move(tFault));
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
