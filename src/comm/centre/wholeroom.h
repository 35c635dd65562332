// What a table with seats does when a whole room comes, the server's record of all that the table shows.
// protocolcenterrooms calls ShowWholeRoom for that. Often more has happened since the server wrote the room:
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

// Whether aiRoom is newer than aiOther: further in the hand, or with a later pause, demand for chips or turn.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  // A later hand, or a later state of it. (Where a server doesn't number its hands, a new one seems earlier
  // than the end of the last, and its first records may be dropped.)
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  if (tHand(aiRoom) != tHand(aiOther)) return tHand(aiRoom) > tHand(aiOther);
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  // Only aiRoom demands chips of the own user, who has a seat (GetStateStandby) in both.
  const bool tIsNewDemand = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsNewDemand && aiOther.GetStateStandby()) return true;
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

// A record that comes unasked or once more may lack the own seat, though the table shows it. Then the player
// has lost that seat, unless he asked for it within the last ten seconds: the record may be from before that,
// so the client asks for the whole room to find out.
template <class Room, class Record>
void AskIfSeatIsLost(const tabledeskof<Room>& aiDesk, const std::shared_ptr<Record>& aiRecord) {
  const openrequests::Request* tAsked = GetOpenRequests().GetLast(Asked::Seat);
  const bool tMayBeOlder = tAsked && Hub::GetSteadyMilliTime() - tAsked->miTime <= 10'000;
  if (!tMayBeOlder) return;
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
  const bool tIsFirst = aiRequest.IsFirstAnswer();  // else the room comes once more, or unasked
  const auto tHasSince = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, aiRequest); };

  // Is the room shown? The first answer to a request is, even if the table is ahead of it; but not if the
  // player has decided or bought time since he asked for the room, which would ask him again.
  if (tIsFirst && (tHasSince(Asked::Decision) || tHasSince(Asked::Time))) return WholeRoom::Incomplete;
  if (!aiRecord) return WholeRoom::Dropped;
  if (!tIsFirst && IsOutdated(aiDesk, aiRecord)) return WholeRoom::Dropped;

  GetOpenRequests().SettleByRoom(aiRequest);            // the room shows what came of earlier requests
  if (!tIsFirst) AskIfSeatIsLost(aiDesk, aiRecord);     // compares it with what the table still shows
  aiDesk.GetRoomStateMgr()->ReconnectUpdate(aiRecord);  // shows it in the place of what plays or waits

  // Does it lack anything? If nobody has asked for the room, nothing tells since when it may.
  if (!aiRequest.IsAsked()) return WholeRoom::Complete;
  // The player has asked for a seat or bought chips since. The next room has the dropped pushes, too.
  if (tHasSince(Asked::Seat) || GetPurchases().HasNewsSince(aiRequest.miOrder)) return WholeRoom::Incomplete;
  // The hand state machine has kept the pushes that came meanwhile: those ahead of the room play now.
  aiDesk.GetRoomStateMgr()->PlayAgain([&](const roomstatebase& aiPush) {
    return IsAhead(ModelOf<Room>(aiPush.GetSnapshot()), *aiDesk.GetGameRoom());
  });
  return WholeRoom::Complete;
}

}  // namespace tableclient
