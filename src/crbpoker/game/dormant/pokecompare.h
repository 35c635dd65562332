// Dormant: rates Caribbean stud hands, and marks their pairs, threes and fours.
#pragma once

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"

namespace tableclient::crb {

using cards::GetAllPokerType;  // given names, too: these three are the same at every game
using cards::GetCardTypeThree;
using cards::SortCardList;

// Groups a sorted list, and sets `miIsHighBright` at each card whose number comes twice or more.
cards::AnalyseResult AnalysebCardData(std::span<cards::PokeInfo> aiPokeInfoList);

// The type, as cards::GetCardType gives it. Five cards without straight or flush get `miIsHighBright`, too.
std::optional<CARD_TYPE_ENUM> GetCardType(std::span<cards::PokeInfo> aiPokeInfoList);  // of three or of five
std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<cards::PokeInfo> aiPokeInfoList);

}  // namespace tableclient::crb
