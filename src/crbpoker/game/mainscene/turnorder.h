// The anchors between which the stud players' seats turn: clockwise from the own one's, number 2 at the
// bottom. 5 and 3 go up on the left, 4 and 6 down on the right. The dealer stays at number 1, at the top.
#pragma once

#include <cstddef>
#include <span>

namespace tableclient::crb {

// For so many seats, the dealer's among them. Empty for a table whose seats don't turn.
inline std::span<const int> GetTurnOrder(std::size_t aiSeats) {
  static constexpr int Local_Three[] = {2, 3};
  static constexpr int Local_Four[] = {2, 3, 4};
  static constexpr int Local_Five[] = {2, 5, 3, 4};
  static constexpr int Local_Six[] = {2, 5, 3, 4, 6};
  switch (aiSeats) {
    case 3: return Local_Three;
    case 4: return Local_Four;
    case 5: return Local_Five;
    case 6: return Local_Six;
    default: return {};
  }
}

}  // namespace tableclient::crb
