// Every hand that a set of cards can make, type by type, with jokers standing in for what is missing.
#pragma once

#include <map>
#include <span>
#include <vector>

#include "comm/cards/cards.h"

namespace tableclient::cards {

// The card ids of each hand, in the order of SortCardList. Hands hold no side cards: a pair is two ids.
using PokerTypeTable = std::map<CARD_TYPE_ENUM, std::vector<std::vector<int>>>;

// All ten types are present, with no hands where the cards make none. A player meets the hands of a type in
// their order here. It runs while a player drags cards, so it has to stay far below a frame.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList);

}  // namespace tableclient::cards
