// The time to bet: the signs that announce its start and its end, and the countdown between them.
#pragma once

#include "comm/screen/countdown.h"
#include "cowboypoker/game/mainscene/table.h"

namespace tableclient::cowboy {

class BettingClock {
 public:
  explicit BettingClock(const Table& aiTable);

  void PlayBettingStartAnimation(bool aiIsDirectUpdate);  // directly: only its last picture
  void StartCountdown();                                  // from the room's start of the betting
  bool HasStarted() const { return miHandId == miTable.Room().ihandid(); }  // in this hand
  bool Update();  // follows the clock; true when it has run out, until Stop; never if it had at the start
  bool HasEnded() const { return miIsBettingRemainTimeZero; }  // by Stop, or before the start
  void Stop();
  void HideCountdown();
  void Clear();  // the countdown and the sign, at once

 private:
  void UpdateBettingCountDownTimerData();
  bool IsCountdownStatus() const { return miTable.miGameRoom.GetIsCanBet(); }
  std::int64_t GetRemainTime() const;  // whole seconds
  void ShowSeconds(std::int64_t aiSeconds);
  void ShowSign(stage::Animation aiSign);

  const Table& miTable;
  stage::Node& miTimerNode;
  stage::Node& miProgressNode;
  stage::Text& miCountdownText;
  stage::Node& miAnimationNode;
  const Film miStartSign;  // its pictures load ahead; a call gives the animation
  const Film miStopSign;
  TurnTime miTurn;
  std::int64_t miHandId = -1;  // of the last countdown
  std::int64_t miShownSeconds = -1;
  bool miIsBettingRemainTimeZero = false;
};

}  // namespace tableclient::cowboy
