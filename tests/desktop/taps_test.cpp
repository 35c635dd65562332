// The random player at each table, in each kind of room. The full run:
//   HANDS=200 test_desktop --gtest_filter='Taps.*'
// SEED=N gives it another way, on another device.
#include <gtest/gtest.h>

#include "desktop/randomplayer.h"
#include "support/environment.h"

namespace tableclient {

void PrintTo(const KindOfTable& aiKind, std::ostream* aiOut) { *aiOut << aiKind.miName; }

namespace {

class Taps : public testing::TestWithParam<KindOfTable> {};

TEST_P(Taps, BreakNothing) {
  const int tHands = NumberFromEnvironment("HANDS", 40);
  const RandomPlay tPlay = PlayAtRandom(GetParam(), NumberFromEnvironment("SEED", 1), tHands);
  std::puts(tPlay.Describe().c_str());
  // Or the player has not got anywhere.
  EXPECT_GE(tPlay.miClosed.size(), 3u);
  EXPECT_GE(tPlay.miStakedHands, tHands / 10);
}

INSTANTIATE_TEST_SUITE_P(, Taps, testing::ValuesIn(GetKindsOfTables()),
                         [](const auto& aiInfo) { return aiInfo.param.miName; });

}  // namespace

}  // namespace tableclient
