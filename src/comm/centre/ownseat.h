// The answers to sitting down and to buying chips bring the own user's seat. The protocol centres ask here
// whether that still counts. At the games with seats the table then takes it: TakeNewSeat, TakeSeatWithChips.
#pragma once

#include "comm/centre/openrequests.h"
#include "comm/centre/purchases.h"
#include "comm/desk/tabledesk.h"
#include "log.h"

namespace tableclient {

// Whether the own seat that an answer brings is out of date.
inline bool IsSeatOutdated(const tableroombase& aiRoom, const openrequests::Answered& aiRequest) {
  const bool tHasAskedToLeave = GetOpenRequests().HasLater(Asked::StandUp, aiRequest);
  // The table shows the seat already, and there was news of bought chips since: the answer lacks that.
  const bool tHasNewerChips = aiRoom.GetStateStandby() && GetPurchases().HasNewsSince(aiRequest.miOrder);
  return tHasAskedToLeave || tHasNewerChips;
}

// Whether a purchase was for a former seat. If its answer may be a later purchase's, the chips count as the
// new seat's: else a dialog might sell them there once more.
inline bool IsOfFormerSeat(const openrequests::Answered& aiPurchase) {
  return !aiPurchase.MayBeOfLaterRequest() && GetOpenRequests().HasLater(Asked::Seat, aiPurchase);
}

// Given: finds a user's seat in a message. Gives its number, from 1, and the seat; 0 and null if he has none.
template <class Seats>
auto GetPosIdAndUserGameInfoNet(std::int64_t aiUuid, const Seats& aiSeats) {
  const int tPos = aiSeats.GetUserPosByUuid(aiUuid);
  if (tPos < 0) My_Scrp_log(" file=[protocolcenter] fun=[getposidandusergameinfonet]; no seat of", aiUuid);
  return std::pair(tPos + 1, aiSeats.GetUserGameInfoByPos(tPos));
}

// The table takes its own user's seat from an answer's room, and nothing else. False: the room lacks it.
template <class Room>
bool TakeOwnSeat(tabledeskof<Room>& aiDesk, std::shared_ptr<typename Room::RoomInfo> aiRoomInfo) {
  const typename Room::Seats tSeats(std::move(aiRoomInfo));
  const auto tOwn = GetPosIdAndUserGameInfoNet(aiDesk.GetGameRoom()->GetUuid(), tSeats);
  if (!tOwn.second) return false;
  aiDesk.UpdateSeats([&](auto& aiSeats) { aiSeats.UpdateUserInfoByPos(tOwn.first - 1, *tOwn.second); });
  return true;
}

// The player was let sit down. True: the table has taken his seat from the answer.
template <class Room>
bool TakeNewSeat(tabledeskof<Room>& aiDesk, std::shared_ptr<typename Room::RoomInfo> aiRoomInfo,
                 const openrequests::Answered& aiRequest) {
  if (IsSeatOutdated(*aiDesk.GetGameRoom(), aiRequest)) return false;
  const bool tHasSeat = TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
  if (!tHasSeat) GetOpenRequests().Reopen(aiRequest);  // then the client soon asks for the whole room
  return tHasSeat;
}

// A purchase was accepted. True: the table has taken the own seat from the answer.
template <class Room>
bool TakeSeatWithChips(tabledeskof<Room>& aiDesk, std::shared_ptr<typename Room::RoomInfo> aiRoomInfo,
                       const openrequests::Answered& aiPurchase) {
  if (IsOfFormerSeat(aiPurchase)) {
    aiDesk.GetRequests().AskForRoom();  // only the whole room shows whether the new seat gets the chips
    return false;
  }
  GetPurchases().OnAccepted(*aiDesk.GetGameRoom());   // notes the demand for chips that the seat still shows
  return TakeOwnSeat(aiDesk, std::move(aiRoomInfo));  // if the answer lacks it, a push brings the chips
}

}  // namespace tableclient
