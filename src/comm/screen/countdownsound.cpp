// It keeps no time: whoever owns it tells in every frame how much is left.
#include "comm/screen/countdownsound.h"

#include <utility>

namespace tableclient {

namespace {
constexpr double LOCAL_COUNT_DOWN_AUDIO_TIME = 7;  // seconds left
constexpr double Local_LeastBought = 3;            // seconds; a pause rounds by less
}  // namespace

// A countdown goes up when time was bought, however the server counts that.
void countdownsound::Update(double aiSecondsLeft) {
  if (aiSecondsLeft - std::exchange(miSecondsLeft, aiSecondsLeft) >= Local_LeastBought) End();
  if (aiSecondsLeft > LOCAL_COUNT_DOWN_AUDIO_TIME) {
    Stop();
    stage::loadEffect(miSound);
  } else if (!std::exchange(miIsGiven, true)) {
    miEffect = stage::playEffect(miSound);
  }
}

void countdownsound::Silence() {
  Stop();
  miIsGiven = true;
}

void countdownsound::End() {
  Stop();
  miIsGiven = false;
}

void countdownsound::Stop() {
  if (miEffect) stage::stopEffect(*std::exchange(miEffect, std::nullopt));
}

}  // namespace tableclient
