// Rates rows and boards. A practice player has thousands of rows rated for a move: that allocates nothing.
#include "desktop/pineapple/rules/rules.h"

#include <algorithm>
#include <bit>
#include <numeric>

#include "pofcpoker/game/data/pofccardtypedata.h"

namespace tableclient::pineapple {
namespace {
constexpr int QUEEN = 12;
constexpr int ACE = 14;
constexpr int TYPE_SHIFT = 20;  // above five numbers of four bits
constexpr int LEAST_FANTASY = 14;
constexpr int SWEEP_POINTS = 3;

// The numbers of a row, as bits: those that it holds once or more, twice or more, and so on.
using Numbers = std::array<unsigned, 4>;

bool Add(Numbers& aiNumbers, int aiNumber) {  // false: there is no fifth of a number
  for (unsigned& tHeld : aiNumbers) {
    if (tHeld >> aiNumber & 1) continue;
    tHeld |= 1u << aiNumber;
    return true;
  }
  return false;
}

int GetStraight(unsigned aiNumbers) {  // its highest number; 0: none
  constexpr unsigned tWheel = 1u << ACE | 0b111100;
  if (aiNumbers == tWheel) return 5;  // the ace, 2, 3, 4 and 5
  return aiNumbers >> std::countr_zero(aiNumbers) == 0b11111 ? std::countr_zero(aiNumbers) + 4 : 0;
}

Strength Rate(const Numbers& aiNumbers, bool aiIsFlush) {
  if (const int tHighest = aiNumbers[1] ? 0 : GetStraight(aiNumbers[0])) {
    const int tType = !aiIsFlush ? CT_SHUN_ZI : tHighest == ACE ? CT_KING_TONG_HUA_SHUN : CT_TONG_HUA_SHUN;
    return tType << TYPE_SHIFT | tHighest << (TYPE_SHIFT - 4);
  }
  int tType = aiIsFlush ? CT_TONG_HUA : CT_SINGLE;
  const bool tHasTwoGroups = std::popcount(aiNumbers[1]) == 2;
  if (aiNumbers[1]) tType = tHasTwoGroups ? CT_TWO_LONG : CT_ONE_LONG;
  if (aiNumbers[2]) tType = tHasTwoGroups ? CT_HU_LU : CT_THREE_TIAO;
  if (aiNumbers[3]) tType = CT_TIE_ZHI;

  Strength tStrength = tType << TYPE_SHIFT;  // then the numbers: 13 13 7 7 14 for kings, sevens and an ace
  int tShift = TYPE_SHIFT;
  unsigned tDone = 0;
  for (int tCount = 4; tCount >= 1; --tCount) {
    while (const unsigned tLeft = aiNumbers[tCount - 1] & ~tDone) {
      const int tNumber = std::bit_width(tLeft) - 1;
      tDone |= 1u << tNumber;
      for (int i = 0; i < tCount; ++i) tStrength |= tNumber << (tShift -= 4);
    }
  }
  return tStrength;
}

struct Wild {
  bool miIsSuited;  // five cards, of one suit but for the jokers
  bool miHasJoker;
  Strength miLimit;
};

// Tries every number for each joker. They are alike, so the next one's begin at this one's (aiFrom).
Strength RateBest(const Numbers& aiNumbers, int aiJokers, int aiFrom, const Wild& aiWild) {
  Strength tBest = 0;
  const auto tOffer = [&](Strength aiStrength) {
    if (aiStrength <= aiWild.miLimit) tBest = std::max(tBest, aiStrength);
  };
  if (aiJokers == 0) {
    const bool tIsFlush = aiWild.miIsSuited && !aiNumbers[1];  // a pair has two suits
    tOffer(Rate(aiNumbers, tIsFlush));
    // A joker of another suit makes the row weaker, which may keep it within the limit.
    if (tIsFlush && aiWild.miHasJoker) tOffer(Rate(aiNumbers, false));
    return tBest;
  }
  for (int tNumber = aiFrom; tNumber <= ACE; ++tNumber) {
    Numbers tWith = aiNumbers;
    if (Add(tWith, tNumber)) tOffer(RateBest(tWith, aiJokers - 1, tNumber, aiWild));
  }
  return tBest;
}

int GetFirstNumber(Strength aiStrength) { return aiStrength >> (TYPE_SHIFT - 4) & 15; }
}  // namespace

Strength GetStrength(std::span<const int> aiCards, Strength aiLimit) {
  Numbers tNumbers{};
  unsigned tSuits = 0;
  int tJokers = 0;
  for (const int tCard : aiCards) {
    if (tCard >= BLACK_JOKER_VALUE) {
      ++tJokers;
    } else {
      Add(tNumbers, tCard % 13 == 0 ? ACE : tCard % 13 + 1);
      tSuits |= 1u << tCard / 13;
    }
  }
  return RateBest(tNumbers, tJokers, 2,
                  {.miIsSuited = aiCards.size() == 5 && std::has_single_bit(tSuits),
                   .miHasJoker = tJokers > 0,
                   .miLimit = aiLimit});
}

CARD_TYPE_ENUM GetType(Strength aiStrength) { return static_cast<CARD_TYPE_ENUM>(aiStrength >> TYPE_SHIFT); }

int GetRoyalty(Row aiRow, Strength aiStrength) {
  constexpr pofc::POFC_ROW_ENUM tRows[] = {pofc::TOP_ROW, pofc::MID_ROW, pofc::END_ROW};
  if (GetType(aiStrength) == CT_SINGLE) return 0;
  return pofc::GetScoreByRow(tRows[aiRow], GetType(aiStrength), GetFirstNumber(aiStrength));
}

int GetFantasyCards(Row aiRow, Strength aiStrength, bool aiIsInFantasy) {
  const CARD_TYPE_ENUM tType = GetType(aiStrength);
  if (aiRow != TOP) return aiIsInFantasy && aiRow == BOTTOM && tType >= CT_TIE_ZHI ? LEAST_FANTASY : 0;
  if (tType == CT_THREE_TIAO) return aiIsInFantasy ? LEAST_FANTASY : LEAST_FANTASY + 3;
  const int tAboveQueens = GetFirstNumber(aiStrength) - QUEEN;
  return !aiIsInFantasy && tType == CT_ONE_LONG && tAboveQueens >= 0 ? LEAST_FANTASY + tAboveQueens : 0;
}

Rating::Rating(const Board& aiBoard) {
  // From the bottom up. A row that beats the one below whatever its jokers are is 0, and so are those above.
  Strength tLimit = NO_LIMIT;
  for (const Row tRow : {BOTTOM, MIDDLE, TOP}) {
    miRows[tRow] = GetStrength(aiBoard[tRow], tLimit);
    tLimit = miRows[tRow];
  }
  miIsFoul = miRows[TOP] == 0;
  if (!miIsFoul) return;
  // The players still see what each row is by itself.
  for (const Row tRow : ROWS) miRows[tRow] = GetStrength(aiBoard[tRow]);
}

int Rating::GetFantasyCards(bool aiIsInFantasy) const {
  if (miIsFoul) return 0;
  return std::max(pineapple::GetFantasyCards(TOP, miRows[TOP], aiIsInFantasy),
                  pineapple::GetFantasyCards(BOTTOM, miRows[BOTTOM], aiIsInFantasy));
}

int Score::GetTotal() const {
  return std::accumulate(miRows.begin(), miRows.end(), miSweep) +
         std::accumulate(miRoyalties.begin(), miRoyalties.end(), 0);
}

// A fouled board loses every row to one that is not.
std::vector<Score> GetScores(std::span<const Rating> aiBoards) {
  std::vector<Score> tScores;
  for (const Rating& tOwn : aiBoards) {
    Score& tScore = tScores.emplace_back();
    for (const Rating& tOther : aiBoards) {  // against itself a board scores nothing
      int tWon = 0;
      for (const Row tRow : ROWS) {
        const Strength tMine = tOwn.miIsFoul ? 0 : tOwn.miRows[tRow];
        const Strength tTheirs = tOther.miIsFoul ? 0 : tOther.miRows[tRow];
        const int tPoint = (tMine > tTheirs) - (tMine < tTheirs);
        tWon += tPoint;
        tScore.miRows[tRow] += tPoint;
        tScore.miRoyalties[tRow] += tOwn.GetRoyalty(tRow) - tOther.GetRoyalty(tRow);
      }
      tScore.miSweep += tWon / 3 * SWEEP_POINTS;  // nothing unless all three went one way
    }
  }
  return tScores;
}

}  // namespace tableclient::pineapple
