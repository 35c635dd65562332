// What the hands have brought the own user: his last result, and his streak of wins.
#pragma once

#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

class OwnResults {
 public:
  void Count(const gameroomcowboy& aiRoom, const GameResult& aiResult);  // of the hand that the room shows
  // The app may have been away as the result of his last bets came, in the hand aiBetHandId. If the room
  // still shows it, this counts it. If a later hand is on show, nothing tells it any more: his streak ends,
  // and this says true.
  bool CountMissed(const gameroomcowboy& aiRoom, std::int64_t aiBetHandId);

  int GetStreak() const { return miContinousWinCount; }
  // The result of the hand that the room shows. Null if it wasn't counted, as that of a hand without his bets
  // that came while the app was away.
  const GameResult* GetShown(const gameroomcowboy& aiRoom) const {
    return aiRoom.GetGameHandId() == miCountedHandId ? &miResult : nullptr;
  }
  bool TakeBigWin(const gameroomcowboy& aiRoom) {  // true only once for each
    return GetShown(aiRoom) && std::exchange(miResult.miIsMyBigWin, false);
  }

 private:
  GameResult miResult;               // the last one that was counted
  std::int64_t miCountedHandId = 0;  // its hand
  int miContinousWinCount = 0;       // the streak: own wins in a row
};

}  // namespace tableclient::cowboy
