// The own bets. Each tap is sent at once, so it is judged by what the bets before it leave, answered or not.
#pragma once

#include <array>
#include <span>

#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace tableclient::cowboy {

class OwnBetting {
 public:
  OwnBetting(Table& aiTable, BetCells& aiCells, Coins& aiCoins, playerselfoperatepag& aiPanel);

  void TakeOver(const OwnBetting& aiFormer);  // the gear that a tap bets, the timing, what can be repeated
  void OnBetButton(const BetCell& aiCell);
  void OnDoMyBetResponse(const BetAnswer& aiAnswer);
  void Update();  // during the betting, takes back coins whose answers were lost, unless the room shows them
  // Takes from the room the cells' own amounts, and what a repeat sends. Only a direct update lowers one.
  void UpdateMyBetNum(bool aiIsDirectUpdate = false);
  std::int64_t GetHandId() const { return miHandId; }  // in which the last bets were made

  // At the betting's start, and at a redraw. Bets tell the server how long after it they were made.
  void StartTiming(bool aiIsFromBettingStart);
  void Clear();  // before the coins, by which it knows unanswered bets: after their hand it offers no repeat

 private:
  struct Bet {
    const BetCell* miCell;
    std::int64_t miAmount;
  };

  bool CheckCanBet() const;
  void OnDoMyBet();  // sends the last tap; for the panel's confirm button, too, which is dormant
  void OnDoRepeatBet();
  void Send(std::span<const Bet> aiBets);  // those of one cell lie together
  void ShowAffordableGears() { miSelfOperatePagObj.UpdateBetGearStatus(miTable.miGameRoom.GetFreeChips()); }

  Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  playerselfoperatepag& miSelfOperatePagObj;
  std::array<std::vector<std::int64_t>, BET_AREA_NUM> miMyHistoryBets;
  std::int64_t miHandId = 0;
  std::optional<Bet> miTempBetInfo;  // the last tap
  std::int64_t miTimingStart = 0;
  bool miIsFromBettingStart = false;
};

}  // namespace tableclient::cowboy
