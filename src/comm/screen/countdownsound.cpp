// That the player has bought time shows in the seconds left: there are suddenly more.
#include "comm/screen/countdownsound.h"

#include <utility>

namespace tableclient {

constexpr double LOCAL_COUNT_DOWN_AUDIO_TIME = 7;  // seconds left
constexpr double Local_LeastBought = 3;  // more seconds left at once; a pause may add one, by rounding

void countdownsound::Update(double aiSecondsLeft) {
  const double tGained = aiSecondsLeft - std::exchange(miSecondsLeft, aiSecondsLeft);
  if (tGained >= Local_LeastBought) End();
  if (aiSecondsLeft > LOCAL_COUNT_DOWN_AUDIO_TIME) {
    Stop();  // given: if a pause lifts 7 seconds to 8, the sound ends, and isn't played again in this turn
    stage::loadEffect(miSound);  // reads the file once, so that the sound plays without a delay
  } else if (!std::exchange(miIsDone, true)) {
    miEffect = stage::playEffect(miSound);
  }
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
