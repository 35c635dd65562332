// The rules by which a hold'em seat is read.
#include "texaspoker/player.h"

#include <algorithm>

#include "log.h"

namespace tableclient {

using namespace Tavorin_pb;

// From READY to DELEGATE, all states are of players in the hand. Who has folded is in a state without a name.
bool player::IsInHand(const Seat& aiSeat) {
  // The range test rests on the numeric order of the enum, so a state added between these two
  // would count as in the hand. A seat without a user fails whatever its state.
  const int tState = aiSeat.egamestate();
  return IsOccupied(aiSeat) && tState >= USER_GAME_STATE_READY && tState <= USER_GAME_STATE_DELEGATE;
}

player::Seat* player::GetUserGameInfoNetFromPagPosID(int aiPos) const {
  // Null covers two cases that only the log tells apart: no seats at all, or a position that has
  // none.
  if (Seat* tSeat = GetUserGameInfoByPos(aiPos)) return tSeat;
  if (GetSeatNum() == 0) {
    My_Scrp_log("GetUserGameInfoNetFromPagPosID no  GameRoomInfo or UserGameInfos = ");
  } else {
    My_Scrp_log("GetUserGameInfoNetFromPagPosID error tPosID = ", std::int64_t{aiPos} + 1);  // given: from 1
  }
  return nullptr;
}

bool player::GetStateStandby(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  return tSeat && tSeat->egamestate() != USER_GAME_STATE_STANDBY;
}

bool player::GetStateIsPlaying(UserId aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  if (!tSeat) return false;
  const int tState = tSeat->egamestate();
  My_Scrp_log(" file=[player] fun=[GetStateIsPlaying]; state", tState);
  // Presence is asked as well, so a seat whose record brings no state isn't taken for playing.
  return tSeat->has_egamestate() && tState != USER_GAME_STATE_STANDBY && tState != USER_GAME_STATE_WAIT;
}

int player::GetNotTemporarilyLeaveNums() const {
  return static_cast<int>(std::ranges::count_if(Record().vusergameinfos(), [](const Seat& aiSeat) {
    // A record that leaves the field out would read as 0, yet it isn't counted: only a sent value
    // below 1 says that the player is there.
    return IsOccupied(aiSeat) && aiSeat.has_btemporarilyleave() && aiSeat.btemporarilyleave() < 1;
  }));
}

void player::UpdateDelayData(const DelayData& aiData) {
  Seat* tSeat = GetUserGameInfoByUuid();
  // Without an own seat the data is dropped; otherwise all five fields are overwritten together.
  if (!tSeat) return;
  tSeat->set_idelaytotaltimes(aiData.aiDelayTotalTimes);
  tSeat->set_lacttime(aiData.aiActTime);
  tSeat->set_idelaylong(aiData.aiDelayLong);
  tSeat->set_idelaycost(aiData.aiDelayCost);
  tSeat->set_idelaysingletime(aiData.aiDelaySingleTime);
}

std::optional<int> player::GetPreActionState() const {
  return Maybe({}, [](const Seat& aiSeat) { return aiSeat.epreaction(); });
}

void player::SetPreActionState(int aiState) {
  if (Seat* tSeat = GetUserGameInfoByUuid()) tSeat->set_epreaction(aiState);
}

int player::NoFoldUserNum(const SeatRecords& aiUserGameInfos) {
  return static_cast<int>(std::ranges::count_if(aiUserGameInfos, IsInHand));
}

const player::Cards& player::GetUserCurrentHandsFromUuid(std::int64_t aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  // Without a seat this refers to the static default message, so the returned reference is valid
  // and the list empty. With one, it points into the room's record and shouldn't be kept once that
  // is replaced.
  return (tSeat ? *tSeat : Seat::default_instance()).vcurrenthands();
}

std::vector<player::HandCards> player::GetAllUserCurrentHandsEx(const SeatRecords& aiUserGameInfos) {
  std::vector<HandCards> tHands;
  for (const Seat& tSeat : aiUserGameInfos) {
    const Cards& tCards = tSeat.vcurrenthands();
    // The size is tested before the first two cards are read. A negative number marks a card that
    // isn't known, and further hole cards aren't looked at.
    const bool tIsKnown = tCards.size() >= 2 && tCards[0] >= 0 && tCards[1] >= 0;
    const int tState = tSeat.egamestate();
    const bool tIsLeftOut = tState == USER_GAME_STATE_BETTING || tState == USER_GAME_STATE_DELEGATE;  // given
    if (!IsInHand(tSeat) || tIsLeftOut || !tIsKnown) continue;
    My_Scrp_log(" file=[player] fun=[GetAllUserCurrentHandsEx]; user", tSeat.stuserinfo().uuid());
    // Stores pointers into the given seats, so these must outlive the result and stay unchanged
    // while it is used.
    tHands.push_back({tSeat.stuserinfo().uuid(), &tCards, &tSeat.vfoldcards()});
  }
  return tHands;
}

bool player::GetIsGameRoomFullSeat() const {
  // all_of is true for an empty list, so without the count a room with no seats yet would be
  // reported as full.
  return GetSeatNum() > 0 && std::ranges::all_of(Record().vusergameinfos(), IsOccupied);
}

}  // namespace tableclient
