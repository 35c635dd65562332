// The users who have bet the most and those who win most often; in landscape they sit beside the cells.
#pragma once

#include <memory>

#include "cowboypoker/game/mainscene/table.h"
#include "cowboypoker/game/mainscene/tablefit.h"
#include "cowboypoker/game/player/playerotherpag.h"

namespace tableclient::cowboy {

inline constexpr std::size_t LOCAL_OTHER_PLAYER_SHOW_NUM = 4;

// The lists choose in turns, so that nobody is in both. Of equals, who is first in the record wins.
struct TopChoice {
  using Users = std::vector<const TavorinCowBoy_pb::CowBoyUserGameInfoNet*>;
  Users miRich;
  Users miWinRate;
};
TopChoice ChooseTopPlayers(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom);

class TopPlayers {
 public:
  TopPlayers(const Table& aiTable, const TableFit& aiFit);

  void UpdateOtherPlayerInfo();  // chooses anew, and tells the room who has the two titles
  playerotherpag* FindSeat(std::int64_t aiUuid) const;
  // The left column from the top, then the right one; none in portrait.
  const std::vector<std::unique_ptr<playerotherpag>>& Seats() const { return miSeats; }

 private:
  void InitOtherPlayerInfo(const TableFit& aiFit);

  const Table& miTable;
  std::vector<std::unique_ptr<playerotherpag>> miSeats;
};

}  // namespace tableclient::cowboy
