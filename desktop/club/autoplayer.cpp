// Follows the dealer's states, takes their pictures, and paces the touches.
#include "desktop/club/autoplayer.h"

#include <stdexcept>
#include <utility>

#include <fmt/format.h>

#include "stage/stage.h"

namespace tableclient {

namespace {
constexpr std::int64_t BETWEEN_STEPS = 200;  // milliseconds
}

void AutoPlayer::TakePictures(std::filesystem::path aiFolder) {
  miPictures = std::move(aiFolder);
  std::filesystem::create_directories(miPictures);
}

void AutoPlayer::Play() {
  FollowState();
  if (!miClub.GetOptions().miStakesUser && MayBuyIn() && miBuyer.Play(GetSeatWidget())) return;
  const Shot tShot = GetShot(miProgress.miRoomState);
  if (miClub.GetClock() < miStateTime + tShot.miTime) return;
  if (!std::exchange(miIsPictured, true) && !miPictures.empty()) {
    const auto tFile = miPictures / fmt::format("hand-{:03}-{}-{}.png", GetHandNumber(),
                                                miProgress.miRoomState, tShot.miName);
    if (!stage::Stage::current().savePng(tFile)) throw std::runtime_error("cannot write " + tFile.string());
  }
  Decide();
  TakeStep();
}

void AutoPlayer::FollowState() {
  const Dealer::Progress tNow = miClub.GetDealer().GetProgress();
  if (tNow == miProgress) return;
  if (tNow.miHandId != miProgress.miHandId && miProgress.miHandId > 0) {
    miReport = fmt::format("hand {}: {}", GetHandNumber(), Describe(miProgress.miHandId));
    ++miHandsPlayed;
  }
  miProgress = tNow;
  miStateTime = miClub.GetClock();
  miIsPictured = false;
  miSteps.clear();
  OnNewState();
}

void AutoPlayer::Do(std::string aiWhat, std::function<bool()> aiStep) {
  if (miSteps.empty()) miStepTime = miClub.GetClock();
  miSteps.push_back({std::move(aiWhat), std::move(aiStep)});
}

void AutoPlayer::Tap(const std::string& aiWidget) {
  Do("a tap on " + aiWidget, [aiWidget] { return stage::Stage::current().tap(aiWidget); });
}

void AutoPlayer::TakeStep() {
  if (miSteps.empty() || GetRestTime() < 0) return;
  if (miSteps.front().miTry()) {
    miSteps.pop_front();
    miStepTime = miClub.GetClock() + BETWEEN_STEPS;
  } else if (GetRestTime() > PATIENCE) {
    throw std::runtime_error(
        fmt::format("hand {}: the table does not take {}", GetHandNumber(), miSteps.front().miWhat));
  }
}

std::string AutoPlayer::TakeReport() { return std::exchange(miReport, {}); }

}  // namespace tableclient
