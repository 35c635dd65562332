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

void roomstatemgr::AddGameRoomStateChange(const cowboy::StateChange& aiStateChange) {
  const auto& tRoomInfo = aiStateChange->stcowboygameroominfo();
  const std::int64_t tHandId = miGameDesk.GetGameRoom()->GetGameHandId();
  const bool tIsQueued = tRoomInfo.has_ihandid() && tRoomInfo.ihandid() >= tHandId;
  if (tIsQueued) {
    AddGameRoomState(
        CreateGameStateObj(miGameDesk, {aiStateChange, aiStateChange->mutable_stcowboygameroominfo()}));
  }
  if (!logging::IsOn()) return;
  logging::Line(
      " file=[roomstatemgr] fun=[AddGameRoomStateChange]; {} state=[{}] hand=[{}] room's hand=[{}] "
      "acting=[{}]",
      tIsQueued ? "queued" : "dropped", tRoomInfo.egamestate(), tRoomInfo.ihandid(), tHandId,
      fmt::join(aiStateChange->vuuid(), " "));
}

}  // namespace cowboy
