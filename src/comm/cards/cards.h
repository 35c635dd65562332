// Sorts, names and compares poker hands by the usual rules. Games that differ, as short deck, build on it.
#pragma once

#include <optional>
#include <span>
#include <vector>

namespace tableclient {

// Hand types in the order of their strength, with the numbers by which servers and lists of names know them.
enum CARD_TYPE_ENUM : int {
  CT_SINGLE = 1,               // high card
  CT_ONE_LONG = 2,             // one pair
  CT_TWO_LONG = 3,             // two pair
  CT_THREE_TIAO = 4,           // three of a kind
  CT_SHUN_ZI = 5,              // straight
  CT_TONG_HUA = 6,             // flush
  CT_HU_LU = 7,                // full house
  CT_TIE_ZHI = 8,              // four of a kind
  CT_TONG_HUA_SHUN = 9,        // straight flush
  CT_KING_TONG_HUA_SHUN = 10,  // royal flush
};

// A card id is suit * 13 + rank, with the ace as rank 0. Beside the 52 cards there are three more ids.
inline constexpr int EMPTY_CARD_VALUE = -1;
inline constexpr int BLACK_JOKER_VALUE = 52;
inline constexpr int RED_JOKER_VALUE = 53;

namespace cards {

struct PokeInfo {
  int miPokeNum = 0;            // 2 to 14, the ace; 1 for the black joker, 0 for the red one, -1 for no card
  int miColor = 0;              // suit 0 to 3; 5 for what has none
  int miPokePos = 0;            // place in the list before it was sorted, from 1
  int miPokeOldNum = 0;         // the card id
  int miReplacePokePos = 0;     // given: the same as miPokeNum
  bool miIsHighBright = false;  // dormant: Caribbean stud marks the cards whose number comes twice or more
};
using PokeInfoList = std::vector<PokeInfo>;

// The highest number first, equal numbers by suit. All that judges PokeInfo below needs this order.
PokeInfoList SortCardList(std::span<const int> aiPokeList);
void PokerSortPoke(std::span<PokeInfo> aiPokeInfoList);
std::vector<int> GetCardIds(std::span<const PokeInfo> aiPokeInfoList);

// The type of three cards, which make no straight and no flush, or of five. No other count has a type.
// All have to be real cards: five empty slots would count as a flush, three as three of a kind.
// Jokers are not wild: they are suitless cards below the two, so 5 4 3 2 and the black one are a straight.
std::optional<CARD_TYPE_ENUM> GetCardType(std::span<const PokeInfo> aiPokeInfoList);
std::optional<CARD_TYPE_ENUM> GetCardTypeThree(std::span<const PokeInfo> aiPokeInfoList);
std::optional<CARD_TYPE_ENUM> GetCardTypeFive(std::span<const PokeInfo> aiPokeInfoList);

// The cards of a hand by how many of them share a number: fours, threes, pairs (LONG) and single cards
// (Signed). Of each kind: how many groups there are, their numbers, and their cards, the highest first.
struct AnalyseResult {
  int cbFourCount = 0;
  int cbThreeCount = 0;
  int cbLONGCount = 0;
  int cbSignedCount = 0;
  std::vector<int> cbFourLogicVolue;
  std::vector<int> cbThreeLogicVolue;
  std::vector<int> cbLONGLogicVolue;
  std::vector<int> cbSignedLogicVolue;
  PokeInfoList cbFourCardData;
  PokeInfoList cbThreeCardData;
  PokeInfoList cbLONGCardData;
  PokeInfoList cbSignedCardData;
};
AnalyseResult AnalysebCardData(std::span<const PokeInfo> aiPokeInfoList);

// The numbers in the order in which they decide between two hands of one type: the largest group first,
// groups of one size from high to low. Two pair, kings and sevens with an ace, are 13 13 7 7 14.
std::vector<int> GetDecidingNums(std::span<const PokeInfo> aiPokeInfoList);

// Compares two hands of five cards: 2 when the first is stronger, 1 when the second is, 0 when neither is.
int CompareCard(std::span<const PokeInfo> aiFirst, std::span<const PokeInfo> aiNext);

struct PokerHand {
  CARD_TYPE_ENUM miCardType;
  PokeInfoList miPokeInfoList;
};

// The strongest hand in the cards: five of five or more, or both of two. Other counts have none.
std::optional<PokerHand> FiveFromSeven(std::span<const int> aiPokeList);
std::optional<PokerHand> TwoCompareCard(std::span<const int> aiPokeList);  // of two cards alone

}  // namespace cards
}  // namespace tableclient
