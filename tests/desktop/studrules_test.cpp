// What a hand of stud wins or costs.
#include "desktop/stud/studrules.h"

#include <gtest/gtest.h>

#include "support/notation.h"

namespace tableclient {

namespace {

// Runs stud::GetResult over a table of hand pairs, the player's first, and expects the player's
// net win. Just the ante of 20 is passed, so the raise of 40 follows from it inside the rules.
TEST(StudRules, PaysByTheHands) {
  struct Case {
    const char* miName;
    const char *miPlayer, *miDealer;
    std::int64_t miResult;  // of an ante of 20 and a raise of 40
  };
  // A plain win is 20 + 40 = 60; the better hands count the raise alone, 2 * 40 = 80 and 8 * 40 =
  // 320.
  const Case tCases[] = {
      {"a dealer below ace and king pays the ante, whatever the player holds", "Ah 3h 5h 7h 9h",
       "As Qs 2c 5c Tc", 20},
      {"and loses to a worse hand too", "Kd Qd 3h 6h 9h", "As Qs 2c 5c Tc", 20},
      {"ace and king plays", "2s 2h 5c 8h Kh", "As Ks 3h 5h Th", 60},
      {"a lost hand costs ante and raise", "2s 2h 5c 8h Kh", "3s 3h 6c 8c Kd", -60},
      {"equal hands change nothing", "As Ks 2h 5h Th", "Ad Kd 2c 5c Tc", 0},
      {"three of a kind wins two for each chip raised", "3s 3h 3c 8h Kh", "2s 2h 5c 8d Kd", 80},
      {"a flush wins eight", "Ah 3h 5h 7h 9h", "2s 2d 5c 8c Kc", 320},
  };
  for (const Case& tCase : tCases) {
    EXPECT_EQ(stud::GetResult(stud::Hand(Ids(tCase.miPlayer)), stud::Hand(Ids(tCase.miDealer)), 20),
              tCase.miResult)
        << tCase.miName;
  }
}

}  // namespace

}  // namespace tableclient
