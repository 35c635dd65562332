// The time to bet: the signs that announce its start and its end, and the countdown between them. The table's
// Round (round.h) starts each of them, and takes no more bets once Update says that the time has run out.
#pragma once

#include "comm/screen/countdown.h"
#include "cowboypoker/game/mainscene/table.h"

namespace tableclient::cowboy {

class BettingClock {
 public:
  explicit BettingClock(const Table& aiTable);

  void PlayBettingStartAnimation() { ShowSign(miStartSign()); }
  void ShowBettingStart();  // the start sign's last picture alone, where a redraw shows the deal
  void StartCountdown();    // from what is left of the time that the room gives for bets
  bool HasStartedInThisHand() const { return miHandId == miTable.Room().ihandid(); }
  bool Update();                    // in every frame; true once: the time has run out, and the end sign plays
  void PlayStopBettingAnimation();  // for a result that comes before the time has run out; else does nothing
  void HideCountdown();             // at once; a sign plays on
  void Clear();                     // hides the countdown and the sign

 private:
  void UpdateBettingCountDownTimerData();  // takes the times from the room, and draws the countdown
  std::int64_t GetRemainTime() const;      // whole seconds
  void ShowSeconds(std::int64_t aiSeconds);
  void ShowSign(stage::Animation aiSign);

  const Table& miTable;
  stage::Node& miTimerNode;      // the countdown: the ring and the seconds
  stage::Node& miProgressNode;   // the ring
  stage::Text& miCountdownText;  // the seconds
  stage::Node& miAnimationNode;  // the sign
  const Film miStartSign;
  const Film miStopSign;
  TurnTime miTurn;
  std::int64_t miHandId = -1;  // of the last countdown
  std::int64_t miShownSeconds = -1;
  // Given name. True: Update waits for no end. The countdown has ended, or has begun in its last second.
  bool miIsBettingRemainTimeZero = false;
};

}  // namespace tableclient::cowboy
