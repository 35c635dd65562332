// The other users' bets fly in: from a head at the edge, from a side seat, or from the standings button.
#pragma once

#include <unordered_map>

#include "cowboypoker/game/mainscene/bethead.h"
#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/mainscene/topplayers.h"

namespace cowboy {

class OtherBets {
 public:
  OtherBets(const Table& aiTable, BetCells& aiCells, Coins& aiCoins, const TopPlayers& aiTopPlayers);

  void AddToOtherPlayersBetAnimationList(const OthersBets& aiBatch);
  void Stop();  // who has not thrown yet never will; coins that wait for their turn land
  void Clear();
  void OnUpdateHeadImg(std::int64_t aiUuid);

 private:
  void ThrowFromHead(const NewBets& aiBettor);
  void ThrowFromOutside(const NewBets& aiBettor);
  void ThrowFromSideSeat(const NewBets& aiBettor, stage::Vec2 aiOutside);
  // Each cell begins a wave after the one before it, and gets a coin a wave. Gives the number of waves.
  int ThrowInWaves(const NewBets& aiBettor, Coins::Flight aiFlight, float aiWaveSeconds);
  bool HasKnownCell(const NewBets& aiBettor) const;

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  const TopPlayers& miTopPlayers;
  stage::Node& miTimeline;
  std::unordered_map<std::int64_t, BetHead> miOtherPlayerHeadObjList;
};

}  // namespace cowboy
