// Where a sensible player puts the cards. The same cards always give the same choice.
#pragma once

#include "desktop/pineapple/rules/rules.h"

namespace tableclient::pineapple {

// The cards of a round that go into each row: all five of the first deal, later two of the three.
Board Place(const Board& aiBoard, std::span<const int> aiDealt);

// The thirteen cards of a fantasy hand, 14 to 17 cards, that earn the most. It never fouls.
Board Arrange(std::span<const int> aiCards);

}  // namespace tableclient::pineapple
