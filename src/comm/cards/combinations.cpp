// Hands are sought by their numbers, from the ace, 14, down to the 2. Each number gets its card of the lowest
// suit, in a flush that of the flush's suit, and where there is none the next joker. Only in a straight a
// number may get the next suit's card, so that it is no flush. Cards that are found again, in another order
// or with a joker for another number, are listed once for each type.
#include "comm/cards/combinations.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <ctime>
#include <unordered_set>

#include "log.h"

namespace tableclient::cards {
namespace {
constexpr int ACE = 14;

using Hands = PokerTypeTable::mapped_type;
using Row = std::array<int, 5>;                     // the numbers of a straight or a flush, from the highest
using Suit = std::array<const PokeInfo*, ACE + 1>;  // a suit's cards by number; null: it lacks that

// A PokeInfo's miPokeNum is the card's number, and miPokeOldNum its id.
bool IsJoker(const PokeInfo& aiPoke) { return aiPoke.miPokeOldNum >= BLACK_JOKER_VALUE; }
bool AreJokersLast(const PokeInfoList& aiHand) { return std::ranges::is_sorted(aiHand, {}, IsJoker); }

// The cards to choose from. Every hand takes the jokers in their order, from the first.
struct Choice {
  std::array<PokeInfoList, ACE + 1> cbCardData;       // by number, the lowest suit first
  std::array<Suit, 4> cbColorCardData{};              // by suit
  std::array<std::size_t, 4> cbColorCardDataCount{};  // how many cards each suit has
  std::span<const PokeInfo> miJokers;
};

Choice AnalysebCardDataEx(std::span<const PokeInfo> aiPokes) {
  Choice tChoice;
  const auto tFirstJoker = std::ranges::find_if(aiPokes, IsJoker);  // they are sorted behind all others
  tChoice.miJokers = {tFirstJoker, aiPokes.end()};
  for (const PokeInfo& tPoke : std::span(aiPokes.begin(), tFirstJoker)) {
    tChoice.cbCardData[tPoke.miPokeNum].push_back(tPoke);  // 2 to 14
    tChoice.cbColorCardData[tPoke.miColor][tPoke.miPokeNum] = &tPoke;
    ++tChoice.cbColorCardDataCount[tPoke.miColor];
  }
  return tChoice;
}

// The hands of one type. Cards that come up again are left out.
class HandList {
 public:
  void Add(const PokeInfoList& aiHand, const Row& aiRow = {}) {
    std::uint64_t tCards = 0;
    for (const PokeInfo& tPoke : aiHand) tCards |= std::uint64_t{1} << tPoke.miPokeOldNum;
    if (!miSeen.insert(tCards).second) return;
    PokeInfoList tSorted = aiHand;
    PokerSortPoke(tSorted);
    miHands.emplace(aiRow, GetCardIds(tSorted));
  }

  Hands Take() {
    Hands tHands;
    for (auto& [tRow, tHand] : miHands) tHands.push_back(std::move(tHand));
    return tHands;
  }

 private:
  // The highest row first, hands without a row last. Hands of equal rows stay as they were found.
  std::multimap<Row, std::vector<int>, std::greater<>> miHands;
  std::unordered_set<std::uint64_t> miSeen;
};

// The first joker that the hand hasn't got yet. Null: it has them all.
const PokeInfo* NextJoker(std::span<const PokeInfo> aiJokers, const PokeInfoList& aiHand) {
  const std::size_t tTaken = std::ranges::count_if(aiHand, IsJoker);
  return tTaken < aiJokers.size() ? &aiJokers[tTaken] : nullptr;
}

// Adds a group: so many cards of one number, with jokers for what is missing. False: there are too few.
bool AddGroup(const Choice& aiChoice, int aiNum, std::size_t aiSize, PokeInfoList& aiHand) {
  const PokeInfoList& tSameNum = aiChoice.cbCardData[aiNum];
  for (std::size_t i = 0; i < aiSize; ++i) {
    const PokeInfo* tCard = i < tSameNum.size() ? &tSameNum[i] : NextJoker(aiChoice.miJokers, aiHand);
    if (!tCard) return false;
    aiHand.push_back(*tCard);
  }
  return true;
}

// Hands of one group, or of two groups of different numbers, by their sizes: 3 and 2 are the full houses.
Hands GetAllGroups(const Choice& aiChoice, std::size_t aiFirst, std::size_t aiSecond = 0) {
  HandList tHands;
  for (int tFirstNum = ACE; tFirstNum >= 2; --tFirstNum) {
    PokeInfoList tFirst;
    if (!AddGroup(aiChoice, tFirstNum, aiFirst, tFirst)) continue;
    if (aiSecond == 0) tHands.Add(tFirst);
    for (int tSecondNum = ACE; aiSecond > 0 && tSecondNum >= 2; --tSecondNum) {
      PokeInfoList tBoth = tFirst;
      if (tSecondNum == tFirstNum || !AddGroup(aiChoice, tSecondNum, aiSecond, tBoth)) continue;
      tHands.Add(tBoth);
    }
  }
  return tHands.Take();
}

// Below 5 4 3 2 comes the ace.
Row GetStraight(int aiHighest) {
  return {aiHighest, aiHighest - 1, aiHighest - 2, aiHighest - 3, aiHighest == 5 ? ACE : aiHighest - 4};
}

// If all five cards are of one suit, the first number that is there twice takes its next suit. False: none
// is. Given: the straight from ace to five asks its ace first and its five last, and then again from the top
// down. So two of its cards may change.
bool MixSuits(const Choice& aiChoice, PokeInfoList& aiHand) {
  if (std::ranges::count(aiHand, aiHand[0].miColor, &PokeInfo::miColor) < 5) return true;
  constexpr Row FROM_TOP{0, 1, 2, 3, 4}, FROM_ACE{4, 1, 2, 3, 0};  // places in the hand
  const auto tSameNum = [&](int i) -> const PokeInfoList& {
    return aiChoice.cbCardData[aiHand[i].miPokeNum];
  };
  for (const Row& tOrder : {aiHand[0].miPokeNum == 5 ? FROM_ACE : FROM_TOP, FROM_TOP}) {
    const auto tPlace = std::ranges::find_if(tOrder, [&](int i) { return tSameNum(i).size() > 1; });
    if (tPlace == tOrder.end()) return false;
    aiHand[*tPlace] = tSameNum(*tPlace)[1];
  }
  return true;
}

// The straights, at most one for each highest number. Five cards of one suit are none, but a straight flush.
// With a joker, which has no suit, they are listed as both.
Hands GetAllShunZi(const Choice& aiChoice) {
  HandList tHands;
  for (int tHighest = ACE; tHighest >= 5; --tHighest) {
    PokeInfoList tHand;
    for (const int tNum : GetStraight(tHighest)) AddGroup(aiChoice, tNum, 1, tHand);
    if (tHand.size() == 5 && MixSuits(aiChoice, tHand)) tHands.Add(tHand);
  }
  return tHands.Take();
}

// Flushes, straight flushes and royal flushes are sought as rows: five falling numbers, each with the suit's
// card, or a joker if the suit lacks that. The same cards may fill two rows: 9 8 7 6 and a joker are the
// flush 14 9 8 7 6 and the straight flush 10 9 8 7 6. No card is a 1, but a joker may be: given.
std::vector<Row> GetAllRows() {
  std::vector<Row> tRows;
  for (int a = ACE; a >= 5; --a)
    for (int b = a - 1; b >= 4; --b)
      for (int c = b - 1; c >= 3; --c)
        for (int d = c - 1; d >= 2; --d)
          for (int e = d - 1; e >= 1; --e) tRows.push_back({a, b, c, d, e});
  tRows.back() = GetStraight(5);  // in place of 5 4 3 2 1
  return tRows;
}

int HighestGap(const Suit& aiSuit, int aiBelow) {  // the highest number below that one that the suit lacks
  while (aiSuit[--aiBelow]) continue;
  return aiBelow;
}

// The suit's cards for a row, with jokers for those that it lacks. Empty: they can't fill the row.
// Given: the first card may be a joker for any number, a later joker only for the highest gap below the card
// before it. So 14 13 12 11 and a joker fill the row 14 13 12 11 10, but not 14 13 12 11 9.
PokeInfoList FillRow(const Row& aiRow, const Suit& aiSuit, std::span<const PokeInfo> aiJokers) {
  if (std::ranges::count_if(aiRow, [&](int i) { return !aiSuit[i]; }) > std::ssize(aiJokers)) return {};
  PokeInfoList tHand;
  tHand.reserve(aiRow.size());
  for (std::size_t i = 0; i < aiRow.size(); ++i) {
    const PokeInfo* tCard = aiSuit[aiRow[i]];
    if (!tCard && i > 0 && HighestGap(aiSuit, aiRow[i - 1]) > aiRow[i]) return {};
    tHand.push_back(tCard ? *tCard : *NextJoker(aiJokers, tHand));
  }
  return tHand;
}

// The flushes of all three types. Given is what the row 14 5 4 3 2 counts as, by the place of its jokers:
//   A 5 4 3 2, A 5 4 3 joker        a straight flush, listed behind all others
//   A 5 joker 3 2, joker 5 4 3 2    a flush; a later row lists the same cards as a straight flush, too
void GetAllTongHua(const Choice& aiChoice, PokerTypeTable& aiTable) {
  static const std::vector<Row> ROWS = GetAllRows();
  HandList tFlushes, tStraightFlushes, tRoyalFlushes;
  for (std::size_t tColor = 0; tColor < 4; ++tColor) {
    if (aiChoice.cbColorCardDataCount[tColor] + aiChoice.miJokers.size() < 5) continue;
    for (const Row& tRow : ROWS) {
      const PokeInfoList tHand = FillRow(tRow, aiChoice.cbColorCardData[tColor], aiChoice.miJokers);
      if (tHand.empty()) continue;
      if (tRow == GetStraight(tRow[0])) {
        (tRow[0] == ACE ? tRoyalFlushes : tStraightFlushes).Add(tHand, tRow);
      } else if (tRow == Row{ACE, 5, 4, 3, 2} && AreJokersLast(tHand)) {
        tStraightFlushes.Add(tHand);  // without a row, and so behind all others
      } else {
        tFlushes.Add(tHand, tRow);
      }
    }
  }
  aiTable[CT_TONG_HUA] = tFlushes.Take();
  aiTable[CT_TONG_HUA_SHUN] = tStraightFlushes.Take();
  aiTable[CT_KING_TONG_HUA_SHUN] = tRoyalFlushes.Take();
}
}  // namespace

// The cards are a player's hidden ones: the log gets neither them nor what they make.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList) {
  My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; begin");
  const std::clock_t tBegin = std::clock();
  std::vector<int> tIds(aiPokeList.begin(), aiPokeList.end());
  std::erase_if(tIds, [](int aiId) { return aiId < 0 || aiId > RED_JOKER_VALUE; });
  const PokeInfoList tPokes = SortCardList(tIds);
  const Choice tChoice = AnalysebCardDataEx(tPokes);

  PokerTypeTable tTable;
  auto& tSingles = tTable[CT_SINGLE];
  for (const PokeInfo& tPoke : tPokes) tSingles.push_back({tPoke.miPokeOldNum});
  tTable[CT_ONE_LONG] = GetAllGroups(tChoice, 2);     // pairs
  tTable[CT_TWO_LONG] = GetAllGroups(tChoice, 2, 2);  // two pairs
  tTable[CT_THREE_TIAO] = GetAllGroups(tChoice, 3);   // three of a kind
  tTable[CT_SHUN_ZI] = GetAllShunZi(tChoice);         // straights
  tTable[CT_HU_LU] = GetAllGroups(tChoice, 3, 2);     // full houses
  tTable[CT_TIE_ZHI] = GetAllGroups(tChoice, 4);      // four of a kind
  GetAllTongHua(tChoice, tTable);
  My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; end, seconds:",
              static_cast<double>(std::clock() - tBegin) / CLOCKS_PER_SEC);
  return tTable;
}

}  // namespace tableclient::cards
