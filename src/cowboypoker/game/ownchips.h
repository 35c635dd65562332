// The own chips at a cowboy table, as the player is to see them, and what a hand has won him. The result's
// record has his payout before the table has turned the cards: it is held back until the coins have flown.
#pragma once

#include <memory>
#include <optional>

#include "comm/room/amount.h"
#include "cowboypoker/game/playercowboy.h"

namespace tableclient {

class gameroomcowboy;

namespace cowboy {

class ownchips {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;

  explicit ownchips(const gameroomcowboy& aiRoom) : miRoom(aiRoom) {}
  void BeginAnew();  // with a new hand, or a new seat
  // In a table that is built anew. It shows a result's cards at once, so nothing is held back.
  void GoOnFrom(const ownchips& aiOld);

  std::int64_t GetShown() const;
  void HoldBack(Exact aiPayout) { miHeldBack = aiPayout; }
  void PayOut() { miHeldBack = 0; }

  // What a result has won him, less the stakes; none for a spectator.
  std::optional<std::int64_t> GetWin(const RoomInfo& aiResult) const;
  // In this hand chips may come or go that are neither a bet nor a win, as bought ones.
  void NoteOtherChips() { miHasOtherChips = true; }
  void SetIsBanker(bool aiIsBanker);  // his stake for the bank comes or goes

 private:
  bool DoChipsTellWin() const;

  const gameroomcowboy& miRoom;
  Exact miHeldBack = 0;
  bool miHasOtherChips = false;
  bool miIsBanker = false;  // outlasts the hand
};

}  // namespace cowboy

}  // namespace tableclient
