// Tells which of two records of the room is newer: by their hand, its state, and then the total of the bets.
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

// None between two hands, and for an answer without its hand or state. Compared, none is the earliest.
inline std::optional<Moment> MomentOf(const playercowboy::RoomInfo& aiRoomInfo) {
  using namespace TavorinCowBoy_pb;
  const int tState = aiRoomInfo.egamestate();
  if (!aiRoomInfo.has_ihandid() || tState < GAME_STATE_PREFLOP || tState > GAME_STATE_RESULT)
    return std::nullopt;
  return Moment{aiRoomInfo.ihandid(), tState, Amount(playercowboy::GetSum(aiRoomInfo.stcowboybetinfos()))};
}

// News of the own user need not say when the server wrote them. A push up to this moment may be older than
// such news, a later one is surely newer. For when they come, the server may be one deal further than
// aiNewest, the newest record of the room; but a deal lasts seconds, and so late no push is.
//
//   the server writes    hand 7    the deal of hand 8    the answer            the betting of hand 8
//   the client gets      hand 7    the answer            the deal of hand 8    the betting of hand 8
inline Moment LastOvertaken(const playercowboy::RoomInfo& aiNewest) {
  return {Amount(Exact{aiNewest.ihandid()} + 1), TavorinCowBoy_pb::GAME_STATE_PREFLOP};
}

}  // namespace tableclient::cowboy
