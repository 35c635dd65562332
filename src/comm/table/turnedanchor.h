// Seats turn round the table, so that the own one is at the bottom. Each game gives the order of the anchors
// between which they move; whose anchor isn't in it, as stud's dealer, stays. Anchors are counted from 0.
#pragma once

#include <algorithm>
#include <span>

namespace tableclient {

// The anchor at which a seat is drawn when the own one is at the order's first. Both arguments are anchors
// before any turn, when each seat is at the anchor of its own number. In the order 1, 4, 2, 3, with the own
// seat at 4, seat 4 is drawn at 1, seat 2 at 4, seat 3 at 2 and seat 1 at 3.
inline int TurnedAnchor(std::span<const int> aiOrder, int aiAnchor, int aiOwnAnchor) {
  const auto tSeat = std::ranges::find(aiOrder, aiAnchor);
  const auto tOwn = std::ranges::find(aiOrder, aiOwnAnchor);
  if (tSeat == aiOrder.end() || tOwn == aiOrder.end()) return aiAnchor;
  return aiOrder[(tSeat - tOwn + std::ssize(aiOrder)) % std::ssize(aiOrder)];
}

}  // namespace tableclient
