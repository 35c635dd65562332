/*
 * Turns the stored room record into answers for the table, and deciphers the own user's cards as a
 * record comes in. Storing passes the record to the base class first and then rewrites the own
 * seat inside the stored copy, so later readers find the cards there. The other answers are worked
 * out anew at each call from the record, the base info or the last bill.
 */
#include "pofcpoker/game/gameroompofc.h"

#include <array>

#include "comm/room/amount.h"

namespace tableclient {

void gameroompofc::DoMagicDeal(RoomInfo& aiRoomInfo) {
  for (Seat& tSeat : Records::Seats(aiRoomInfo)) DoMagicDealHand(tSeat);
}

void gameroompofc::DoMagicDealHand(Seat& aiSeat) {
  if (aiSeat.stuserinfo().uuid() != GetSelfUuid()) return;
  // The ciphered bytes and the cards are separate fields of the seat, so the first stay as they
  // came.
  owncards::Show(miOwnCards.Decipher(aiSeat.vcurrentplacingcardsbyte()), *aiSeat.mutable_vinplacingcards());
}

bool gameroompofc::ValidateMagicDateEx(std::span<const std::int64_t> aiNumbers,
                                       std::optional<std::int64_t> aiHandId) const {
  const std::array tIds{GetSelfUuid(), GetGameRoomId(), aiHandId.value_or(GetGameHandId())};
  // The size is tested first because last(3) needs at least three numbers. For user 7, room 20 and
  // hand 5, the list {12, 30, 7, 20, 5} passes; the order of the three counts.
  return aiNumbers.size() >= tIds.size() && std::ranges::equal(aiNumbers.last(tIds.size()), tIds);
}

bool gameroompofc::StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) {
  // The base class has to store the record before the next line, which deciphers what
  // GetGameRoomInfo returns.
  if (!seatedroom::StoreGameRoomInfo(aiRoomInfo)) return false;
  DoMagicDeal(*GetGameRoomInfo());
  return true;
}

int gameroompofc::GetMaxUserNum() const {
  const int tSeats = Of(&BaseInfo::iroomseats);
  return tSeats == 2 || tSeats == 3 ? tSeats : 0;
}

bool gameroompofc::GetRoomCanKickOtherStand(UserId aiUuid) const {
  return GetStateStandby(aiUuid) && (GetIsAllowExitAnytime() || !GetIsGameStart() || GetGameHandId() == 0);
}

std::optional<int> gameroompofc::GetGameRoomState() const {
  // Without a record there is no state at all, which callers can tell from a state numbered 0.
  return GetGameRoomInfo() ? std::optional<int>(GetGameRoomInfo()->eofcroomgamestate()) : std::nullopt;
}

bool gameroompofc::GetUserShowPokerMarker() const {
  return GetRemainStackByUuid() > 0 && !GetIsFantasyState() && GetGameHandId() > 0;
}

std::int64_t gameroompofc::GetlMinCoinToContinue() const {
  // A minimum of 50 points at 20 chips a point makes 1000 chips.
  return Amount(Exact{GetGameRoomPoint()} * GetlMinimumToContinue());
}

std::vector<TavorinHttpBillOFC_pb::UserOfcBillInfoNet> gameroompofc::GetPlayersBillInfoOfByRoom() const {
  if (!GetGetBillInfoByRoom()) return {};
  const auto& tRows = GetGetBillInfoByRoom()->stofcbillinfonet().vuserofcbillinfonet();
  return {tRows.begin(), tRows.end()};
}

}  // namespace tableclient
