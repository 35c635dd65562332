#include "comm/screen/countdownsound.h"

#include <utility>

namespace tableclient {

constexpr double LOCAL_COUNT_DOWN_AUDIO_TIME = 7;  // seconds left

void countdownsound::Update(double aiSecondsLeft) {
  if (aiSecondsLeft > LOCAL_COUNT_DOWN_AUDIO_TIME) {
    Stop();  // given: if a pause lifts 7 seconds to 8, the sound ends, and isn't played again in this turn
    stage::loadEffect(miSound);  // reads the file once, so that the sound plays without a delay
  } else if (!std::exchange(miIsDone, true)) {
    miEffect = stage::playEffect(miSound);
  }
}

void countdownsound::OnBought(const TurnTime& aiTurn) {
  const double tUntil = static_cast<double>(aiTurn.miActionTime.value_or(0)) / 1000 +
                        static_cast<double>(aiTurn.miDelayTime.value_or(0));
  if (std::exchange(miBoughtUntil, tUntil) != tUntil) End();
}

void countdownsound::Silence() {
  Stop();
  miIsDone = true;
}

void countdownsound::End() {
  Stop();
  miIsDone = false;
}

void countdownsound::Stop() {
  if (miEffect) stage::stopEffect(*std::exchange(miEffect, std::nullopt));
}

}  // namespace tableclient
