// The own bets. Each tap is sent at once, so it is judged by what the bets before it leave, answered or not.
#pragma once

#include <array>
#include <span>

#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace tableclient::cowboy {

class OwnBetting {
 public:
  OwnBetting(const Table& aiTable, BetCells& aiCells, Coins& aiCoins, playerselfoperatepag& aiPanel);

  void TakeOver(const OwnBetting& aiFormer);  // the gear that a tap bets, the timing, what can be repeated
  // At the betting's start, and at a redraw. Bets tell the server how long after it they were made.
  void StartTiming(bool aiIsFromBettingStart);
  void OnBetButton(const BetCell& aiCell);
  void OnDoMyBetResponse(const BetAnswer& aiAnswer);
  void Update();  // during the betting, takes back coins whose answers were lost, unless the room shows them
  std::int64_t GetBetHandId() const { return miBetHandId; }  // in which the last bets were made

  // Takes the own bets from the room: the cells show their sums, and a repeat sends them again. A sum that is
  // lower than the shown one is older, unless every bet on its way has come to its end.
  enum class LowerSum { IsOlder, Counts };
  void UpdateMyBetNum(LowerSum aiLowerSum = LowerSum::IsOlder);
  void DropUnsureRepeat();  // when the table is cleared: before the coins, which know what was never answered

 private:
  struct Bet {
    const BetCell* miCell;
    std::int64_t miAmount;
  };

  bool CheckCanBet() const;
  void OnDoMyBet();  // sends the last tap; for the panel's confirm button, too, which is dormant
  void OnDoRepeatBet();
  void Send(std::span<const Bet> aiBets);  // those of one cell lie together
  void OfferRepeat();
  void ShowAffordableGears() { miSelfOperatePagObj.UpdateBetGearStatus(miTable.miGameRoom.GetFreeChips()); }

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  playerselfoperatepag& miSelfOperatePagObj;
  std::array<std::vector<std::int64_t>, BET_AREA_NUM> miMyHistoryBets;  // what a repeat sends, by cell
  std::int64_t miBetHandId = 0;
  std::optional<Bet> miTempBetInfo;  // the last tap
  std::int64_t miTimingStart = 0;
  bool miIsFromBettingStart = false;
};

}  // namespace tableclient::cowboy
