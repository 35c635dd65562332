// The rules of the cowboy game as the practice dealer plays them.
#pragma once

#include <cstdint>
#include <span>

#include "proto/TavorinCowBoy.pb.h"

namespace tableclient::cowboy {

struct Cell {
  int miPosition;
  int miOdd;             // the profit on a hundred
  std::int64_t miLimit;  // of one player's bets on the cell, in hundredths
};
std::span<const Cell> GetCells();  // their odds leave the bank about four in a hundred
const Cell* FindCell(int aiPosition);

// A hand that has been played. As the dealer pays, he adds the user's bets and wins to the review.
struct Hand {
  TavorinCowBoy_pb::CowBoyHandResultInfo miResult;
  TavorinCowBoy_pb::CowBoyUpperBoardReview miReview;

  bool HasWon(int aiPosition) const;
  std::int64_t GetReturn(int aiPosition, std::int64_t aiStake) const;  // with the stake; 0 when it is lost
};
// Of nine cards: five for the board, then two for the cowboy and two for the cowgirl.
Hand Judge(std::int64_t aiHandId, std::span<const int> aiCards);

}  // namespace tableclient::cowboy
