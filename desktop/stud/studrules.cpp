/*
 * Sorts and types a hand once, as it is built, then works out from those two results whether it
 * qualifies, what it pays and what a raise wins or loses.
 */
#include "desktop/stud/studrules.h"

#include <algorithm>

namespace tableclient::stud {

// miCards is declared before miType, so the type is taken from cards already sorted. Cards without
// a type count as CT_SINGLE.
Hand::Hand(std::span<const int> aiCards)
    : miCards(cards::SortCardList(aiCards)), miType(cards::GetCardTypeFive(miCards).value_or(CT_SINGLE)) {}

int GetPoints(CARD_TYPE_ENUM aiType) {
  switch (aiType) {
    case CT_THREE_TIAO: return 2;           // three of a kind
    case CT_SHUN_ZI: return 4;              // straight
    case CT_TONG_HUA: return 8;             // flush
    case CT_HU_LU: return 12;               // full house
    case CT_TIE_ZHI: return 20;             // four of a kind
    case CT_TONG_HUA_SHUN: return 30;       // straight flush
    case CT_KING_TONG_HUA_SHUN: return 50;  // royal flush
    default: return 0;
  }
}

bool IsQualified(const Hand& aiDealer) {
  constexpr int KING = 13, ACE = 14;
  // Relies on the highest card coming first.
  return aiDealer.miType > CT_SINGLE ||
         (aiDealer.miCards[0].miPokeNum == ACE && aiDealer.miCards[1].miPokeNum == KING);
}

std::int64_t GetResult(const Hand& aiPlayer, const Hand& aiDealer, std::int64_t aiAnte) {
  if (!IsQualified(aiDealer)) return aiAnte;
  const std::int64_t tStake = aiAnte * (1 + RAISE_ANTES);
  switch (cards::CompareCard(aiPlayer.miCards, aiDealer.miCards)) {
    // With an ante of 10, a straight wins 10 * 2 * 4 = 80. Two pair has 0 points, so the stake of
    // 30 is the larger.
    case 2: return std::max(tStake, aiAnte * RAISE_ANTES * GetPoints(aiPlayer.miType));  // the player's wins
    case 1: return -tStake;
    default: return 0;  // equal hands
  }
}

bool IsWorthRaise(const Hand& aiPlayer) { return IsQualified(aiPlayer); }

}  // namespace tableclient::stud
