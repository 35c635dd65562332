// In pineapple the top row has three cards. It must not be stronger than the middle row, which has five.
#include "pofcpoker/game/pokercompare/pokecompare.h"

namespace tableclient::pofc {

int CompareCardThreeToFive(std::span<const cards::PokeInfo> aiFive,
                           std::span<const cards::PokeInfo> aiThree) {
  const auto tFiveType = GetCardType(aiFive);
  const auto tThreeType = GetCardType(aiThree);
  if (tFiveType != tThreeType) return tFiveType > tThreeType ? 2 : 1;
  // Only as many cards count as the top row has: 8 8 K 4 3 is as strong as 8 8 K.
  auto tFive = cards::GetDecidingNums(aiFive);  // 8 8 13 4 3: the pair first, then from high to low
  tFive.resize(3);
  return tFive >= cards::GetDecidingNums(aiThree) ? 2 : 1;
}

std::optional<int> GetTopCardTypeSameValue(std::span<const int> aiThreeCards) {
  if (aiThreeCards.size() != 3) return {};
  const cards::AnalyseResult tGroups = cards::AnalysebCardData(SortCardList(aiThreeCards));
  if (tGroups.cbThreeCount > 0) return tGroups.cbThreeLogicVolue.front();  // the number of the three alike
  if (tGroups.cbLONGCount > 0) return tGroups.cbLONGLogicVolue.front();    // that of the pair
  return {};
}

}  // namespace tableclient::pofc
