// The sound that warns the own player when the last seven seconds of a turn begin. The screen on which he
// acts has one: pineapple's own board, and Caribbean stud's buttons, which warn only once he has bought time.
#pragma once

#include "comm/screen/countdown.h"
#include "stage/audio.h"

namespace tableclient {

// The sound plays at most once a turn, and once more for each time that the player has bought seconds.
class countdownsound {
 public:
  explicit countdownsound(const char* aiSound) : miSound(aiSound) {}
  void Update(double aiSecondsLeft);      // at least once a second, in a turn that is to end with a warning
  void OnBought(const TurnTime& aiTurn);  // the answer to a purchase of seconds has come, perhaps once more
  void Silence();                         // the player has decided: ends the sound, and none follows
  void End();  // ends the sound, which may play again: in the next turn, for example

 private:
  void Stop();

  const char* const miSound;
  double miBoughtUntil = 0;               // the turn's end, without its interval, by the last such answer
  bool miIsDone = false;                  // the sound has played in this turn, or needn't any more
  std::optional<stage::Effect> miEffect;  // the playing that Stop has to end
};

}  // namespace tableclient
