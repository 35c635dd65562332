// The rules that only the rows of a pineapple board have.
#include "pofcpoker/game/pokercompare/pokecompare.h"

#include <algorithm>

namespace pofc {

int CompareCardThreeToFive(std::span<const cards::PokeInfo> aiFive,
                           std::span<const cards::PokeInfo> aiThree) {
  const auto tFiveType = GetCardType(aiFive);
  const auto tThreeType = GetCardType(aiThree);
  if (tFiveType != tThreeType) return tFiveType > tThreeType ? 2 : 1;
  // Only as many cards count as the top row has.
  auto tFive = cards::GetDecidingNums(aiFive);
  tFive.resize(3);
  return tFive >= cards::GetDecidingNums(aiThree) ? 2 : 1;
}

std::optional<int> GetTopCardTypeSameValue(std::span<const int> aiThreeCards) {
  const auto tPokeInfoList = SortCardList(aiThreeCards);
  const auto tType = cards::GetCardTypeThree(tPokeInfoList);
  if (tType != CT_ONE_LONG && tType != CT_THREE_TIAO) return {};
  return tPokeInfoList[1].miPokeNum;  // in sorted order the middle card is always one of them
}

}  // namespace pofc
