// Where a sensible player puts the cards.
#pragma once

#include "desktop/pineapple/rules/rules.h"

namespace tableclient::pineapple {

// The cards of a round that go into each row: all five of the first deal, later two of the three. The same
// cards always give the same choice.
Board Place(const Board& aiBoard, std::span<const int> aiDealt);

// The thirteen cards of a fantasy hand, 14 to 17 cards, that promise the most: royalties, won rows and
// another fantasy hand. It never fouls, but overlooks some boards with a joker (placing.cpp).
Board Arrange(std::span<const int> aiCards);

}  // namespace tableclient::pineapple
