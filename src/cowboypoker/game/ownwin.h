// What a hand wins the own user. The result's record has it in his chips before the table has turned the
// cards: until the coins have flown, it is held back from what he sees.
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

  void BeginAnew();  // with a new hand, or a new seat

  struct Win {
    std::int64_t miChips = 0;  // less the stakes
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
