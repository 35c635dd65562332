// The time to bet: the signs that announce its start and its end, and the countdown between them.
#pragma once

#include "comm/screen/countdown.h"
#include "cowboypoker/game/mainscene/table.h"

namespace tableclient::cowboy {

class BettingClock {
 public:
  explicit BettingClock(const Table& aiTable);

  void PlayBettingStartAnimation() { ShowSign(miStartSign()); }
  void ShowBettingStart();  // the animation's last picture, where the table is redrawn meanwhile
  void StartCountdown();    // from the room's start of the betting
  bool HasStartedInThisHand() const { return miHandId == miTable.Room().ihandid(); }
  bool Update();                    // follows the time; true when it has just run out, and the end plays
  void PlayStopBettingAnimation();  // the countdown's end, unless it has ended already
  void HideCountdown();             // at once; the sign plays on
  void Clear();                     // hides both

 private:
  void UpdateBettingCountDownTimerData();  // takes the times from the room, and draws the countdown
  bool IsCountdownStatus() const { return miTable.miGameRoom.GetIsCanBet(); }  // the room takes bets
  std::int64_t GetRemainTime() const;                                          // whole seconds
  void ShowSeconds(std::int64_t aiSeconds);
  void ShowSign(stage::Animation aiSign);

  const Table& miTable;
  stage::Node& miTimerNode;
  stage::Node& miProgressNode;
  stage::Text& miCountdownText;
  stage::Node& miAnimationNode;
  const Film miStartSign;
  const Film miStopSign;
  TurnTime miTurn;
  std::int64_t miHandId = -1;  // of the last countdown
  std::int64_t miShownSeconds = -1;
  // The end was shown; or it won't be, as the countdown began in its last second.
  bool miIsBettingRemainTimeZero = false;
};

}  // namespace tableclient::cowboy
