// The pineapple game's hand evaluator, for the previews of a board; the server decides a played hand.
#pragma once

#include <optional>
#include <span>

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"

namespace tableclient::pofc {

using cards::CompareCard;  // all five are given names, also where nothing calls them
using cards::FiveFromSeven;
using cards::GetAllPokerType;
using cards::GetCardType;
using cards::SortCardList;

// 2: the middle row (aiFive) is at least as strong as the top row (aiThree). 1: the middle row is weaker.
int CompareCardThreeToFive(std::span<const cards::PokeInfo> aiFive, std::span<const cards::PokeInfo> aiThree);

// The number, 2 to 14, of the pair or the three of a kind among three card ids.
std::optional<int> GetTopCardTypeSameValue(std::span<const int> aiThreeCards);

}  // namespace tableclient::pofc
