// The other users' bets fly in as coins, the bets of one user as a throw. Where he is shown, they come from
// there: upright, from his head, which looks in from the edge; in landscape, from his seat at the side. Else
// they come from the standings button. (The names are given: a throw is an "animation", and Ex is landscape.)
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
  // Betting has ended. Throws that haven't begun are dropped: their coins are laid on the table with the
  // hand's result. Of the others, all coins fly at once that still wait for their wave.
  void Stop();
  void Clear();  // a new hand, or the table is drawn anew: no throw goes on, and the heads are gone
  void OnUpdateHeadImg(std::int64_t aiUuid);

 private:
  // The kinds of throws: upright from a head, upright from the standings button, and in landscape.
  void PlayOtherPlayersBetAnimation(const NewBets& aiBettor);
  void PlayCoinsFlyinFromOutsideScreen(const NewBets& aiBettor);
  void PlayOtherPlayersBetAnimationEx(const NewBets& aiBettor);
  // Throws the coins, for each kind. Returns the number of waves in which they fly: two coins for cell A and
  // two for cell B make 3 (A; A and B; B).
  int OnThrowCoinCallback(const NewBets& aiBettor, const Coins::Flight& aiFlight, float aiWaveSeconds);
  stage::Vec2 StandingsPoint() const { return miCoins.FromScreen(miTable.StandingsPoint()); }
  bool HasKnownCell(const NewBets& aiBettor) const;  // else a later server has cells that this client lacks
  stage::Vec2 ChooseHeadPlace() const;
  void ClearOthersBetAnim();

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  const TopPlayers& miTopPlayers;
  stage::Node& miTimeline;  // upright: begins the throws that are still to come
  const std::vector<stage::Vec2> miHeadPlaces;
  std::unordered_map<std::int64_t, BetHead> miOtherPlayerHeadObjList;
};

}  // namespace tableclient::cowboy
