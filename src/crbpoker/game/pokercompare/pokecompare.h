// The Caribbean stud game's hand evaluator. It also marks the cards that make a hand.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "comm/cards/cards.h"
#include "comm/cards/combinations.h"

namespace crb {

using cards::GetAllPokerType;
using cards::GetCardTypeThree;
using cards::SortCardList;

// The cards of a hand by how many of them share a number: fours, threes, pairs, single cards; highest first.
struct AnalyseResult {
  int cbFourCount = 0;
  int cbThreeCount = 0;
  int cbLONGCount = 0;
  int cbSignedCount = 0;
  std::vector<int> cbFourLogicVolue;
  std::vector<int> cbThreeLogicVolue;
  std::vector<int> cbLONGLogicVolue;
  std::vector<int> cbSignedLogicVolue;
  cards::PokeInfoList cbFourCardData;
  cards::PokeInfoList cbThreeCardData;
  cards::PokeInfoList cbLONGCardData;
  cards::PokeInfoList cbSignedCardData;
};

// Groups a sorted list, and marks each of its cards that is not a single one as `miIsHighBright`.
AnalyseResult AnalysebCardData(std::span<cards::PokeInfo> aiPokeInfoList);

// As the card core types them. A hand of five that is neither a straight nor a flush gets its groups marked.
std::optional<CARD_TYPE_ENUM> GetCardType(std::span<cards::PokeInfo> aiPokeInfoList);
std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<cards::PokeInfo> aiPokeInfoList);

}  // namespace crb
