// What a cowboy hand wins the own user, and since when his chips on the table show that. For example:
//
//                                                         recorded chips   chips on show
//   he has 1000, and bets 100                                   900             900
//   the result's record comes, with the payout: HoldBack       1100             900
//   the cards have turned, and the coins flown: PayOut         1100            1100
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
  // Other chips come or go in this hand, as when he buys some: then what his stack grows by isn't his win.
  void NoteOtherChips() { miHasOtherChips = true; }
  void SetIsBanker(bool aiIsBanker);  // he enters or leaves the bank: his stake for it goes or comes back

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
