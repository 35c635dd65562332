// The own bets. Each tap is sent at once, so it is judged by what the bets before it leave, answered or not.
#pragma once

#include <array>

#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace tableclient::cowboy {

class OwnBetting {
 public:
  OwnBetting(const Table& aiTable, BetCells& aiCells, Coins& aiCoins, playerselfoperatepag& aiPanel);

  void TakeOver(const OwnBetting& aiFormer);  // the gear that a tap bets, the timing, what can be repeated
  // Each bet tells the server how long after the betting's start it was made, or else after the last redraw.
  void StartTiming(bool aiIsFromBettingStart);
  void OnBetButton(const BetCell& aiCell);
  void OnDoMyBetResponse(const BetAnswer& aiAnswer);
  void Update();  // takes back the coins of bets that were lost on their way
  std::int64_t GetBetHandId() const { return miBetHandId; }  // in which the last bets were made

  // Takes the own bets from the room's record, for the cells' sums and for a repeat. A record with less than
  // a cell shows counts as older, unless no bet is on its way: the user may have left and joined again.
  void UpdateMyBetNum(bool aiIsSettled = false);
  void DropUnsureRepeat();  // before the coins are cleared, which know of the unanswered bets

 private:
  bool CheckCanBet() const;
  void OnDoMyBet();  // sends the last tap; for the panel's confirm button, too, which is dormant
  void OnDoRepeatBet();
  void Send(std::vector<Bets::Chip> aiChips);
  void OfferRepeat();
  void ShowAffordableGears() { miSelfOperatePagObj.UpdateBetGearStatus(miTable.miGameRoom.GetFreeChips()); }

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  playerselfoperatepag& miSelfOperatePagObj;
  std::array<std::vector<std::int64_t>, BET_AREA_NUM> miMyHistoryBets;  // what a repeat sends, by cell
  std::int64_t miBetHandId = 0;
  std::optional<Bets::Chip> miTempBetInfo;  // the last tap; kept for the dormant confirm button
  std::int64_t miTimingStart = 0;
  bool miIsFromBettingStart = false;
};

}  // namespace tableclient::cowboy
