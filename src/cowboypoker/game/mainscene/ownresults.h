// What the hands have brought the own user: the result on show, and his streak of wins. The table's Round
// (round.h) has each result counted as it comes, and shows both at the end of the payout.
#pragma once

#include <utility>

#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

class OwnResults {
 public:
  void Count(const gameroomcowboy& aiRoom, const GameResult& aiResult);  // of the hand that the room shows
  // Call this before the table is cleared, for another hand or a redraw. It counts a result that no event has
  // told, and ends the one on show, unless a redraw is to play its payout anew. aiBetHandId: the last hand
  // for which he has sent a bet. True: nothing tells any more what that has brought him; his streak is over.
  bool BeforeClearing(gameroomcowboy& aiRoom, std::int64_t aiBetHandId);

  int GetStreak() const { return miContinousWinCount; }
  const std::optional<GameResult>& GetShown() const { return miShownResult; }
  bool TakeBigWin() { return miShownResult && std::exchange(miShownResult->miIsMyBigWin, false); }  // once

 private:
  std::optional<GameResult> miShownResult;
  std::int64_t miCountedHandId = 0;  // the last hand whose result was counted. A later hand has a higher id
  int miContinousWinCount = 0;       // the streak: own wins in a row. A hand without own bets doesn't end it
};

}  // namespace tableclient::cowboy
