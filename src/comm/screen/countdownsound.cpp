// It keeps no time: whoever owns it tells in every frame how much is left.
#include "comm/screen/countdownsound.h"

#include <utility>

namespace tableclient {

namespace {
constexpr double LOCAL_COUNT_DOWN_AUDIO_TIME = 7;  // seconds left
constexpr double Local_LeastBought = 3;            // seconds
}  // namespace

// The time left goes up when the player buys some, or by a second after a pause: pauses count in whole ones.
void countdownsound::Update(double aiSecondsLeft) {
  if (aiSecondsLeft - std::exchange(miSecondsLeft, aiSecondsLeft) >= Local_LeastBought) End();
  if (aiSecondsLeft > LOCAL_COUNT_DOWN_AUDIO_TIME) {
    Stop();  // given: if a pause lifts 7 seconds to 8, the sound ends, and isn't played again in this turn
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
