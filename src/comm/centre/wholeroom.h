// Whether a table of the games with seats begins anew from a whole room. On the way here the record may have
// been overtaken: by pushes, or by what the player has done since it was asked for.
#pragma once

#include "comm/centre/protocolcenterbase.h"

namespace tableclient {

template <class Room>
Room ModelOf(const roomstatemgrbase::Snapshot& aiRecord) {
  Room tRoom;
  tRoom.SetGameRoomInfo(std::static_pointer_cast<typename Room::RoomInfo>(aiRecord));
  return tRoom;
}

// Whether the first room is the newer one: its hand has gone on, or been paused, the own user is to buy
// chips, or somebody who sits in both has acted.
template <class Room>
bool IsAhead(const Room& aiRoom, const Room& aiOther) {
  const auto tHand = [](auto& aiOf) { return std::pair(aiOf.GetGameHandId(), aiOf.GetGameRoomState()); };
  if (tHand(aiRoom) != tHand(aiOther)) return tHand(aiRoom) > tHand(aiOther);
  if (aiRoom.GetGamePauseTime().value_or(0) > aiOther.GetGamePauseTime().value_or(0)) return true;
  const bool tIsToBuy = aiRoom.GetUserbInForcedBuyIn() && !aiOther.GetUserbInForcedBuyIn();
  if (tIsToBuy && aiOther.GetStateStandby()) return true;
  for (int tPos = 0; tPos < aiRoom.GetSeatNum(); ++tPos) {
    const std::int64_t tUuid = aiRoom.GetUserUuidByPos(tPos);
    const auto tTurn = [=](auto& aiOf) {  // a pause's end begins it anew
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
      [&](const auto& aiPlayed) { tIsOutdated |= IsAhead(ModelOf<Room>(aiPlayed), tRoom); });
  return tIsOutdated;
}

// The own user, who has just sat down, may be missing in a record that was written before. The client asks
// for the whole room, which shows whether the seat is lost.
template <class Room>
void AskIfSeatIsLost(const tabledeskof<Room>& aiDesk, const roomstatemgrbase::Snapshot& aiRecord) {
  constexpr std::int64_t tLongest = 10'000;  // milliseconds
  const openrequests::Request* tAsked = GetOpenRequests().GetLast(Asked::Seat);
  if (!tAsked || Hub::GetSteadyMilliTime() - tAsked->miTime > tLongest) return;
  const bool tIsMissing =
      aiDesk.GetGameRoom()->GetStateStandby() && !ModelOf<Room>(aiRecord).GetStateStandby();
  if (tIsMissing && !IsUnsettled(Asked::Room)) aiDesk.GetRequests().AskForRoom();
}

enum class RoomUse { Ignore, AskAgain, Show, ShowAndAskAgain };

// The first reason that holds decides. Null: the answer brings no room.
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
