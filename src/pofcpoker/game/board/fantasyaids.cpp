// The previews use the client's own evaluator; a played hand is scored by the server.
#include "pofcpoker/game/board/fantasyaids.h"

#include <algorithm>

#include "pofcpoker/game/data/pofccardtypedata.h"
#include "pofcpoker/game/pokercompare/pokecompare.h"

namespace tableclient::pofc {
namespace {
// Expects three full rows without jokers, which GetPreview checks first. Bottom against middle and
// middle against top are enough to find a row out of order; two equal rows are no foul, as only
// WEAKER counts.
bool GetIsBrokenFullThreeRowCard(const playerdata& aiRows) {
  constexpr int WEAKER = 1;  // what both comparisons answer if their first hand is the weaker one
  const auto tMid = SortCardList(aiRows.GetMidCards());
  return CompareCard(SortCardList(aiRows.GetEndCards()), tMid) == WEAKER ||
         CompareCardThreeToFive(tMid, SortCardList(aiRows.GetTopCards())) == WEAKER;
}

int GetFullThreeRowCardScores(const playerdata& aiRows) {
  const auto tSameValue = GetTopCardTypeSameValue(aiRows.GetTopCards());  // of its pair or triplet
  int tScore = 0;
  for (const POFC_ROW_ENUM tRow : ROWS)
    tScore += GetScoreByRow(tRow, GetCardType(SortCardList(aiRows.GetCards(tRow))), tSameValue);
  return tScore;
}
}  // namespace

std::vector<int> GetSortedCardsByNumberOrColor(std::vector<int> aiCardList, SORT_CARD_TYPE aiType) {
  if (aiType == SORT_CARD_TYPE::NONE) return aiCardList;
  cards::PokeInfoList tCards = SortCardList(aiCardList);
  // The sort has to be stable: within a suit the cards then keep their order by value. A♥ K♠ 9♥
  // leaves the two hearts side by side as A♥ 9♥, wherever the spade goes.
  if (aiType == SORT_CARD_TYPE::COLOR) std::ranges::stable_sort(tCards, {}, &cards::PokeInfo::miColor);
  return cards::GetCardIds(tCards);
}

// A type may be in the table with an empty list, which counts as missing. The shortcuts rely on
// this before they take a hand by index.
bool GetIsExistThisType(const cards::PokerTypeTable& aiCardTypeData, CARD_TYPE_ENUM aiCardType) {
  return aiCardTypeData.contains(aiCardType) && !aiCardTypeData.at(aiCardType).empty();
}

std::vector<int> GetCurMaxCardtypeList(const cards::PokerTypeTable& aiCardTypeData) {
  for (auto tType = aiCardTypeData.rbegin(); tType != aiCardTypeData.rend(); ++tType) {
    const auto& tHands = tType->second;
    if (tHands.empty()) continue;
    if (tType->first != CT_SINGLE) return tHands.front();
    std::vector<int> tSingles;
    // Each single is a hand of its own, so its front card is taken: seven singles give five cards,
    // three give three.
    for (std::size_t i = 0; i < tHands.size() && i < 5; ++i) tSingles.push_back(tHands[i].front());
    return tSingles;
  }
  return {};
}

// A foul leaves the score at 0. Full rows that earn nothing also give a Preview with 0, which
// differs from the empty result.
std::optional<Preview> GetPreview(const playerdata& aiPlayerData) {
  const auto IsFull = [&](POFC_ROW_ENUM aiRow) { return aiPlayerData.GetIsRowDataFull(aiRow); };
  if (!std::ranges::all_of(ROWS, IsFull) || aiPlayerData.GetThreeRowIsHaveJoker()) return {};
  if (GetIsBrokenFullThreeRowCard(aiPlayerData)) return Preview{.miIsBroken = true};
  return Preview{.miScore = GetFullThreeRowCardScores(aiPlayerData)};
}

}  // namespace tableclient::pofc
