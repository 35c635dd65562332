// The anchors between which the stud players' seats turn: clockwise from the own one's, number 1 at the
// bottom. 4 and 2 go up on the left, 3 and 5 down on the right. The dealer stays at number 0, at the top.
#pragma once

#include <cstddef>
#include <span>

namespace tableclient::crb {

// For so many seats, the dealer's among them. Empty for a table whose seats don't turn.
inline std::span<const int> GetTurnOrder(std::size_t aiSeats) {
  static constexpr int Local_Three[] = {1, 2};
  static constexpr int Local_Four[] = {1, 2, 3};
  static constexpr int Local_Five[] = {1, 4, 2, 3};
  static constexpr int Local_Six[] = {1, 4, 2, 3, 5};
  switch (aiSeats) {
    case 3: return Local_Three;
    case 4: return Local_Four;
    case 5: return Local_Five;
    case 6: return Local_Six;
    default: return {};
  }
}

}  // namespace tableclient::crb
