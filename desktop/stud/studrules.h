// The rules of Caribbean stud as the practice dealer plays them.
#pragma once

#include <cstdint>
#include <span>

#include "comm/cards/cards.h"

namespace tableclient::stud {

inline constexpr int RAISE_ANTES = 2;  // what a raise adds to the ante; the whole stake is then three antes

struct Hand {
  explicit Hand(std::span<const int> aiCards);
  cards::PokeInfoList miCards;
  CARD_TYPE_ENUM miType;
};

// What a hand wins for each chip raised, and for each chip of the side bet. 0 for two pair and less, which
// win as much as they have staked, and nothing from the side bet. These odds are the practice dealer's own;
// the rules documents state them.
int GetPoints(CARD_TYPE_ENUM aiType);

// The dealer plays only with ace and king or better.
bool IsQualified(const Hand& aiDealer);

// What a player who raised wins from the dealer, or loses below 0. An unqualified dealer pays the ante.
std::int64_t GetResult(const Hand& aiPlayer, const Hand& aiDealer, std::int64_t aiAnte);

// Whether a hand is worth the raise: a pair or better, or ace and king.
bool IsWorthRaise(const Hand& aiPlayer);

}  // namespace tableclient::stud
