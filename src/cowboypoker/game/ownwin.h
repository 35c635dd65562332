// What a hand wins the own user. The result's record has the win in his chips already, while the table still
// turns the cards: until the coins have flown to him, the payout is held back from the chips on show.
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
    std::int64_t miChips = 0;  // the payout less the stakes: below 0 he has lost
    Exact miStakes = 0;
  };
  // By the result's record, which need not be the room's yet. None for a spectator.
  std::optional<Win> GetWin(const gameroomcowboy& aiRoom, const RoomInfo& aiResult) const;
  // In this hand chips may come or go that are neither a bet nor a win, as bought ones.
  void NoteOtherChips() { miHasOtherChips = true; }
  void SetIsBanker(bool aiIsBanker);  // his stake for the bank comes or goes

  void HoldBack(Exact aiPayout) { miHeldBack = aiPayout; }
  void PayOut() { miHeldBack = 0; }
  Exact GetHeldBack() const { return miHeldBack; }

 private:
  bool IsWinTheGrowth(const gameroomcowboy& aiRoom) const;

  Exact miHeldBack = 0;
  bool miHasOtherChips = false;
  bool miIsBanker = false;  // outlasts the hand
};

}  // namespace cowboy

}  // namespace tableclient
