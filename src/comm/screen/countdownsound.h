// The sound that warns a player whose time is running out.
#pragma once

#include <optional>

#include "stage/audio.h"

namespace tableclient {

// It sounds once a turn, and once more for time that was bought.
class countdownsound {
 public:
  explicit countdownsound(const char* aiSound) : miSound(aiSound) {}
  void Update(double aiSecondsLeft);  // while the turn lasts
  void Silence();                     // the player has decided
  void End();                         // of the turn, or of its old time: it may sound anew

 private:
  void Stop();

  const char* const miSound;
  double miSecondsLeft = 0;  // at the last update
  bool miIsGiven = false;    // it has sounded in this turn, or needn't any more
  std::optional<stage::Effect> miEffect;
};

}  // namespace tableclient
