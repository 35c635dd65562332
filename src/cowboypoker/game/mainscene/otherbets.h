// The other users' bets fly in: from a head at the edge, from a side seat, or from the standings button.
#pragma once

#include <unordered_map>

#include "cowboypoker/game/mainscene/bethead.h"
#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/mainscene/topplayers.h"

namespace tableclient::cowboy {

class OtherBets {
 public:
  OtherBets(const Table& aiTable, const TableFit& aiFit, BetCells& aiCells, Coins& aiCoins,
            const TopPlayers& aiTopPlayers);

  void AddToOtherPlayersBetAnimationList(const OthersBets& aiBatch);
  void Stop();  // coins that wait for their turn fly now; those of later throws Coins::LayMissing lays
  void Clear();
  void OnUpdateHeadImg(std::int64_t aiUuid);

 private:
  void PlayOtherPlayersBetAnimation(const NewBets& aiBettor);     // upright: the head comes in at the edge
  void PlayCoinsFlyinFromOutsideScreen(const NewBets& aiBettor);  // upright, from the standings button
  void PlayOtherPlayersBetAnimationEx(const NewBets& aiBettor);  // landscape, from a side seat or that button
  // For all three. Returns the number of waves: two coins for cell A and two for B fly in 3 (A; A and B; B).
  int OnThrowCoinCallback(const NewBets& aiBettor, const Coins::Flight& aiFlight, float aiWaveSeconds);
  stage::Vec2 StandingsPoint() const { return miCoins.FromScreen(miTable.StandingsPoint()); }
  bool HasKnownCell(const NewBets& aiBettor) const;
  stage::Vec2 ChooseHeadPlace() const;
  void ClearOthersBetAnim();

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  const TopPlayers& miTopPlayers;
  stage::Node& miTimeline;  // upright: runs the throws that are still to come
  const std::vector<stage::Vec2> miHeadPlaces;
  std::unordered_map<std::int64_t, BetHead> miOtherPlayerHeadObjList;
};

}  // namespace tableclient::cowboy
