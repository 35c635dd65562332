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

void paidchips::Follow(const tableroombase& aiRoom, bool aiIsUnderWay, bool aiIsServersStack) {
  const std::int64_t tStack = aiRoom.GetRemainStackByUuid();
  const std::int64_t tLowest = std::min(miLowestStack.value_or(tStack), tStack);
  if (IsAnyPaid() && aiIsServersStack && tStack > tLowest) miState = State::Arrived;

  // Hands may have no number, but the state falls as one ends: after 3 4 5 1, say, 2 is the next hand's. Who
  // buys in state 1 waits for one hand more, as the first may have begun on the server before he bought.
  constexpr int tBeforeHand = 1;
  const int tHandState = aiRoom.GetGameRoomState().value_or(0);
  const bool tIsNextHand = tHandState > tBeforeHand && tHandState < miHighestHandState;
  miHighestHandState = std::max(miHighestHandState, tHandState);
  if (miState == State::Coming && (tIsNextHand || !aiRoom.GetStateStandby())) miState = State::Missed;

  miLowestStack = aiIsUnderWay || miState == State::Coming ? tLowest : tStack;
}

bool paidchips::AreForLack(const tableroombase& aiRoom) const {
  const bool tIsPaidDemand = miPaidDemand > 0 && miPaidDemand == DemandOf(aiRoom);
  return miState == State::Coming || (IsAnyPaid() && tIsPaidDemand);
}

bool paidchips::AreOverdue(const tableroombase& aiRoom) const {
  if (miState == State::Arrived || !AreForLack(aiRoom)) return false;
  if (!aiRoom.OpensForcedBuyin()) return false;  // no demand, or the cowboy table's: that opens no dialog
  constexpr int tSeconds = 10;  // since he paid, and since the room began to demand what it demands now
  return ForcedBuyinSeconds(aiRoom) >= tSeconds && Hub::GetSteadyMilliTime() - miPaidAt >= tSeconds * 1000;
}

}  // namespace tableclient
