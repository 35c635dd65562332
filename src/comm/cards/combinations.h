// The hands for the buttons of pineapple's fantasy board, type by type, with jokers for what is missing.
#pragma once

#include <map>

#include "comm/cards/cards.h"

namespace tableclient::cards {

// The card ids of each hand, from the highest card to the jokers. It holds no side cards: a pair is two ids.
// Of hands that differ in suits alone there is one: three kings make one pair. Flushes are all listed.
using PokerTypeTable = std::map<CARD_TYPE_ENUM, std::vector<std::vector<int>>>;

// All ten types are present, with no hands where the cards make none. Taps on a type's button choose its
// hands in their order here. This runs while a player drags cards, so it has to stay far below a frame.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList);

}  // namespace tableclient::cards
