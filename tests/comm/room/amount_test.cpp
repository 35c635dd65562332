// The arithmetic of amounts, at the ends of what a server can send.
#include "comm/room/amount.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

// Checks that Exact keeps intermediate values beyond 64 bits and that Amount brings the outcome
// back to 64 bits, holding it at the nearest end of the range where it doesn't fit.
constexpr std::int64_t MOST = std::numeric_limits<std::int64_t>::max();
constexpr std::int64_t LEAST = std::numeric_limits<std::int64_t>::min();

TEST(Amounts, WhatFitsInTheEndIsExactWhateverLiesBetween) {
  for (const std::int64_t tAmount :
       {MOST, MOST - 1, LEAST, LEAST + 1, std::int64_t{1} << 32, std::int64_t{-7}}) {
    for (const std::int32_t tTimes : {1, 3, 100, 1'000'000, std::numeric_limits<std::int32_t>::max()}) {
      EXPECT_EQ(Amount(Exact{tAmount} * tTimes / tTimes), tAmount) << tTimes;
    }
    // The square of MOST needs about 126 bits, yet the difference is the amount itself: with 7, 49
    // - 42 = 7.
    EXPECT_EQ(Amount(Exact{tAmount} * tAmount - Exact{tAmount} * (Exact{tAmount} - 1)), tAmount);
    EXPECT_EQ(Amount(-Exact{tAmount} + tAmount), 0);
  }
  EXPECT_EQ(Amount(Exact{-7} / 2), -3);  // as whole numbers are divided
}

TEST(Amounts, WhatNoLongerFitsEndsAtTheHighestOrLowest) {
  EXPECT_EQ(Amount(Exact{MOST} + 1), MOST);
  EXPECT_EQ(Amount(Exact{LEAST} - 1), LEAST);
  // The lowest value has no positive counterpart in 64 bits, as its negation is one above MOST.
  EXPECT_EQ(Amount(-Exact{LEAST}), MOST);
  EXPECT_EQ(Amount(Exact{LEAST} * LEAST), MOST);
  EXPECT_EQ(Amount(Exact{LEAST} * MOST), LEAST);
}

}  // namespace

}  // namespace tableclient
