// The search for the hands of each type.
#include "comm/cards/combinations.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <ctime>
#include <functional>
#include <unordered_set>
#include <utility>

#include "log.h"

namespace tableclient::cards {

namespace {

constexpr int ACE = 14;

bool IsJoker(const PokeInfo& aiPoke) { return aiPoke.miPokeOldNum >= BLACK_JOKER_VALUE; }  // the card id

// The cards to choose from. Every hand takes the jokers in their order, from the first.
struct Choice {
  std::array<PokeInfoList, ACE + 1> cbCardData;                           // by number, the lowest suit first
  std::array<std::array<const PokeInfo*, ACE + 1>, 4> cbColorCardData{};  // by suit and number
  std::array<std::size_t, 4> cbColorCardDataCount{};                      // by suit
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

// The hands found for one type. The same cards, found again in another way, are left out.
class HandList {
 public:
  void Add(PokeInfoList aiHand, int aiStrength = 0) {
    std::uint64_t tCards = 0;
    for (const PokeInfo& tPoke : aiHand) tCards |= std::uint64_t{1} << tPoke.miPokeOldNum;
    if (!miSeen.insert(tCards).second) return;
    PokerSortPoke(aiHand);
    miHands.emplace_back(aiStrength, GetCardIds(aiHand));
  }

  // The strongest first, equal ones as they were found.
  std::vector<std::vector<int>> Take() {
    std::ranges::stable_sort(miHands, std::greater<>{}, &Hand::first);
    std::vector<std::vector<int>> tHands;
    for (Hand& tHand : miHands) tHands.push_back(std::move(tHand.second));
    return tHands;
  }

 private:
  using Hand = std::pair<int, std::vector<int>>;
  std::vector<Hand> miHands;
  std::unordered_set<std::uint64_t> miSeen;
};

// Null: the hand has them all.
const PokeInfo* NextJoker(std::span<const PokeInfo> aiJokers, const PokeInfoList& aiHand) {
  const std::size_t tTaken = std::ranges::count_if(aiHand, IsJoker);
  return tTaken < aiJokers.size() ? &aiJokers[tTaken] : nullptr;
}

// Adds so many cards of one number to a hand: the lowest suits, and the next jokers for what is missing.
bool AddGroup(const Choice& aiChoice, int aiNum, std::size_t aiSize, PokeInfoList& aiHand) {
  const PokeInfoList& tSameNum = aiChoice.cbCardData[aiNum];
  for (std::size_t i = 0; i < aiSize; ++i) {
    const PokeInfo* tCard = i < tSameNum.size() ? &tSameNum[i] : NextJoker(aiChoice.miJokers, aiHand);
    if (!tCard) return false;
    aiHand.push_back(*tCard);
  }
  return true;
}

// Hands of one group, or of two groups of different numbers.
std::vector<std::vector<int>> GetAllGroups(const Choice& aiChoice, std::size_t aiFirst,
                                           std::size_t aiSecond = 0) {
  HandList tHands;
  for (int tFirstNum = ACE; tFirstNum >= 2; --tFirstNum) {
    PokeInfoList tFirst;
    if (!AddGroup(aiChoice, tFirstNum, aiFirst, tFirst)) continue;
    if (aiSecond == 0) tHands.Add(tFirst);
    for (int tSecondNum = ACE; aiSecond > 0 && tSecondNum >= 2; --tSecondNum) {
      PokeInfoList tBoth = tFirst;
      if (tSecondNum == tFirstNum || !AddGroup(aiChoice, tSecondNum, aiSecond, tBoth)) continue;
      tHands.Add(std::move(tBoth));
    }
  }
  return tHands.Take();
}

// Exchanges a card, if all five are of one suit, for another one of its number. False: none can make way.
bool MixSuits(const Choice& aiChoice, PokeInfoList& aiHand) {
  if (std::ranges::count(aiHand, aiHand[0].miColor, &PokeInfo::miColor) < 5) return true;
  for (PokeInfo& tPoke : aiHand) {
    const PokeInfoList& tSameNum = aiChoice.cbCardData[tPoke.miPokeNum];
    if (tSameNum.size() < 2) continue;
    tPoke = tSameNum[1];
    return true;
  }
  return false;
}

// At most one straight for each highest number. Five cards of one suit make a straight only if another suit
// can come in: else they are a straight flush. A joker has no suit: with one they are listed as both.
std::vector<std::vector<int>> GetAllShunZi(const Choice& aiChoice) {
  HandList tHands;
  for (int tHighest = ACE; tHighest >= 5; --tHighest) {
    PokeInfoList tHand;
    for (int tNum = tHighest; tNum > tHighest - 5; --tNum)
      AddGroup(aiChoice, tNum == 1 ? ACE : tNum, 1, tHand);
    if (tHand.size() == 5 && MixSuits(aiChoice, tHand)) tHands.Add(std::move(tHand));
  }
  return tHands.Take();
}

// Flushes, straight flushes and royal flushes come from one search: suit by suit, each row of five falling
// numbers for which there are cards. At the head a joker may be any number that the suit lacks: with one,
// 9 8 7 6 is a flush to the ace as well as a straight flush to the ten. Further down see AddLower.
class FlushSearch {
 public:
  explicit FlushSearch(const Choice& aiChoice) : miJokers(aiChoice.miJokers) {
    for (std::size_t tColor = 0; tColor < 4; ++tColor) {
      if (aiChoice.cbColorCardDataCount[tColor] + miJokers.size() < 5) continue;
      miSuit = aiChoice.cbColorCardData[tColor];
      for (int tHighest = ACE; tHighest > 5; --tHighest) AddNumber(tHighest);
      miSuit[1] = miSuit[ACE];  // in 5 4 3 2 1 alone the ace is 1
      AddNumber(5);
    }
  }
  HandList miFlushes;
  HandList miStraightFlushes;
  HandList miRoyalFlushes;

 private:
  // Lists all hands that go on from the one so far with this number: by the suit's card, or else by a joker.
  void AddNumber(int aiNum) {
    const PokeInfo* tCard = miSuit[aiNum] ? miSuit[aiNum] : NextJoker(miJokers, miHand);
    if (!tCard) return;
    miHand.push_back(*tCard);
    miHand.back().miReplacePokePos = aiNum;
    miHand.size() < 5 ? AddLower(aiNum) : AddHand();
    miHand.pop_back();
  }

  // Given: behind another card a joker is only the highest number that the suit lacks there. That may be 1.
  void AddLower(int aiNum) {
    int tMissing = aiNum - 1;
    while (miSuit[tMissing]) --tMissing;                      // no card is 0
    const int tLowest = 5 - static_cast<int>(miHand.size());  // leaves numbers for the cards to come
    for (int tNum = aiNum - 1; tNum >= tLowest; --tNum) {
      if (miSuit[tNum] || tNum == tMissing) AddNumber(tNum);
    }
  }

  void AddHand() {
    int tStrength = 0;  // by the highest number, then the next
    for (const PokeInfo& tPoke : miHand) tStrength = tStrength * 16 + tPoke.miReplacePokePos;
    const int tHighest = miHand[0].miReplacePokePos;
    if (tHighest - miHand[4].miReplacePokePos == 4) {
      (tHighest == ACE ? miRoyalFlushes : miStraightFlushes).Add(miHand, tStrength);
    } else if (IsAceToFive()) {
      miStraightFlushes.Add(miHand, 0);  // the weakest
    } else {
      miFlushes.Add(miHand, tStrength);
    }
  }

  // Given: with a joker above a natural card A 5 4 3 2 is a flush; as 5 4 3 2 1 it is a straight flush.
  bool IsAceToFive() const {
    constexpr std::array NUMS = {ACE, 5, 4, 3, 2};
    const bool tAreJokersLast = std::ranges::is_sorted(miHand, {}, IsJoker);
    return tAreJokersLast && std::ranges::equal(miHand, NUMS, {}, &PokeInfo::miReplacePokePos);
  }

  const std::span<const PokeInfo> miJokers;
  std::array<const PokeInfo*, ACE + 1> miSuit{};  // the cards of the suit that is searched, by number
  PokeInfoList miHand;  // so far, from the highest; miReplacePokePos is the number that a card has in it
};

}  // namespace

// The cards are a player's hidden ones: the log gets neither them nor what they make.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList) {
  My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; begin");
  const std::clock_t tBegin = std::clock();
  std::vector<int> tIds;
  for (const int tId : aiPokeList) {
    if (tId >= 0 && tId <= RED_JOKER_VALUE) tIds.push_back(tId);
  }
  const PokeInfoList tPokes = SortCardList(tIds);
  const Choice tChoice = AnalysebCardDataEx(tPokes);
  FlushSearch tFlushSearch(tChoice);

  PokerTypeTable tTable;
  auto& tSingles = tTable[CT_SINGLE];
  for (const PokeInfo& tPoke : tPokes) tSingles.push_back({tPoke.miPokeOldNum});
  tTable[CT_ONE_LONG] = GetAllGroups(tChoice, 2);     // pairs
  tTable[CT_TWO_LONG] = GetAllGroups(tChoice, 2, 2);  // two pairs
  tTable[CT_THREE_TIAO] = GetAllGroups(tChoice, 3);   // three of a kind
  tTable[CT_SHUN_ZI] = GetAllShunZi(tChoice);         // straights
  tTable[CT_TONG_HUA] = tFlushSearch.miFlushes.Take();
  tTable[CT_HU_LU] = GetAllGroups(tChoice, 3, 2);  // full houses
  tTable[CT_TIE_ZHI] = GetAllGroups(tChoice, 4);   // four of a kind
  tTable[CT_TONG_HUA_SHUN] = tFlushSearch.miStraightFlushes.Take();
  tTable[CT_KING_TONG_HUA_SHUN] = tFlushSearch.miRoyalFlushes.Take();
  My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; end, seconds:",
              static_cast<double>(std::clock() - tBegin) / CLOCKS_PER_SEC);
  return tTable;
}

}  // namespace tableclient::cards
