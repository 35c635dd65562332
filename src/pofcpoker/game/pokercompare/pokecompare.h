// What pineapple's boards ask about their rows of cards. The fantasy board shows beforehand whether the rows
// break the rules, and what they score; another player's board names each row's type. The server decides.
#pragma once

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"

namespace tableclient::pofc {

// Functions of cards.h and combinations.h. That they have these names here is given.
using cards::CompareCard;      // compares sorted rows of five: 2, the first wins; 1, the second; 0, neither
using cards::FiveFromSeven;    // the strongest five of seven cards; dormant here
using cards::GetAllPokerType;  // all pairs, straights and so on that are in some cards; dormant here
using cards::GetCardType;      // the type of a sorted row: a pair, a straight and so on
using cards::SortCardList;     // makes a PokeInfo of each card id, and sorts them, the highest first

// 2 if the middle row, aiFive, is at least as strong as the top row, aiThree; else 1. Both are sorted.
int CompareCardThreeToFive(std::span<const cards::PokeInfo> aiFive, std::span<const cards::PokeInfo> aiThree);

// The number, 2 to 14 (the ace), of the pair or the three of a kind in the top row, given as card ids.
std::optional<int> GetTopCardTypeSameValue(std::span<const int> aiThreeCards);

}  // namespace tableclient::pofc
