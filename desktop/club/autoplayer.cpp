#include "desktop/club/autoplayer.h"

#include <stdexcept>
#include <utility>

#include <fmt/format.h>

#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr std::int64_t REST = 200;  // milliseconds after each step
}

void AutoPlayer::TakePictures(std::filesystem::path aiFolder) {
  miPictures = std::move(aiFolder);
  std::filesystem::create_directories(miPictures);
}

void AutoPlayer::Play() {
  FollowState();
  // With miStakesUser the dealer gives the user a seat and chips. Without, the buyer gets them first.
  const bool tBuysHimself = !miClub.GetOptions().miStakesUser;
  if (tBuysHimself && MayBuyIn() && miBuyer.Play(GetSeatWidget())) return;  // true: the buyer is at work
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
  // The first of new steps needn't wait for the end of a rest, and its PATIENCE begins now.
  if (miSteps.empty()) miNextStepAt = miClub.GetClock();
  miSteps.push_back({std::move(aiWhat), std::move(aiStep)});
}

void AutoPlayer::Tap(const std::string& aiWidget) {
  Do("a tap on " + aiWidget, [aiWidget] { return stage::Stage::current().tap(aiWidget); });
}

void AutoPlayer::TakeStep() {
  if (miSteps.empty() || miClub.GetClock() < miNextStepAt) return;
  if (miSteps.front().miTry()) {
    miSteps.pop_front();
    miNextStepAt = miClub.GetClock() + REST;
  } else if (miClub.GetClock() > miNextStepAt + PATIENCE) {
    throw std::runtime_error(
        fmt::format("hand {}: the table does not take {}", GetHandNumber(), miSteps.front().miWhat));
  }
}

std::string AutoPlayer::TakeReport() { return std::exchange(miReport, {}); }

}  // namespace tableclient
