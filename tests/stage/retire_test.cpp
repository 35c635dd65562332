// What is given up during a frame goes at its end, in a known order.
#include "stage/retire.h"

#include <gtest/gtest.h>

#include <string>

namespace tableclient {

TEST(Retired, GoFirstInFirstOut) {
  std::string gone;
  const auto object = [&](char name) {
    return std::shared_ptr<const void>(nullptr, [&gone, name](const void*) { gone += name; });
  };
  for (const char name : {'a', 'b', 'c'}) stage::retire(object(name));
  EXPECT_EQ(gone, "");
  stage::releaseRetired();
  EXPECT_EQ(gone, "abc");
}

}  // namespace tableclient
