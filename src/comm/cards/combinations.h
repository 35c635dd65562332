// Pineapple's fantasy board has a button for each hand type: a tap chooses the next hand of that type among
// the player's cards, up to 17. Here those hands are found, with jokers for the cards that they lack.
#pragma once

#include <map>

#include "comm/cards/cards.h"

namespace tableclient::cards {

// Each type's hands, as card ids, from the highest card to the jokers. They have no side cards: a pair is two
// ids. Of hands that differ in suits alone there is one: three kings make one pair. Flushes are all listed.
using PokerTypeTable = std::map<CARD_TYPE_ENUM, std::vector<std::vector<int>>>;

// All ten types are present, some perhaps without a hand. Taps on a type's button go through its hands in
// this order. This runs while a player drags cards, so it has to take far less than a frame.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList);

}  // namespace tableclient::cards
