// What a table with seats does when a whole room comes, the server's record of all that the table shows.
// protocolcenterseated calls ShowWholeRoom for that. Often more has happened since the server wrote the room:
//
//   second 0   the client asks for the room, because the table may have missed something
//   second 1   the server writes it: Ann has to act
//   second 2   a push comes, in which she has folded: it is ahead of the room
//   second 3   the room comes
//
// The table begins anew from the room, and then plays the push again: Ann folds. The room may also lack what
// the player himself has done since second 0. Then the client asks for another one:
// - If he has sat down, or bought chips, the table shows the first room until the second comes.
// - If he has decided in the hand, or bought time, it waits for the second: the first would ask him again.
//
// So it is with the first answer to a request. A room that comes once more, or that the server sends unasked,
// is shown only if nothing on the table is ahead of it.
#pragma once

#include "comm/centre/messagedesk.h"

namespace tableclient {

// A room model of its own, to ask about a record (a Snapshot) that the table doesn't show.
template <class Room>
Room ModelOf(const roomstatemgrbase::Snapshot& aiRecord) {
  Room tRoom;
  tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiRecord));
  return tRoom;
}

// Whether aiRoom is further in the hand than aiOther, or shows a later pause, demand for chips or turn.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  // A later hand, or a later state of it. (Where a server doesn't number its hands, a new one seems earlier
  // than the end of the last, and its first records may be dropped.)
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  if (tHand(aiRoom) != tHand(aiOther)) return tHand(aiRoom) > tHand(aiOther);
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  // Only aiRoom demands chips of the own user, though he has a seat (GetStateStandby) in aiOther, too.
  const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsToBuy && aiOther.GetStateStandby()) return true;
  // Somebody has acted (a user's state only rises in a hand), or has got new time to act, as after a pause.
  for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
    const auto tTurn = [=](auto& aiOf) {
      return std::pair(aiOf.GetUserGameStateByUuid(tUuid), aiOf.GetUserActionTime(tUuid));
    };
    if (aiOther.GetStateStandby(tUuid) && tTurn(aiRoom) > tTurn(aiOther)) return true;
  }
  return false;
}

// Whether anything on the table is ahead of that record: what it shows, or a push that plays or waits.
template <class Room>
bool IsOutdated(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  const Room tRoom = ModelOf<Room>(aiRecord);
  bool tIsOutdated = IsAhead(*aiDesk.GetGameRoom(), tRoom);
  aiDesk.GetRoomStateMgr()->ForEachSnapshot(
      [&](const auto& aiPush) { tIsOutdated |= IsAhead(ModelOf<Room>(aiPush), tRoom); });
  return tIsOutdated;
}

// The table shows the own seat, but a record that nobody waits for lacks that seat. If the player asked for
// the seat in the last ten seconds, the record may just be older: the client asks for the whole room to know.
template <class Room>
void AskIfSeatIsLost(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  const openrequests::Request* tAsked = GetOpenRequests().GetLast(Asked::Seat);
  if (!tAsked || Hub::GetSteadyMilliTime() - tAsked->miTime > 10'000) return;  // the record is right
  const bool tIsGone = aiDesk.GetGameRoom()->GetStateStandby() && !ModelOf<Room>(aiRecord).GetStateStandby();
  if (tIsGone && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
}

enum class WholeRoom {
  Dropped,     // the table goes on as it was
  Incomplete,  // shown or not, it lacks what the player has done since: the caller asks for another one
  Complete     // the table has begun anew from it
};

template <class Room>
WholeRoom ShowWholeRoom(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord,
                        const openrequests::Answered& aiRequest) {
  const auto tHasSince = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, aiRequest); };
  const bool tIsFirst = aiRequest.IsFirstAnswer();  // else the room comes once more, or unasked
  const bool tHasActed = tHasSince(Asked::Decision) || tHasSince(Asked::Time);  // since that request
  // A first answer is shown even if the table is ahead of it: one from before he acted would ask him again.
  if (tIsFirst && tHasActed) return WholeRoom::Incomplete;
  // Any other room is compared with the table, which is ahead once the server has accepted what he did.
  if (!aiRecord || (!tIsFirst && IsOutdated(aiDesk, aiRecord))) return WholeRoom::Dropped;

  GetOpenRequests().SettleByRoom(aiRequest);             // it shows what came of earlier requests
  if (!tIsFirst) AskIfSeatIsLost(aiDesk, aiRecord);      // compares it with what the table shows until now
  aiDesk.GetRoomStateMgr()->ReconnectUpdate(aiRecord);   // shows it, and drops the pushes that play or wait
  if (!aiRequest.IsAsked()) return WholeRoom::Complete;  // no request tells since when it may lack something

  // The room lacks a seat or chips that the player has got since. The dropped pushes needn't play again, as
  // the next room has them.
  if (tHasSince(Asked::Seat) || GetPurchases().HasNewsSince(aiRequest.miOrder)) return WholeRoom::Incomplete;
  // The hand state machine has kept the pushes that came while the room was on its way. Those that are ahead
  // of the room wait once more for their turn.
  aiDesk.GetRoomStateMgr()->PlayAgain([&](const roomstatebase& aiPush) {
    return IsAhead(ModelOf<Room>(aiPush.GetSnapshot()), *aiDesk.GetGameRoom());
  });
  return WholeRoom::Complete;
}

}  // namespace tableclient
