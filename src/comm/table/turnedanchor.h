// Seats turn round the table, so that the own one is at the bottom. Each game gives the order of the anchors
// between which they move; whose anchor isn't in it, as stud's dealer, stays.
#pragma once

#include <algorithm>
#include <span>

namespace tableclient {

// The anchor at which a seat is drawn when the own one is at the order's first. Both arguments are the
// anchors where the seats were made: each at that of its own number.
inline int TurnedAnchor(std::span<const int> aiOrder, int aiAnchor, int aiOwnAnchor) {
  const auto tSeat = std::ranges::find(aiOrder, aiAnchor);
  const auto tOwn = std::ranges::find(aiOrder, aiOwnAnchor);
  if (tSeat == aiOrder.end() || tOwn == aiOrder.end()) return aiAnchor;
  return aiOrder[(tSeat - tOwn + std::ssize(aiOrder)) % std::ssize(aiOrder)];
}

}  // namespace tableclient
