// At the games with seats: whether and how the table begins anew from a whole room that has come. Since the
// server wrote it, pushes may have shown more, and the player may have done something that it lacks.
#pragma once

#include "comm/centre/messagedesk.h"

namespace tableclient {

template <class Room>
Room ModelOf(const roomstatemgrbase::Snapshot& aiRecord) {
  Room tRoom;
  tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiRecord));
  return tRoom;
}

// Whether a room was written later than another one.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  if (tHand(aiRoom) != tHand(aiOther)) return tHand(aiRoom) > tHand(aiOther);
  // In the same state of the same hand it is later if the hand was paused since,
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  // if the own user, who had a seat already, has to buy chips by now,
  const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsToBuy && aiOther.GetStateStandby()) return true;
  // or if somebody who sits in both rooms has acted, or has got new time to act, as after a pause.
  for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
    const auto tTurn = [=](auto& aiOf) {
      return std::pair(aiOf.GetUserGameStateByUuid(tUuid), aiOf.GetUserActionTime(tUuid));
    };
    if (aiOther.GetStateStandby(tUuid) && tTurn(aiRoom) > tTurn(aiOther)) return true;
  }
  return false;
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
  const bool tIsMissing =
      aiDesk.GetGameRoom()->GetStateStandby() && !ModelOf<Room>(aiRecord).GetStateStandby();
  if (tIsMissing && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
}

// What to do with the answer to a request for the whole room. With neither it is ignored.
struct RoomUse {
  bool miIsShown = false;
  bool miIsAskedAgain = false;  // since it lacks something
  bool IsComplete() const { return miIsShown && !miIsAskedAgain; }
};

template <class Room>
RoomUse ChooseRoomUse(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord,
                      const openrequests::Answered& aiRequest) {
  const auto tHasSince = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, aiRequest); };
  // Since the room was asked for, the player has decided, or bought time: it would ask for that once more.
  const bool tLacksTurn = tHasSince(Asked::Decision) || tHasSince(Asked::Time);
  // Or he has bought chips, or sat down: that may be missing.
  const bool tLacksSeat = GetPurchases().HasNewsSince(aiRequest.miOrder) || tHasSince(Asked::Seat);
  // A room that nobody waits for may be older than the last push.
  const bool tIsAwaited = aiRequest.IsFirstAnswer();
  if (tIsAwaited && tLacksTurn) return {.miIsAskedAgain = true};
  if (!aiRecord || (!tIsAwaited && IsOutdated(aiDesk, aiRecord))) return {};
  return {.miIsShown = true, .miIsAskedAgain = aiRequest.IsAsked() && tLacksSeat};
}

// The table drops what it plays, and shows that room.
template <class Room>
void BeginAnew(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord,
               const openrequests::Answered& aiRequest, RoomUse aiUse) {
  // A repeated answer may lack a seat just taken: that is seen only before the room replaces the model.
  if (!aiRequest.IsFirstAnswer()) AskIfSeatIsLost(aiDesk, aiRecord);
  aiDesk.GetRoomStateMgr()->ReconnectUpdate(aiRecord);
  // What was pushed since the server wrote the room is played again, unless a newer room is on its way.
  if (!aiRequest.IsAsked() || aiUse.miIsAskedAgain) return;
  aiDesk.GetRoomStateMgr()->PlayAgain([&](const roomstatebase& aiState) {
    return IsAhead(ModelOf<Room>(aiState.GetSnapshot()), *aiDesk.GetGameRoom());
  });
}

}  // namespace tableclient
