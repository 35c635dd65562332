// The rules of pineapple as the practice dealer plays them. A joker stands for the best card that doesn't
// foul its board.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "comm/cards/cards.h"

namespace tableclient::pineapple {

enum Row : int { TOP, MIDDLE, BOTTOM };
inline constexpr Row ROWS[] = {TOP, MIDDLE, BOTTOM};
inline constexpr std::size_t ROW_SIZES[] = {3, 5, 5};
using Board = std::array<std::vector<int>, 3>;  // by Row

// What a full row is worth: its hand type, then its numbers in the order in which they decide, four bits each
// (of a straight only the highest). So a stronger one is the greater, whichever rows they lie in.
using Strength = std::int32_t;
inline constexpr Strength NO_LIMIT = INT32_MAX;
// aiLimit: the strength of the row below. 0 if the cards beat that, whatever their jokers stand for.
Strength GetStrength(std::span<const int> aiCards, Strength aiLimit = NO_LIMIT);
CARD_TYPE_ENUM GetType(Strength aiStrength);
int GetRoyalty(Row aiRow, Strength aiStrength);

// The cards of the fantasy hand that a row earns, 0 for none: queens on top 14, kings 15, aces 16, three of a
// kind 17. Who is in fantasy stays there, with 14, by three of a kind on top, or four of a kind or better
// at the bottom.
int GetFantasyCards(Row aiRow, Strength aiStrength, bool aiIsInFantasy);

// A full board.
struct Rating {
  explicit Rating(const Board& aiBoard);
  int GetRoyalty(Row aiRow) const { return miIsFoul ? 0 : pineapple::GetRoyalty(aiRow, miRows[aiRow]); }
  int GetFantasyCards(bool aiIsInFantasy) const;

  std::array<Strength, 3> miRows{};
  bool miIsFoul = false;  // a row beats the one below it
};

// Points against all other boards, won or lost: 1 a row, 3 more for all three, and the difference of
// royalties.
struct Score {
  std::array<int, 3> miRows{};
  std::array<int, 3> miRoyalties{};
  int miSweep = 0;
  int GetOf(Row aiRow) const { return miRows[aiRow] + miRoyalties[aiRow]; }
  int GetTotal() const;
};
std::vector<Score> GetScores(std::span<const Rating> aiBoards);

}  // namespace tableclient::pineapple
