// How many hands in a row the player has won.
#pragma once

#include <cstdint>
#include <utility>

namespace tableclient::cowboy {

class WinStreak {
 public:
  // Once for each hand, though a redraw brings its result again. The win is less the stakes.
  void Count(std::int64_t aiHandId, std::int64_t aiWin, bool aiHasBet) {
    if (std::exchange(miCountedHandId, aiHandId) == aiHandId) return;
    const bool tHasSatOut = aiWin == 0 && !aiHasBet;  // which keeps the streak
    if (!tHasSatOut) miContinousWinCount = aiWin > 0 ? miContinousWinCount + 1 : 0;
  }
  void Break() { miContinousWinCount = 0; }
  std::int64_t GetCountedHandId() const { return miCountedHandId; }  // the last one
  int GetLength() const { return miContinousWinCount; }

 private:
  std::int64_t miCountedHandId = 0;
  int miContinousWinCount = 0;
};

}  // namespace tableclient::cowboy
