/*
 * Rates a hand through the shared card functions and, on the way, writes into the caller's own
 * cards which of them share a number. Three cards only get a type. Any other count takes the
 * five-card path, which marks the cards as well unless a straight or flush rules out pairs.
 */
#include "crbpoker/game/dormant/pokecompare.h"

#include <algorithm>

namespace tableclient::crb {

cards::AnalyseResult AnalysebCardData(std::span<cards::PokeInfo> aiPokeInfoList) {
  for (cards::PokeInfo& tPoke : aiPokeInfoList) {
    // The count includes the card itself, hence > 1: of 9, 9 and 4 both nines are set and the 4 is
    // cleared.
    tPoke.miIsHighBright =
        std::ranges::count(aiPokeInfoList, tPoke.miPokeNum, &cards::PokeInfo::miPokeNum) > 1;
  }
  return cards::AnalysebCardData(aiPokeInfoList);
}

std::optional<CARD_TYPE_ENUM> GetCardType(std::span<cards::PokeInfo> aiPokeInfoList) {
  return aiPokeInfoList.size() == 3 ? GetCardTypeThree(aiPokeInfoList) : GetCardTypeFive(aiPokeInfoList);
}

std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<cards::PokeInfo> aiPokeInfoList) {
  const auto tType = cards::GetCardTypeFive(aiPokeInfoList);
  const bool tIsStraightOrFlush = tType == CT_SHUN_ZI || tType == CT_TONG_HUA || tType >= CT_TONG_HUA_SHUN;
  // An empty type fails all three comparisons above, so it has to be tested here as well.
  if (tType && !tIsStraightOrFlush) AnalysebCardData(aiPokeInfoList);  // for miIsHighBright
  return tType;
}

}  // namespace tableclient::crb
