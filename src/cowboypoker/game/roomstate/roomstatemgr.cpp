// Queues the states of a cowboy hand.
#include "cowboypoker/game/roomstate/roomstatemgr.h"

#include <fmt/ranges.h>

#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/roomstate/moment.h"
#include "cowboypoker/game/roomstate/roomstates.h"
#include "log.h"

namespace tableclient::cowboy {
namespace {
constexpr std::size_t Local_MostWaiting = 5;
}

roomstatemgr::roomstatemgr(gamedeskcowboy& aiDesk)
    : roomstatemgrbase(aiDesk, Local_MostWaiting), miGameDesk(aiDesk) {}

std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo> roomstatemgr::GetNewestRoomInfo() const {
  std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo> tNewest = miGameDesk.GetGameRoom()->GetGameRoomInfo();
  auto tNewestMoment = MomentOf(*tNewest);
  ForEachSnapshot([&](const Snapshot& aiSnapshot) {
    auto tRoomInfo = std::static_pointer_cast<TavorinCowBoy_pb::CowBoyGameRoomInfo>(aiSnapshot);
    const auto tMoment = MomentOf(*tRoomInfo);
    if (tMoment < tNewestMoment) return;
    tNewest = std::move(tRoomInfo);
    tNewestMoment = tMoment;
  });
  return tNewest;
}

bool roomstatemgr::HoldsRoomOpen() const {
  bool tHolds = GetGameRoomStateChangeListNum() > 0;
  ForEachSnapshot([&](const Snapshot& aiSnapshot) {
    const auto& tRoomInfo = static_cast<const TavorinCowBoy_pb::CowBoyGameRoomInfo&>(*aiSnapshot);
    tHolds |= tRoomInfo.egamestate() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  });
  return tHolds;
}

bool roomstatemgr::IsNews(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo) {
  if (!aiRoomInfo.has_ihandid()) return false;
  // A push from between two hands shows nothing, but would be all that stays of a queue that is too long.
  if (!MomentOf(aiRoomInfo) && GetGameRoomStateChangeListNum() > 0) return false;
  if (aiRoomInfo.isroomstatechange() <= 0) return true;  // somebody has acted within a state
  const std::pair tChange(aiRoomInfo.ihandid(), aiRoomInfo.egamestate());
  return std::exchange(miLastChange, tChange) != tChange;  // a state begins once; its push may come twice
}

void roomstatemgr::AddGameRoomStateChange(const cowboy::StateChange& aiStateChange) {
  const auto& tRoomInfo = aiStateChange->stcowboygameroominfo();
  const std::int64_t tHandId = miGameDesk.GetGameRoom()->GetGameHandId();
  const bool tIsQueued = IsNews(tRoomInfo);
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

}  // namespace tableclient::cowboy
