// What the hands have brought the own user: the result on show, and his streak of wins. The table's Round
// (round.h) has each result counted as its event comes, and shows both at the end of the payout.
#pragma once

#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

class OwnResults {
 public:
  void Count(const gameroomcowboy& aiRoom, const GameResult& aiResult);  // of the hand that the room shows

  // Before Round clears the table, for another hand or a redraw, it calls the next two, one after the other.
  // aiBetHandId is the hand of his last bets:
  //
  //   its result was counted                    CountUntold does nothing
  //   it is on show, but no event has told it   CountUntold counts it, as the app was away
  //   a later hand is on show                   nothing tells that result any more: his streak ends; true
  bool CountUntold(const gameroomcowboy& aiRoom, std::int64_t aiBetHandId);
  // Ends the result on show, and lets his chips show the win; not if a redraw is to play its payout anew.
  void EndShown(gameroomcowboy& aiRoom);

  int GetStreak() const { return miContinousWinCount; }
  const std::optional<GameResult>& GetShown() const { return miShownResult; }
  bool TakeBigWin() { return miShownResult && std::exchange(miShownResult->miIsMyBigWin, false); }  // once

 private:
  std::optional<GameResult> miShownResult;
  std::int64_t miCountedHandId = 0;  // the last hand whose result was counted
  int miContinousWinCount = 0;       // the streak: own wins in a row
};

}  // namespace tableclient::cowboy
