#include "comm/centre/paidchips.h"

#include "comm/room/timeleft.h"

namespace tableclient {

// The room's demand for chips, known by the moment at which it began. 0: there is none.
static std::int64_t DemandOf(const tableroombase& aiRoom) {
  return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
}

void paidchips::SetPaid(const tableroombase& aiRoom) {
  miState = State::Coming;
  miHighestHandState = 0;
  miPaidAt = Hub::GetSteadyMilliTime();
  miPaidDemand = DemandOf(aiRoom);
}

// Hands may have no number, but their state rises from 2, and is 1 between two of them:
//
//   3 4 5 1 2       he pays in a hand, and the 2 begins the next one
//   1 2 3 4 5 1 2   he pays between two: the last 2 counts, as the first hand may have begun before
bool paidchips::HasNextHandBegun(const tableroombase& aiRoom) {
  const int tHandState = aiRoom.GetGameRoomState().value_or(0);
  miHighestHandState = std::max(miHighestHandState, tHandState);
  return tHandState > 1 && tHandState < miHighestHandState;
}

void paidchips::Follow(const tableroombase& aiRoom, bool aiIsUnderWay, bool aiIsServersStack) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const std::int64_t tLowest = std::min(miLowestStack.value_or(tStack), tStack);
  const bool tHasMissed = HasNextHandBegun(aiRoom) || !aiRoom.GetStateStandby();
  if (HasPaid() && aiIsServersStack && tStack > tLowest) miState = State::Arrived;
  if (miState == State::Coming && tHasMissed) miState = State::Missed;
  miLowestStack = aiIsUnderWay || miState == State::Coming ? tLowest : tStack;
}

bool paidchips::IsLackPaid(const tableroombase& aiRoom) const {
  const bool tIsPaidDemand = miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom);
  return miState == State::Coming || (HasPaid() && tIsPaidDemand);
}

bool paidchips::AreOverdue(const tableroombase& aiRoom) const {
  if (miState == State::Arrived || !IsLackPaid(aiRoom)) return false;
  if (!aiRoom.OpensForcedBuyin()) return false;  // no demand, or the cowboy table's: that opens no dialog
  constexpr int tSeconds = 10;  // since he paid, and since the room began to demand what it demands now
  return ForcedBuyinSeconds(aiRoom) >= tSeconds && Hub::GetSteadyMilliTime() - miPaidAt >= tSeconds * 1000;
}

}  // namespace tableclient
