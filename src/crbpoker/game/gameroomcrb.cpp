// What the room's numbers mean at a Caribbean stud table.
#include "crbpoker/game/gameroomcrb.h"

#include <algorithm>

namespace {
constexpr int Local_Seats = 6;
}

int gameroomcrb::GetMaxUserNum() const { return std::clamp(Of(&BaseInfo::iroomseat), 0, Local_Seats); }

std::optional<int> gameroomcrb::GetGameRoomState() const {
  return GetGameRoomInfo() ? std::optional<int>(GetGameRoomInfo()->ecrbroomgamestate()) : std::nullopt;
}

std::int64_t gameroomcrb::GetBillInfoOfJackpotByRoom() const {
  return GetGetBillInfoByRoom() ? GetGetBillInfoByRoom()->stcrbbillinfonet().lpotresult() : 0;
}
