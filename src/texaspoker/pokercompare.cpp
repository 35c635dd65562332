// Goes through every five cards that the rules allow.
#include "texaspoker/pokercompare.h"

#include <algorithm>
#include <bit>
#include <iterator>
#include <utility>
#include <vector>

namespace tableclient {
namespace {
constexpr std::size_t Local_MostCards = 5;  // of the player's own, and of the board

bool IsCard(int aiCard) { return aiCard >= 0 && aiCard < BLACK_JOKER_VALUE; }

struct Rated {
  std::pair<int, std::vector<int>> miStrength;
  cards::PokerHand miHand;
};

Rated Rate(cards::PokeInfoList aiFive, const HandRules& aiRules) {
  CARD_TYPE_ENUM tType = *cards::GetCardTypeFive(aiFive);
  std::vector<int> tNums = cards::GetDecidingNums(aiFive);
  if (aiRules.miIsShortDeck && tNums == std::vector{14, 9, 8, 7, 6}) {
    tNums = {9, 8, 7, 6, 5};  // the ace stands for the five: a straight, or of one suit a straight flush
    tType = tType == CT_TONG_HUA ? CT_TONG_HUA_SHUN : CT_SHUN_ZI;
  }
  // Types count double, so that three of a kind finds room between the straight and the flush. The order of
  // flush and full house doesn't matter in short deck: it is never Omaha, and seven cards can't hold both.
  const bool tBeatsStraight = tType == CT_THREE_TIAO && aiRules.miIsShortDeck && !aiRules.miIsStraightBig;
  const int tStrength = tBeatsStraight ? 2 * CT_SHUN_ZI + 1 : 2 * tType;
  return {{tStrength, std::move(tNums)}, {tType, std::move(aiFive)}};
}
}  // namespace

std::optional<cards::PokerHand> FiveFromSeven(std::span<const int> aiHandCards,
                                              std::span<const int> aiPublicCards, const HandRules& aiRules) {
  if (aiHandCards.size() < 2 || !std::ranges::all_of(aiHandCards, IsCard)) return {};
  if (std::max(aiHandCards.size(), aiPublicCards.size()) > Local_MostCards) return {};
  std::vector<int> tAll(aiHandCards.begin(), aiHandCards.end());
  std::ranges::copy_if(aiPublicCards, std::back_inserter(tAll), IsCard);
  if (tAll.size() == 2) return cards::FiveFromSeven(tAll);

  const cards::PokeInfoList tSorted = cards::SortCardList(tAll);
  const unsigned tOwn = (1u << aiHandCards.size()) - 1;
  std::optional<Rated> tBest;
  // tTaken has a bit for each card of tAll, whose places miPokePos counts from 1.
  for (unsigned tTaken = 0; tTaken < 1u << tAll.size(); ++tTaken) {
    if (std::popcount(tTaken) != 5 || (aiRules.miIsOmaha && std::popcount(tTaken & tOwn) != 2)) continue;
    cards::PokeInfoList tFive;
    for (const cards::PokeInfo& tCard : tSorted) {
      if (tTaken >> (tCard.miPokePos - 1) & 1) tFive.push_back(tCard);
    }
    Rated tRated = Rate(std::move(tFive), aiRules);
    if (!tBest || tRated.miStrength > tBest->miStrength) tBest = std::move(tRated);
  }
  if (!tBest) return {};
  return std::move(tBest->miHand);
}

}  // namespace tableclient
