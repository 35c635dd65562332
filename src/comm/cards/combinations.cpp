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
  std::array<std::span<const PokeInfo>, ACE + 1> cbCardData;              // by number, the lowest suit first
  std::array<std::array<const PokeInfo*, ACE + 1>, 4> cbColorCardData{};  // by suit and number
  std::array<std::size_t, 4> cbColorCardDataCount{};                      // by suit
  std::span<const PokeInfo> miJokers;
};

Choice AnalysebCardDataEx(std::span<const PokeInfo> aiNatural, std::span<const PokeInfo> aiJokers) {
  Choice tChoice;
  tChoice.miJokers = aiJokers;
  for (const PokeInfo& tPoke : aiNatural) {
    auto& tSameNum = tChoice.cbCardData[tPoke.miPokeNum];  // 2 to 14
    tSameNum = {tSameNum.empty() ? &tPoke : tSameNum.data(), tSameNum.size() + 1};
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
    tHands.reserve(miHands.size());
    for (Hand& tHand : miHands) tHands.push_back(std::move(tHand.second));
    return tHands;
  }

 private:
  using Hand = std::pair<int, std::vector<int>>;
  std::vector<Hand> miHands;
  std::unordered_set<std::uint64_t> miSeen;
};

// Adds so many cards of one number to a hand: the lowest suits, and the next jokers for what is missing.
bool AddGroup(const Choice& aiChoice, int aiNum, std::size_t aiSize, PokeInfoList& aiHand) {
  const auto tNatural = aiChoice.cbCardData[aiNum].first(std::min(aiSize, aiChoice.cbCardData[aiNum].size()));
  const std::size_t tTaken = std::ranges::count_if(aiHand, IsJoker);
  const std::size_t tMissing = aiSize - tNatural.size();
  if (tTaken + tMissing > aiChoice.miJokers.size()) return false;
  const auto tJokers = aiChoice.miJokers.subspan(tTaken, tMissing);
  aiHand.insert(aiHand.end(), tNatural.begin(), tNatural.end());
  aiHand.insert(aiHand.end(), tJokers.begin(), tJokers.end());
  return true;
}

// Hands of one group, or of two groups of different numbers.
std::vector<std::vector<int>> GetAllGroups(const Choice& aiChoice, std::size_t aiFirst,
                                           std::size_t aiSecond = 0) {
  HandList tHands;
  for (int tFirstNum = ACE; tFirstNum >= 2; --tFirstNum) {
    PokeInfoList tFirst;
    if (!AddGroup(aiChoice, tFirstNum, aiFirst, tFirst)) continue;
    if (aiSecond == 0) {
      tHands.Add(std::move(tFirst));
      continue;
    }
    for (int tSecondNum = ACE; tSecondNum >= 2; --tSecondNum) {
      PokeInfoList tBoth = tFirst;
      if (tSecondNum == tFirstNum || !AddGroup(aiChoice, tSecondNum, aiSecond, tBoth)) continue;
      tHands.Add(std::move(tBoth));
    }
  }
  return tHands.Take();
}

// At most one straight for each highest number. Five cards of one suit are only a straight flush, unless one
// can make way for another card of its number. A joker has no suit: with one they are listed as both.
std::vector<std::vector<int>> GetAllShunZi(const Choice& aiChoice) {
  HandList tHands;
  for (int tHighest = ACE; tHighest >= 5; --tHighest) {
    PokeInfoList tHand;
    for (int tNum = tHighest; tNum > tHighest - 5; --tNum)
      AddGroup(aiChoice, tNum == 1 ? ACE : tNum, 1, tHand);
    if (tHand.size() < 5) continue;
    if (std::ranges::count(tHand, tHand[0].miColor, &PokeInfo::miColor) == 5) {
      const auto tOthers = [&](const PokeInfo& aiPoke) { return aiChoice.cbCardData[aiPoke.miPokeNum]; };
      const auto tPoke =
          std::ranges::find_if(tHand, [&](const auto& aiPoke) { return tOthers(aiPoke).size() > 1; });
      if (tPoke == tHand.end()) continue;
      *tPoke = tOthers(*tPoke)[1];
    }
    tHands.Add(std::move(tHand));
  }
  return tHands.Take();
}

// Flushes, straight flushes and royal flushes come from one search, suit by suit.
class FlushSearch {
 public:
  explicit FlushSearch(const Choice& aiChoice) : miChoice(aiChoice) {
    for (std::size_t tColor = 0; tColor < 4; ++tColor) {
      if (miChoice.cbColorCardDataCount[tColor] + miChoice.miJokers.size() >= 5) FillPlace(0, ACE, tColor, 0);
    }
  }
  HandList miFlushes;
  HandList miStraightFlushes;
  HandList miRoyalFlushes;

 private:
  // Fills one of the five places with each number that it can have, from high to low, and for each those
  // after it, with lower ones. A joker stands in for a missing card: in the first place for each (9 8 7 6 is
  // a flush to the ace and a straight flush to the ten), in others for the highest alone.
  void FillPlace(std::size_t aiPlace, int aiHighest, std::size_t aiColor, std::size_t aiJokersTaken) {
    if (aiPlace == miPlaces.size()) return AddHand();
    const int tLowest = 5 - static_cast<int>(aiPlace);  // leaves a number for each place below, down to 1
    const bool tIsJokerLeft = aiJokersTaken < miChoice.miJokers.size();
    bool tHasStoodIn = false;
    for (int tNum = aiHighest; tNum >= tLowest; --tNum) {
      const bool tLowAce = tNum == 1 && miPlaces[0].miReplacePokePos == 5;  // in the straight to the five
      const PokeInfo* tNatural = miChoice.cbColorCardData[aiColor][tLowAce ? ACE : tNum];
      if (!tNatural && (!tIsJokerLeft || (tHasStoodIn && aiPlace > 0))) continue;
      if (!tNatural) tHasStoodIn = true;
      miPlaces[aiPlace] = tNatural ? *tNatural : miChoice.miJokers[aiJokersTaken];
      miPlaces[aiPlace].miReplacePokePos = tNum;
      FillPlace(aiPlace + 1, tNum - 1, aiColor, aiJokersTaken + (tNatural ? 0 : 1));
    }
  }

  // With the ace in front. Given: not with a joker above a natural card, which only counts as 5 4 3 2 1.
  bool IsStraightToFive() const {
    constexpr std::array NUMS = {ACE, 5, 4, 3, 2};
    return std::ranges::equal(miPlaces, NUMS, {}, &PokeInfo::miReplacePokePos) &&
           std::ranges::is_partitioned(miPlaces, std::not_fn(IsJoker));
  }

  void AddHand() {
    PokeInfoList tHand(miPlaces.begin(), miPlaces.end());
    const int tHighest = miPlaces[0].miReplacePokePos;
    if (tHighest - miPlaces[4].miReplacePokePos == 4) {
      (tHighest == ACE ? miRoyalFlushes : miStraightFlushes).Add(std::move(tHand), tHighest);
    } else if (IsStraightToFive()) {
      constexpr int WEAKEST = 0;
      miStraightFlushes.Add(std::move(tHand), WEAKEST);  // found again as 5 4 3 2 1, which is left out
    } else {
      int tStrength = 0;
      for (const PokeInfo& tPoke : miPlaces) tStrength = tStrength * 16 + tPoke.miReplacePokePos;
      miFlushes.Add(std::move(tHand), tStrength);
    }
  }

  const Choice& miChoice;
  std::array<PokeInfo, 5> miPlaces;  // miReplacePokePos: the number that the card has in this hand
};

}  // namespace

// The cards are a player's hidden ones: the log gets neither them nor what they make.
PokerTypeTable GetAllPokerType(std::span<const int> aiPokeList) {
  My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; begin");
  const std::clock_t tBegin = logging::IsOn() ? std::clock() : 0;
  std::vector<int> tNaturalIds;
  std::vector<int> tJokerIds;
  for (const int tId : aiPokeList) {
    if (tId >= 0 && tId < BLACK_JOKER_VALUE) tNaturalIds.push_back(tId);
    if (tId == BLACK_JOKER_VALUE || tId == RED_JOKER_VALUE) tJokerIds.push_back(tId);
  }
  const PokeInfoList tNatural = SortCardList(tNaturalIds);
  const PokeInfoList tJokers = SortCardList(tJokerIds);
  const Choice tChoice = AnalysebCardDataEx(tNatural, tJokers);
  FlushSearch tFlushSearch(tChoice);

  PokerTypeTable tTable;
  auto& tSingles = tTable[CT_SINGLE];
  for (const PokeInfo& tPoke : tNatural) tSingles.push_back({tPoke.miPokeOldNum});
  for (const PokeInfo& tPoke : tJokers) tSingles.push_back({tPoke.miPokeOldNum});
  tTable[CT_ONE_LONG] = GetAllGroups(tChoice, 2);     // pairs
  tTable[CT_TWO_LONG] = GetAllGroups(tChoice, 2, 2);  // two pairs
  tTable[CT_THREE_TIAO] = GetAllGroups(tChoice, 3);   // three of a kind
  tTable[CT_SHUN_ZI] = GetAllShunZi(tChoice);         // straights
  tTable[CT_TONG_HUA] = tFlushSearch.miFlushes.Take();
  tTable[CT_HU_LU] = GetAllGroups(tChoice, 3, 2);  // full houses
  tTable[CT_TIE_ZHI] = GetAllGroups(tChoice, 4);   // four of a kind
  tTable[CT_TONG_HUA_SHUN] = tFlushSearch.miStraightFlushes.Take();
  tTable[CT_KING_TONG_HUA_SHUN] = tFlushSearch.miRoyalFlushes.Take();
  if (logging::IsOn()) {
    const double tSeconds = static_cast<double>(std::clock() - tBegin) / CLOCKS_PER_SEC;
    My_Scrp_log(" file=[combinations] fun=[GetAllPokerType]; end, seconds:", tSeconds);
  }
  return tTable;
}

}  // namespace tableclient::cards
