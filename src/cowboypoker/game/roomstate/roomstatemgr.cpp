// Queues the states of a cowboy hand.
#include "cowboypoker/game/roomstate/roomstatemgr.h"

#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/roomstate/roomstates.h"
#include "log.h"

namespace cowboy {
namespace {
constexpr std::size_t Local_MostWaiting = 5;
}

roomstatemgr::roomstatemgr(gamedeskcowboy& aiDesk)
    : roomstatemgrbase(aiDesk, Local_MostWaiting), miGameDesk(aiDesk) {}

void roomstatemgr::AddGameRoomStateChange(const StateChange& aiStateChange) {
  const auto& tRoomInfo = aiStateChange->stcowboygameroominfo();
  if (tRoomInfo.has_ihandid() && tRoomInfo.ihandid() >= miGameDesk.GetGameRoom()->GetGameHandId()) {
    AddGameRoomState(
        CreateGameStateObj(miGameDesk, {aiStateChange, aiStateChange->mutable_stcowboygameroominfo()}));
  } else {
    My_Scrp_log(" file=[roomstatemgr] fun=[AddGameRoomStateChange]; dropped, of hand", tRoomInfo.ihandid());
  }
}

}  // namespace cowboy
