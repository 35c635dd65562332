#include "cowboypoker/game/roomstate/roomstatemgr.h"

#include <algorithm>

#include <fmt/ranges.h>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/roomstate/moment.h"
#include "log.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

namespace {
constexpr std::size_t Local_MostWaiting = 5;  // when more pushes wait, only the last one is played
}

roomstatemgr::roomstatemgr(gamedeskcowboy& aiDesk)
    : roomstatemgrbase(aiDesk, Local_MostWaiting), miGameDesk(aiDesk) {}

void roomstatemgr::ShowRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  miShownAt = std::max(miShownAt, aiAskedAt);
  ReconnectUpdate(aiRoom);  // drops what plays or waits, and redraws
}

bool roomstatemgr::IsAheadOf(const CowBoyGameRoomInfo& aiPush) const {
  if (!aiPush.has_ihandid()) return false;
  const RoomInfo tNewest = GetNewestRoomInfo();
  if (tNewest->ihandid() != aiPush.ihandid()) return tNewest->ihandid() > aiPush.ihandid();
  const auto tShown = MomentOf(*tNewest), tPushed = MomentOf(aiPush);  // none when the hand is over
  return tShown && tPushed && *tShown > *tPushed;
}

bool roomstatemgr::MayHavePassed(const CowBoyGameRoomInfo& aiRoom, Order aiAskedAt) const {
  // Nothing newer is shown, even if the room's hand has a lower number: a restarted server counts from 1.
  if (aiAskedAt >= miShownAt) return false;
  const bool tIsBetweenHands = !MomentOf(aiRoom);  // the next one may have begun since
  return tIsBetweenHands || IsAheadOf(aiRoom);
}

// A record from between two hands has no moment, and counts as the earliest.
roomstatemgr::RoomInfo roomstatemgr::GetNewestRoomInfo() const {
  RoomInfo tNewest = miGameDesk.GetGameRoom()->GetGameRoomInfo();
  ForEachSnapshot([&](const Snapshot& aiSnapshot) {
    const auto tRoomInfo = std::static_pointer_cast<CowBoyGameRoomInfo>(aiSnapshot);
    if (MomentOf(*tRoomInfo) >= MomentOf(*tNewest)) tNewest = tRoomInfo;
  });
  return tNewest;
}

bool roomstatemgr::HoldsRoomOpen() const {
  bool tHolds = GetGameRoomStateChangeListNum() > 0;
  ForEachSnapshot([&](const Snapshot& aiSnapshot) {
    tHolds |= static_cast<const CowBoyGameRoomInfo&>(*aiSnapshot).egamestate() == GAME_STATE_RESULT;
  });
  return tHolds;
}

bool roomstatemgr::IsNews(const CowBoyGameRoomInfo& aiPush) const {
  if (!aiPush.has_ihandid()) return false;
  // A push from between two hands shows nothing. At the end of a queue that is too long, it would be the only
  // one that plays, and the table would miss the result.
  if (!MomentOf(aiPush) && GetGameRoomStateChangeListNum() > 0) return false;
  // A push that begins a state may come twice. Any other tells of somebody's act, so it is always news.
  const bool tIsRepeated =
      aiPush.isroomstatechange() > 0 && miLastChange == std::pair(aiPush.ihandid(), aiPush.egamestate());
  return !tIsRepeated;
}

void roomstatemgr::AddGameRoomStateChange(const cowboy::StateChange& aiStateChange) {
  const auto& tRoomInfo = aiStateChange->stcowboygameroominfo();
  const bool tIsNews = IsNews(tRoomInfo);
  logging::Line(
      " file=[roomstatemgr] fun=[AddGameRoomStateChange]; {} state=[{}] hand=[{}] room's hand=[{}] "
      "acting=[{}]",
      tIsNews ? "queued" : "dropped", tRoomInfo.egamestate(), tRoomInfo.ihandid(),
      miGameDesk.GetGameRoom()->GetGameHandId(), fmt::join(aiStateChange->vuuid(), " "));
  miShownAt = NextOrder();
  if (!tIsNews) return;
  if (tRoomInfo.isroomstatechange() > 0) miLastChange = {tRoomInfo.ihandid(), tRoomInfo.egamestate()};
  AddGameRoomState(CreateGameStateObj({aiStateChange, aiStateChange->mutable_stcowboygameroominfo()}));
}

}  // namespace tableclient::cowboy
