// The best five name their places among all the cards.
#include "texaspoker/pokercompare.h"

#include <gtest/gtest.h>

#include <set>

#include "support/notation.h"

namespace tableclient {

TEST(HoldemEvaluator, GivesThePlacesOfTheBestFiveAmongTheSeven) {
  const auto tHand = FiveFromSeven(Ids("2c Ah"), Ids("3d Kh Qh Jh 9h"), {});
  ASSERT_TRUE(tHand);
  std::set<int> tPlaces;
  for (const auto& tCard : tHand->miPokeInfoList) tPlaces.insert(tCard.miPokePos);
  EXPECT_EQ(tPlaces, (std::set{2, 4, 5, 6, 7}));
}

}  // namespace tableclient
