#include "desktop/stud/studrules.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

// Cards as suit * 13 + rank, the ace as rank 0.
const std::vector<int> ACE_KING = {0, 12, 14, 17, 22};     // A K, 2 5 10
const std::vector<int> ACE_QUEEN = {0, 11, 14, 17, 22};    // A Q, 2 5 10
const std::vector<int> PAIR = {1, 14, 30, 20, 25};         // 2 2 5 8 K
const std::vector<int> HIGHER_PAIR = {2, 15, 31, 20, 25};  // 3 3 6 8 K
const std::vector<int> THREES = {2, 15, 28, 20, 25};
const std::vector<int> FLUSH = {13, 15, 17, 19, 21};

TEST(StudRules, PaysByTheHands) {
  struct Case {
    const char* miName;
    std::vector<int> miPlayer, miDealer;
    std::int64_t miResult;  // of an ante of 20
  };
  const Case tCases[] = {
      {"a dealer below ace and king pays the ante, whatever the player holds", FLUSH, ACE_QUEEN, 20},
      {"and loses to a worse hand too", ACE_QUEEN, ACE_QUEEN, 20},
      {"ace and king plays", PAIR, ACE_KING, 60},
      {"a lost hand costs ante and raise", PAIR, HIGHER_PAIR, -60},
      {"equal hands change nothing", ACE_KING, ACE_KING, 0},
      {"three of a kind wins two for each chip raised", THREES, PAIR, 80},
      {"a flush wins eight", FLUSH, PAIR, 320},
  };
  for (const Case& tCase : tCases) {
    EXPECT_EQ(stud::GetResult(stud::Hand(tCase.miPlayer), stud::Hand(tCase.miDealer), 20), tCase.miResult)
        << tCase.miName;
  }
}

}  // namespace

}  // namespace tableclient
