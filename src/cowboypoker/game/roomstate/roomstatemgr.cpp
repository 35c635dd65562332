#include "cowboypoker/game/roomstate/roomstatemgr.h"

#include <fmt/ranges.h>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/roomstate/moment.h"
#include "log.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

constexpr std::size_t Local_MostWaiting = 5;  // when more pushes wait, only the last one is played

roomstatemgr::roomstatemgr(gamedeskcowboy& aiDesk)
    : roomstatemgrbase(aiDesk, Local_MostWaiting), miGameDesk(aiDesk) {}

void roomstatemgr::ShowRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  miNewsAt = std::max(miNewsAt, aiAskedAt);
  ReconnectUpdate(aiRoom);  // drops what plays or waits, and redraws
}

bool roomstatemgr::IsAheadOf(const CowBoyGameRoomInfo& aiRecord) const {
  if (!aiRecord.has_ihandid()) return false;
  const RoomInfo tNewest = GetNewestRoomInfo();
  if (tNewest->ihandid() != aiRecord.ihandid()) return tNewest->ihandid() > aiRecord.ihandid();
  // Without a moment a record may be from before its hand or from after it: then neither counts as ahead.
  const auto tOwn = MomentOf(*tNewest), tOther = MomentOf(aiRecord);
  return tOwn && tOther && *tOwn > *tOther;
}

// A hand's lower number alone doesn't make a room old, as a restarted server begins with hand 1 again:
//
//   the table shows hand 50
//   a push comes: the deal of hand 1    IsAheadOf: it is dropped, and the client asks for the whole room
//   the whole room comes: hand 1        there was no news since: the table shows hand 1
//   a push comes: the bets of hand 1    it plays
bool roomstatemgr::IsPassedRoom(const CowBoyGameRoomInfo& aiRoom, Order aiAskedAt) const {
  const bool tHasNewsSince = miNewsAt > aiAskedAt;
  if (!tHasNewsSince) return false;
  const bool tIsBetweenHands = !MomentOf(aiRoom);  // the next hand may have begun since
  return tIsBetweenHands || IsAheadOf(aiRoom);
}

// The last push is the newest, as the centre drops those that IsAheadOf tells. But one from between two hands
// has no moment, and gives way to any record that has one.
roomstatemgr::RoomInfo roomstatemgr::GetNewestRoomInfo() const {
  const auto tLast = std::static_pointer_cast<CowBoyGameRoomInfo>(GetLastSnapshot());
  if (tLast && MomentOf(*tLast)) return tLast;
  RoomInfo tNewest = miGameDesk.GetGameRoom()->GetGameRoomInfo();
  ForEachSnapshot([&](const Snapshot& aiSnapshot) {
    const auto tRoomInfo = std::static_pointer_cast<CowBoyGameRoomInfo>(aiSnapshot);
    if (MomentOf(*tRoomInfo) >= MomentOf(*tNewest)) tNewest = tRoomInfo;
  });
  return tNewest;
}

bool roomstatemgr::HasToPlayOut() const {
  if (GetGameRoomStateChangeListNum() > 0) return true;
  bool tIsResult = false;
  ForEachSnapshot([&](const Snapshot& aiPlaying) {  // none waits, so this is at most the one being played
    tIsResult = static_cast<const CowBoyGameRoomInfo&>(*aiPlaying).egamestate() == GAME_STATE_RESULT;
  });
  return tIsResult;
}

bool roomstatemgr::IsToQueue(const CowBoyGameRoomInfo& aiPush) const {
  if (!aiPush.has_ihandid()) return false;
  // A push from between two hands shows nothing, so it isn't queued behind others. As one too many it would
  // make the table skip them, perhaps with the result.
  if (!MomentOf(aiPush) && GetGameRoomStateChangeListNum() > 0) return false;
  // A push that begins a state may come twice. Any other tells of somebody's act, so it always plays.
  const bool tBeginsState = aiPush.isroomstatechange() > 0;
  return !tBeginsState || miLastBegun != std::pair(aiPush.ihandid(), aiPush.egamestate());
}

void roomstatemgr::AddGameRoomStateChange(const cowboy::StateChange& aiStateChange) {
  const auto& tRoomInfo = aiStateChange->stcowboygameroominfo();
  const bool tIsToQueue = IsToQueue(tRoomInfo);
  logging::Line(
      " file=[roomstatemgr] fun=[AddGameRoomStateChange]; {} state=[{}] hand=[{}] room's hand=[{}] "
      "acting=[{}]",
      tIsToQueue ? "queued" : "dropped", tRoomInfo.egamestate(), tRoomInfo.ihandid(),
      miGameDesk.GetGameRoom()->GetGameHandId(), fmt::join(aiStateChange->vuuid(), " "));
  miNewsAt = NextOrder();  // also if the push isn't queued
  if (!tIsToQueue) return;
  if (tRoomInfo.isroomstatechange() > 0) miLastBegun = {tRoomInfo.ihandid(), tRoomInfo.egamestate()};
  AddGameRoomState(CreateGameStateObj({aiStateChange, aiStateChange->mutable_stcowboygameroominfo()}));
}

}  // namespace tableclient::cowboy
