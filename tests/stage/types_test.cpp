// Of two areas that meet, a finger on their border is on one.
#include "stage/types.h"

#include <gtest/gtest.h>

namespace tableclient {

TEST(Rect, HoldsItsLowerLeftCornerButNotItsUpperRight) {
  const stage::Rect rect{{1, 2}, {3, 4}};
  EXPECT_TRUE(rect.contains({1, 2}));
  EXPECT_FALSE(rect.contains({4, 6}));
}

}  // namespace tableclient
