/*
 * Turns card ids into PokeInfo, sorts them and judges the hands they make. The judging functions
 * compare cards by their place in the list, so SortCardList or PokerSortPoke has to come first.
 * FiveFromSeven runs the whole path: it sorts once, tries each choice of five, and lets
 * CompareCard weigh the types and then, between equal types, the deciding numbers. No state is
 * kept between calls.
 */
#include "comm/cards/cards.h"

#include <algorithm>

#include "log.h"

namespace tableclient::cards {
namespace {
constexpr int ACE = 14;

// An id outside the known ones keeps the number -1 and the suit 5, and so counts as an empty slot.
PokeInfo MakePoke(int aiId, int aiPos) {
  PokeInfo tPoke{.miPokeNum = -1, .miColor = 5, .miPokePos = aiPos, .miPokeOldNum = aiId};
  if (aiId == BLACK_JOKER_VALUE) {
    tPoke.miPokeNum = 1;
  } else if (aiId == RED_JOKER_VALUE) {
    tPoke.miPokeNum = 0;
  } else if (aiId >= 0 && aiId < BLACK_JOKER_VALUE) {
    // Rank 0 is the ace, which counts above the king: id 12 becomes 13 of suit 0, id 13 becomes 14
    // of suit 1.
    tPoke.miPokeNum = aiId % 13 == 0 ? ACE : aiId % 13 + 1;
    tPoke.miColor = aiId / 13;
  }
  tPoke.miReplacePokePos = tPoke.miPokeNum;
  return tPoke;
}

// Five, four, three, two and the ace as the one.
bool IsWheel(std::span<const PokeInfo> aiPokeInfoList) {
  constexpr int WHEEL[] = {ACE, 5, 4, 3, 2};
  return std::ranges::equal(aiPokeInfoList, WHEEL, {}, &PokeInfo::miPokeNum);
}
}  // namespace

PokeInfoList SortCardList(std::span<const int> aiPokeList) {
  PokeInfoList tPokeInfoList;
  tPokeInfoList.reserve(aiPokeList.size());
  // The size before each push gives the place, counted from 1.
  for (const int tId : aiPokeList)
    tPokeInfoList.push_back(MakePoke(tId, static_cast<int>(tPokeInfoList.size()) + 1));
  PokerSortPoke(tPokeInfoList);
  return tPokeInfoList;
}

// Cards alike in number and suit, such as two empty slots, may end up in either order.
void PokerSortPoke(std::span<PokeInfo> aiPokeInfoList) {
  std::ranges::sort(aiPokeInfoList, [](const PokeInfo& a, const PokeInfo& b) {
    return a.miPokeNum != b.miPokeNum ? a.miPokeNum > b.miPokeNum : a.miColor < b.miColor;
  });
}

std::vector<int> GetCardIds(std::span<const PokeInfo> aiPokeInfoList) {
  std::vector<int> tIds(aiPokeInfoList.size());
  std::ranges::transform(aiPokeInfoList, tIds.begin(), &PokeInfo::miPokeOldNum);
  return tIds;
}

std::optional<CARD_TYPE_ENUM> GetCardType(std::span<const PokeInfo> aiPokeInfoList) {
  // Any count but three goes to GetCardTypeFive, which gives no type unless there are five.
  return aiPokeInfoList.size() == 3 ? GetCardTypeThree(aiPokeInfoList) : GetCardTypeFive(aiPokeInfoList);
}

std::optional<CARD_TYPE_ENUM> GetCardTypeThree(std::span<const PokeInfo> aiPokeInfoList) {
  if (aiPokeInfoList.size() != 3) return {};
  // Equal numbers are neighbours in a sorted list, so the middle card belongs to any pair: 9 9 4
  // matches above, 9 4 4 below, and three of a kind on both sides.
  const int tMiddle = aiPokeInfoList[1].miPokeNum;
  const bool tHigh = aiPokeInfoList[0].miPokeNum == tMiddle;
  const bool tLow = aiPokeInfoList[2].miPokeNum == tMiddle;
  return tHigh && tLow ? CT_THREE_TIAO : tHigh || tLow ? CT_ONE_LONG : CT_SINGLE;
}

std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<const PokeInfo> aiPokeInfoList) {
  if (aiPokeInfoList.size() != 5) return {};
  bool tFlush = true;
  int tPairs = 0;  // pairs of cards with one number: four alike make six, a full house three and one
  for (std::size_t i = 1; i < 5; ++i) {
    tFlush = tFlush && aiPokeInfoList[i].miColor == aiPokeInfoList[0].miColor;
    for (std::size_t j = 0; j < i; ++j) tPairs += aiPokeInfoList[i].miPokeNum == aiPokeInfoList[j].miPokeNum;
  }
  const int tSpread = aiPokeInfoList[0].miPokeNum - aiPokeInfoList[4].miPokeNum;
  // Without a pair, five falling numbers with a spread of 4 must be consecutive, as 9 8 7 6 5. The
  // pair count is needed because 9 9 8 7 5 has that spread too. The wheel, 14 5 4 3 2, has a
  // spread of 12 and needs its own test.
  const bool tStraight = (tPairs == 0 && tSpread == 4) || IsWheel(aiPokeInfoList);
  if (tFlush && tStraight)  // a royal flush has a king as its second card, and so an ace before it
    return aiPokeInfoList[1].miPokeNum == ACE - 1 ? CT_KING_TONG_HUA_SHUN : CT_TONG_HUA_SHUN;
  if (tStraight) return CT_SHUN_ZI;
  if (tFlush) return CT_TONG_HUA;
  switch (tPairs) {
    case 6: return CT_TIE_ZHI;
    case 4: return CT_HU_LU;
    case 3: return CT_THREE_TIAO;
    case 2: return CT_TWO_LONG;
    case 1: return CT_ONE_LONG;
    default: return CT_SINGLE;
  }
}

AnalyseResult AnalysebCardData(std::span<const PokeInfo> aiPokeInfoList) {
  AnalyseResult tResult;
  // Row n - 1 takes the groups of n cards. The rows refer to tResult's fields, so what is added to
  // them lands in the result.
  const struct {
    int& miCount;
    std::vector<int>& miNums;
    PokeInfoList& miCards;
  } tBySize[] = {
      {tResult.cbSignedCount, tResult.cbSignedLogicVolue, tResult.cbSignedCardData},
      {tResult.cbLONGCount, tResult.cbLONGLogicVolue, tResult.cbLONGCardData},
      {tResult.cbThreeCount, tResult.cbThreeLogicVolue, tResult.cbThreeCardData},
      {tResult.cbFourCount, tResult.cbFourLogicVolue, tResult.cbFourCardData},
  };
  while (!aiPokeInfoList.empty()) {
    const int tNum = aiPokeInfoList[0].miPokeNum;
    const std::size_t tSize = std::ranges::count(aiPokeInfoList, tNum, &PokeInfo::miPokeNum);
    const auto tGroup = aiPokeInfoList.first(tSize);  // in a sorted list equal numbers lie side by side
    // This has to come before the group is skipped or stored, as the loop ends only when the span
    // is used up.
    aiPokeInfoList = aiPokeInfoList.subspan(tSize);
    if (tSize > 4) continue;  // given: five alike, as empty slots, are in no group
    const auto& tSame = tBySize[tSize - 1];
    ++tSame.miCount;
    tSame.miNums.push_back(tNum);
    tSame.miCards.insert(tSame.miCards.end(), tGroup.begin(), tGroup.end());
  }
  return tResult;
}

std::vector<int> GetDecidingNums(std::span<const PokeInfo> aiPokeInfoList) {
  // The ace counts as one here, so this straight loses to 6 5 4 3 2.
  if (IsWheel(aiPokeInfoList)) return {5, 4, 3, 2, 1};
  std::vector<int> tNums;
  tNums.reserve(aiPokeInfoList.size());
  for (const PokeInfo& tPoke : aiPokeInfoList) tNums.push_back(tPoke.miPokeNum);
  // Sorts by group size alone. Being stable, it leaves groups of one size from high to low: 14 13
  // 13 7 7 becomes 13 13 7 7 14. The sizes are counted in the hand, not in tNums, which changes
  // during the sort.
  std::ranges::stable_sort(tNums, std::greater<>{}, [&](int aiNum) {
    return std::ranges::count(aiPokeInfoList, aiNum, &PokeInfo::miPokeNum);
  });
  return tNums;
}

int CompareCard(std::span<const PokeInfo> aiFirst, std::span<const PokeInfo> aiNext) {
  const auto tFirstType = GetCardTypeFive(aiFirst);
  const auto tNextType = GetCardTypeFive(aiNext);
  // A hand without a type is weaker than one with any type.
  if (tFirstType != tNextType) return tFirstType > tNextType ? 2 : 1;
  const auto tFirst = GetDecidingNums(aiFirst);
  const auto tNext = GetDecidingNums(aiNext);
  // The first number that differs decides, and suits don't count: 13 13 7 7 14 beats 13 13 7 7 12.
  return tFirst > tNext ? 2 : tFirst < tNext ? 1 : 0;
}

std::optional<PokerHand> TwoCompareCard(std::span<const int> aiPokeList) {
  if (aiPokeList.size() != 2) {
    logging::Line(" file=[pokecompare] fun=[TwoCompareCard]; no hand of {} cards", aiPokeList.size());
    return {};
  }
  PokeInfoList tBoth = SortCardList(aiPokeList);
  const bool tPair = tBoth[0].miPokeNum == tBoth[1].miPokeNum;
  return PokerHand{tPair ? CT_ONE_LONG : CT_SINGLE, std::move(tBoth)};
}

std::optional<PokerHand> FiveFromSeven(std::span<const int> aiPokeList) {
  if (aiPokeList.size() < 5) return TwoCompareCard(aiPokeList);
  const PokeInfoList tAll = SortCardList(aiPokeList);
  PokeInfoList tBest(tAll.begin(), tAll.begin() + 5);
  std::string tTaken(tAll.size(), '0');  // '1' at the five that are tried; the loop tries every five
  std::fill_n(tTaken.begin(), 5, '1');
  // The string starts as its highest arrangement, 1111100 for seven cards, and steps down to the
  // lowest, so no choice is missed. tBest already holds the first of the 21 choices, and the loop
  // tries the other 20. With just five cards it doesn't run.
  while (std::ranges::prev_permutation(tTaken).found) {
    PokeInfoList tHand;
    for (std::size_t i = 0; i < tAll.size(); ++i) {
      if (tTaken[i] == '1') tHand.push_back(tAll[i]);
    }
    // Cards are picked in tAll's order, so tHand is sorted already. Of equally strong hands the
    // first one found stays.
    if (CompareCard(tHand, tBest) == 2) tBest = std::move(tHand);
  }
  // The type is read before tBest is moved away; with five cards there always is one.
  const auto tType = *GetCardTypeFive(tBest);
  return PokerHand{tType, std::move(tBest)};
}

}  // namespace tableclient::cards
