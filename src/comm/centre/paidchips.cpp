#include "comm/centre/paidchips.h"

#include <algorithm>

namespace tableclient {

void paidchips::Follow(const Seat& aiSeat, bool aiIsAskedFor) {
  const std::int64_t tLowest = miLowestStack.value_or(aiSeat.miStack);
  const bool tHasRisen = aiSeat.miStack > tLowest && !aiSeat.miIsUnconfirmed;
  if (miState != State::None && tHasRisen) miState = State::Arrived;
  if (AreComing() && (HasNextHandBegun(aiSeat.miHandState) || !aiSeat.miIsTaken)) miState = State::Missed;
  const bool tAreToCome = aiIsAskedFor || AreComing();
  miLowestStack = tAreToCome ? std::min(tLowest, aiSeat.miStack) : aiSeat.miStack;
}

// Hands may have no number, but the state falls as one ends: after 3 4 5 1, say, 2 is the next hand's. Who
// buys in state 1 waits for one hand more, as the first may have begun on the server before he bought.
bool paidchips::HasNextHandBegun(int aiHandState) {
  constexpr int tBeforeHand = 1;
  const bool tHasBegun = aiHandState > tBeforeHand && aiHandState < miHighestHandState;
  miHighestHandState = std::max(miHighestHandState, aiHandState);
  return tHasBegun;
}

}  // namespace tableclient
