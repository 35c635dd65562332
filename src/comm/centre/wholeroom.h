// What a table of the games with seats does with a whole room. It begins anew from that, unless the record is
// older than what the table shows, or than what the player has done.
#pragma once

#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

template <class Room>
Room ModelOf(const roomstatemgrbase::Snapshot& aiRecord) {
  Room tRoom;
  tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiRecord));
  return tRoom;
}

// Since the other room was written the hand has gone on, or been paused, the own user is to buy chips, or
// somebody who sits in both has acted.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  if (tHand(aiRoom) != tHand(aiOther)) return tHand(aiRoom) > tHand(aiOther);
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsToBuy && aiOther.GetStateStandby()) return true;
  for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
    const auto tTurn = [=](auto& aiOf) {  // the end of a pause moves its beginning
      return std::pair(aiOf.GetUserGameStateByUuid(tUuid), aiOf.GetUserActionTime(tUuid));
    };
    if (aiOther.GetStateStandby(tUuid) && tTurn(aiRoom) > tTurn(aiOther)) return true;
  }
  return false;
}

// The table shows, or is about to show, what has happened since that record was written.
template <class Room>
bool IsOutdated(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  const Room tRoom = ModelOf<Room>(aiRecord);
  bool tIsOutdated = IsAhead(*aiDesk.GetGameRoom(), tRoom);
  aiDesk.GetRoomStateMgr()->ForEachSnapshot(
      [&](const auto& aiNewer) { tIsOutdated |= IsAhead(ModelOf<Room>(aiNewer), tRoom); });
  return tIsOutdated;
}

// Who has just sat down may be missing in a record that was written before. The client asks for the whole
// room, which shows whether the seat is lost.
template <class Room>
void AskIfSeatIsLost(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  constexpr std::int64_t tLatest = 10'000;  // milliseconds
  const openrequests::Request* tSeat = GetOpenRequests().GetLast(Asked::Seat);
  if (!tSeat || Hub::GetSteadyMilliTime() - tSeat->miTime > tLatest) return;
  const bool tIsMissing =
      aiDesk.GetGameRoom()->GetStateStandby() && !ModelOf<Room>(aiRecord).GetStateStandby();
  if (tIsMissing && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
}

enum class RoomUse { Ignore, AskAgain, Show, ShowAndAskAgain };

// The first reason that holds decides. Without a record the answer brings no room.
template <class Room>
RoomUse ChooseRoomUse(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord,
                      const openrequests::Answered& aiRequest) {
  const auto tHasLater = [&](Asked aiWhat) { return GetOpenRequests().HasLater(aiWhat, aiRequest); };
  // The player has decided since, or bought time, and would be asked to do it once more.
  if (aiRequest.IsFirstAnswer() && (tHasLater(Asked::Decision) || tHasLater(Asked::Time)))
    return RoomUse::AskAgain;
  if (!aiRecord) return RoomUse::Ignore;
  // What nobody waits for may be older than the last push.
  if (!aiRequest.IsFirstAnswer() && IsOutdated(aiDesk, aiRecord)) return RoomUse::Ignore;
  // A seat that has been taken since, or chips that have been bought, may be missing.
  const bool tIsMissing = GetPurchases().HasNewsSince(aiRequest.miOrder) || tHasLater(Asked::Seat);
  return aiRequest.IsAsked() && tIsMissing ? RoomUse::ShowAndAskAgain : RoomUse::Show;
}

}  // namespace tableclient
