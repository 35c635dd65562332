// What a cowboy hand wins the own user. The result's record has the payout in his chips already, while the
// table still turns the cards. So the chips on show lack it until its coins have flown to him.
#pragma once

#include <memory>
#include <optional>

#include "comm/room/amount.h"
#include "cowboypoker/game/playercowboy.h"

namespace tableclient {

class gameroomcowboy;

namespace cowboy {

class ownwin {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;

  void BeginAnew();  // with a new hand, and when he leaves the game

  struct Win {
    std::int64_t miChips = 0;  // the payout less his bets: below 0 he has lost
    Exact miStakes = 0;        // his bets
  };
  // aiResult is the result's record, which the room model may have taken already. None for a spectator.
  std::optional<Win> GetWin(const gameroomcowboy& aiRoom, const RoomInfo& aiResult) const;
  // In this hand his chips may change by more than his bets and their payout, as when he buys some.
  void NoteOtherChips() { miHasOtherChips = true; }
  void SetIsBanker(bool aiIsBanker);  // he enters or leaves the bank: his stake for it goes or comes back

  // In between, the chips on show lack the payout.
  void HoldBack(Exact aiPayout) { miHeldBack = aiPayout; }
  void PayOut() { miHeldBack = 0; }
  Exact GetHeldBack() const { return miHeldBack; }

 private:
  bool DoChipsTellWin(const gameroomcowboy& aiRoom) const;

  Exact miHeldBack = 0;
  bool miHasOtherChips = false;
  bool miIsBanker = false;  // BeginAnew keeps it
};

}  // namespace cowboy
}  // namespace tableclient
