// The rules that only the rows of a pineapple board have.
#include "pofcpoker/game/pokercompare/pokecompare.h"

namespace tableclient::pofc {

int CompareCardThreeToFive(std::span<const cards::PokeInfo> aiFive,
                           std::span<const cards::PokeInfo> aiThree) {
  const auto tFiveType = GetCardType(aiFive);
  const auto tThreeType = GetCardType(aiThree);
  if (tFiveType != tThreeType) return tFiveType > tThreeType ? 2 : 1;
  // Only as many cards count as the top row has: 8 8 K 4 3 is as strong as 8 8 K.
  auto tFive = cards::GetDecidingNums(aiFive);
  tFive.resize(3);
  return tFive >= cards::GetDecidingNums(aiThree) ? 2 : 1;
}

std::optional<int> GetTopCardTypeSameValue(std::span<const int> aiThreeCards) {
  if (aiThreeCards.size() != 3) return {};
  const cards::AnalyseResult tGroups = cards::AnalysebCardData(SortCardList(aiThreeCards));
  if (tGroups.cbThreeCount > 0) return tGroups.cbThreeLogicVolue.front();
  if (tGroups.cbLONGCount > 0) return tGroups.cbLONGLogicVolue.front();  // a pair
  return {};
}

}  // namespace tableclient::pofc
