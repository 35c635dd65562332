// A moment is how far a record of the room is in the game: its hand, the hand's state, and then the total of
// the bets. By that the table knows which of two records is newer.
#pragma once

#include <optional>

#include "comm/room/amount.h"
#include "cowboypoker/game/playercowboy.h"

namespace tableclient::cowboy {

struct Moment {
  std::int64_t miHandId = 0;
  int miState = 0;           // GAME_STATE
  std::int64_t miTotal = 0;  // of all bets: it only grows, as none is taken back
  friend auto operator<=>(const Moment&, const Moment&) = default;
};

// None between two hands, and for an answer without its hand or state. In a comparison none is the earliest.
inline std::optional<Moment> MomentOf(const playercowboy::RoomInfo& aiRoomInfo) {
  using namespace TavorinCowBoy_pb;
  const int tState = aiRoomInfo.egamestate();
  if (!aiRoomInfo.has_ihandid() || tState < GAME_STATE_PREFLOP || tState > GAME_STATE_RESULT)
    return std::nullopt;
  return Moment{aiRoomInfo.ihandid(), tState, Amount(playercowboy::GetSum(aiRoomInfo.stcowboybetinfos()))};
}

}  // namespace tableclient::cowboy
