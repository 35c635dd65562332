// What the own user bets at the cowboy table. A tap on a cell bets the amount of the chosen gear. The repeat
// button sends the bets of his last hand again. That button and the gears are on playerselfoperatepag.
// A bet goes out at once, without waiting for the answers to those before:
//
//   a tap            the room model's miSentBets notes the bet: the free chips shrink; its coin flies in
//   accepted         the cell's sum and miMyHistoryBets, for a repeat, take it from the room's record
//   refused          miSentBets drops it, and while the betting runs its coin is taken back
//   no answer came   a whole room tells: if it has the bet, that counts as accepted, else as refused
#pragma once

#include <array>

#include "cowboypoker/game/mainscene/coins.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/player/playerselfoperatepag.h"

namespace tableclient::cowboy {

class OwnBetting {
 public:
  OwnBetting(const Table& aiTable, BetCells& aiCells, Coins& aiCoins, playerselfoperatepag& aiPanel);

  void TakeOver(const OwnBetting& aiFormer);  // the window has changed: a new scene replaces the former
  // Each bet tells the server how long ago this was called: as the betting began, or after a redraw.
  void StartTiming(bool aiIsFromBettingStart);
  void OnBetButton(const BetCell& aiCell);            // a tap on that cell
  void OnDoMyBetResponse(const BetAnswer& aiAnswer);  // the server has accepted a bet, or refused it
  void Update();  // in every frame: takes back the coins of bets that were lost on their way
  std::int64_t GetBetHandId() const { return miBetHandId; }  // in which the last bets were made

  // Takes the own bets from the room's record, for the cells' sums and for a repeat.
  void UpdateMyBetNum();
  void DropUnsureRepeat();  // call this before Coins::Clear, which forgets the bets without an answer

 private:
  bool CheckCanBet() const;
  void OnDoMyBet();  // sends the last tap's bet; also called by the panel's dormant confirm button
  void OnDoRepeatBet();
  void Send(std::vector<Bets::Chip> aiChips);
  void OfferRepeat();
  void OfferGears() { miSelfOperatePagObj.OfferGears(miTable.miGameRoom.GetFreeChips()); }

  const Table& miTable;
  BetCells& miCells;
  Coins& miCoins;
  playerselfoperatepag& miSelfOperatePagObj;
  std::array<std::vector<std::int64_t>, BET_AREA_NUM> miMyHistoryBets;  // what a repeat sends, by cell
  std::int64_t miBetHandId = 0;
  std::optional<Bets::Chip> miTempBetInfo;  // the last tap's cell and amount, for OnDoMyBet
  std::int64_t miTimingStart = 0;           // when StartTiming was called, in milliseconds
  bool miIsFromBettingStart = false;        // as it was told
};

}  // namespace tableclient::cowboy
