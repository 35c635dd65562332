// The answers to sitting down and to buying chips bring the own seat. Each game's protocol centre asks here
// whether that seat still counts, and those of the games with seats let the table take it.
#pragma once

#include "comm/centre/openrequests.h"
#include "comm/centre/purchases.h"
#include "comm/desk/tabledesk.h"
#include "log.h"

namespace tableclient {

// Whether the own seat that an answer brings is out of date. For example:
//   The player asks for a seat, then to stand up. Now the first answer comes.
//   He asks for a seat. A whole room shows it first, and he buys chips. Now the answer comes, without them.
inline bool IsSeatOutdated(const tableroombase& aiRoom, const openrequests::Answered& aiRequest) {
  return GetOpenRequests().HasLater(Asked::StandUp, aiRequest) ||
         (aiRoom.GetStateStandby() && GetPurchases().HasNewsSince(aiRequest.miOrder));
}

// Over the socket an answer names no request, and counts for the oldest purchase that still expects one:
//   The player buys chips. The answer is lost, but the room shows that his seat waits for the creator's word.
//   The creator refuses. The player stands up, sits down again, and buys once more.
//   Now the answer to the second purchase comes, and counts for the first.
inline bool MayBeOfLaterPurchase(const openrequests::Answered& aiPurchase) {
  const bool tIsOverSocket = aiPurchase.miSeqNo == 0;
  const bool tWasSettled = !aiPurchase.miIsOpen;  // something had told already what came of the purchase
  return tIsOverSocket && tWasSettled && aiPurchase.miIsExpected;  // expected: no answer had come
}

// Whether an answer is about chips for a former seat. For example:
//   The player asks for chips, stands up, and asks for a seat again. Now the answer about the chips comes.
inline bool IsOfFormerSeat(const openrequests::Answered& aiPurchase) {
  if (MayBeOfLaterPurchase(aiPurchase)) return false;  // which may be for the new seat
  return GetOpenRequests().HasLater(Asked::Seat, aiPurchase);
}

// Given: a user's place among a message's seats, counted from 1, and the seat; 0 and null for who has none.
template <class Seats>
auto GetPosIdAndUserGameInfoNet(std::int64_t aiUuid, const Seats& aiSeats) {
  const int tPos = aiSeats.GetUserPosByUuid(aiUuid);
  if (tPos < 0) My_Scrp_log(" file=[protocolcenter] fun=[getposidandusergameinfonet]; no seat of", aiUuid);
  return std::pair(tPos + 1, aiSeats.GetUserGameInfoByPos(tPos));
}

// Gives the table the own seat out of an answer's room, and nothing else of that. False: the room lacks it.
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
  if (!tHasSeat) GetOpenRequests().Reopen(aiRequest);  // so the client soon asks for the whole room
  return tHasSeat;
}

// A purchase was accepted. True: the table has taken the own seat from the answer.
template <class Room>
bool TakePurchase(tabledeskof<Room>& aiDesk, std::shared_ptr<typename Room::RoomInfo> aiRoomInfo,
                  const openrequests::Answered& aiPurchase) {
  if (IsOfFormerSeat(aiPurchase)) {
    aiDesk.GetRequests().AskForRoom();  // which alone shows whether the new seat gets the chips
    return false;
  }
  GetPurchases().OnAccepted(*aiDesk.GetGameRoom());
  return TakeOwnSeat(aiDesk, std::move(aiRoomInfo));
}

}  // namespace tableclient
