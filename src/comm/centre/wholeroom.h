// At the games with seats: what the table takes of a whole room that has come. Since the server wrote it,
// pushes may have shown more, and the player may have done something that it lacks.
#pragma once

#include "comm/centre/messagedesk.h"

namespace tableclient {

template <class Room>
Room ModelOf(const roomstatemgrbase::Snapshot& aiRecord) {
  Room tRoom;
  tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiRecord));
  return tRoom;
}

// Of two rooms in the same state of the same hand: whether the first one shows something that came later.
template <class Room>
bool HasGoneOn(const Room& aiRoom, const Room& aiOther) {
  // The hand was paused since.
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  // The own user, who had a seat already, has to buy chips by now.
  const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsToBuy && aiOther.GetStateStandby()) return true;
  // Somebody who sits in both rooms has acted, or has got new time to act, as after a pause.
  for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
    const auto tTurn = [=](auto& aiOf) {
      return std::pair(aiOf.GetUserGameStateByUuid(tUuid), aiOf.GetUserActionTime(tUuid));
    };
    if (aiOther.GetStateStandby(tUuid) && tTurn(aiRoom) > tTurn(aiOther)) return true;
  }
  return false;
}

// Whether a room was written later than another one. A hand's states are numbered as they follow each other.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  return tHand(aiRoom) == tHand(aiOther) ? HasGoneOn(aiRoom, aiOther) : tHand(aiRoom) > tHand(aiOther);
}

// Whether the table shows, or is about to show, something that has happened since that record was written.
template <class Room>
bool IsOutdated(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  const Room tRoom = ModelOf<Room>(aiRecord);
  bool tIsOutdated = IsAhead(*aiDesk.GetGameRoom(), tRoom);
  aiDesk.GetRoomStateMgr()->ForEachSnapshot(  // the pushes that play or wait
      [&](const auto& aiPlayed) { tIsOutdated |= IsAhead(ModelOf<Room>(aiPlayed), tRoom); });
  return tIsOutdated;
}

// For a record that nobody has asked for. If it lacks the own user, who asked to sit in the last ten seconds,
// it was written before that, or the seat is lost: the client asks for the whole room, which tells.
template <class Room>
void AskIfSeatIsLost(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  constexpr std::int64_t tLongest = 10'000;  // milliseconds
  const openrequests::Request* tAsked = GetOpenRequests().GetLast(Asked::Seat);
  if (!tAsked || Hub::GetSteadyMilliTime() - tAsked->miTime > tLongest) return;
  const bool tIsGone = aiDesk.GetGameRoom()->GetStateStandby() && !ModelOf<Room>(aiRecord).GetStateStandby();
  if (tIsGone && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
}

enum class WholeRoom {
  Outdated,    // the table shows more already, and goes on
  Incomplete,  // it may lack what the player has done since, and may not be shown: another one has to be
  Complete     // the table has begun anew from it, and needs no other
};

// Shows a whole room, unless the table would fall back by it. Awaited, as the first answer to a request, it
// may be older than what was pushed since: that is then played again. Any other one has to be as new as the
// table.
template <class Room>
WholeRoom ShowWholeRoom(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord,
                        const openrequests::Answered& aiRequest) {
  const auto tHasSince = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, aiRequest); };
  const bool tIsAwaited = aiRequest.IsFirstAnswer();
  // The player has decided since, or bought time. This room would ask him for that again: it isn't shown.
  if (tIsAwaited && (tHasSince(Asked::Decision) || tHasSince(Asked::Time))) return WholeRoom::Incomplete;
  const bool tIsNewEnough = aiRecord && (tIsAwaited || !IsOutdated(aiDesk, aiRecord));
  if (!tIsNewEnough) return WholeRoom::Outdated;

  GetOpenRequests().SettleByRoom(aiRequest);  // it shows what came of earlier requests
  // Whether it lacks a seat just taken is seen only before it replaces the model's record.
  if (!tIsAwaited) AskIfSeatIsLost(aiDesk, aiRecord);
  aiDesk.GetRoomStateMgr()->ReconnectUpdate(aiRecord);   // in place of all that plays or waits
  if (!aiRequest.IsAsked()) return WholeRoom::Complete;  // nobody knows what it may lack

  // The player has sat down since, or bought chips: it may lack that. The next room has it, and the pushes.
  if (tHasSince(Asked::Seat) || GetPurchases().HasNewsSince(aiRequest.miOrder)) return WholeRoom::Incomplete;
  // What was pushed since the server wrote it is played again.
  aiDesk.GetRoomStateMgr()->PlayAgain([&](const roomstatebase& aiState) {
    return IsAhead(ModelOf<Room>(aiState.GetSnapshot()), *aiDesk.GetGameRoom());
  });
  return WholeRoom::Complete;
}

}  // namespace tableclient
