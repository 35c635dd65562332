// Dormant: rates Caribbean stud hands, and marks their pairs, threes and fours.
#pragma once

#include <optional>
#include <span>

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"

namespace tableclient::crb {

using cards::GetAllPokerType;
using cards::GetCardTypeThree;
using cards::SortCardList;

// Groups a sorted list, and marks each of its cards that is not a single one as `miIsHighBright`.
cards::AnalyseResult AnalysebCardData(std::span<cards::PokeInfo> aiPokeInfoList);

// As the card core types them. A hand of five that is neither a straight nor a flush gets its groups marked.
std::optional<CARD_TYPE_ENUM> GetCardType(std::span<cards::PokeInfo> aiPokeInfoList);  // of three or of five
std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<cards::PokeInfo> aiPokeInfoList);

}  // namespace tableclient::crb
