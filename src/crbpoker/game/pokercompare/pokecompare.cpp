// Grouping and marking of the cards of a Caribbean stud hand.
#include "crbpoker/game/pokercompare/pokecompare.h"

#include <algorithm>

namespace crb {

// For 9 9 5 5 2 this yields cbLONGCount 2 with the numbers 9 and 5, and cbSignedCount 1 with the
// number 2.
AnalyseResult AnalysebCardData(std::span<cards::PokeInfo> aiPokeInfoList) {
  AnalyseResult tResult;
  const struct {
    int& miCount;
    std::vector<int>& miNums;
    cards::PokeInfoList& miCards;
  } tBySize[] = {
      {tResult.cbSignedCount, tResult.cbSignedLogicVolue, tResult.cbSignedCardData},
      {tResult.cbLONGCount, tResult.cbLONGLogicVolue, tResult.cbLONGCardData},
      {tResult.cbThreeCount, tResult.cbThreeLogicVolue, tResult.cbThreeCardData},
      {tResult.cbFourCount, tResult.cbFourLogicVolue, tResult.cbFourCardData},
  };
  while (!aiPokeInfoList.empty()) {
    const int tNum = aiPokeInfoList[0].miPokeNum;
    // The count runs over all that is left, but the group is cut from the front: were equal
    // numbers not side by side, it would take in cards of another number.
    const std::size_t tSize = std::ranges::count(aiPokeInfoList, tNum, &cards::PokeInfo::miPokeNum);
    const auto tGroup = aiPokeInfoList.first(tSize);
    aiPokeInfoList = aiPokeInfoList.subspan(tSize);
    if (tSize > 4) continue;  // no deck holds five
    // This writes to the caller's cards, and before they are copied below, so the copies carry the
    // mark too. A single card loses an earlier mark.
    for (cards::PokeInfo& tPoke : tGroup) tPoke.miIsHighBright = tSize > 1;
    const auto& tSame = tBySize[tSize - 1];
    ++tSame.miCount;
    tSame.miNums.push_back(tNum);
    tSame.miCards.insert(tSame.miCards.end(), tGroup.begin(), tGroup.end());
  }
  return tResult;
}

std::optional<CARD_TYPE_ENUM> GetCardType(std::span<cards::PokeInfo> aiPokeInfoList) {
  return aiPokeInfoList.size() == 3 ? GetCardTypeThree(aiPokeInfoList) : GetCardTypeFive(aiPokeInfoList);
}

std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<cards::PokeInfo> aiPokeInfoList) {
  const auto tType = cards::GetCardTypeFive(aiPokeInfoList);
  const bool tWhole = tType == CT_SHUN_ZI || tType == CT_TONG_HUA || tType >= CT_TONG_HUA_SHUN;
  // Called for its marks alone, the groups are dropped. An empty tType makes tWhole false, so it
  // has to be tested here as well.
  if (tType && !tWhole) AnalysebCardData(aiPokeInfoList);
  return tType;
}

}  // namespace crb
