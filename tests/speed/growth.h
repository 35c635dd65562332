// How a cost grows, measured on a machine that may be busy with other things.
#pragma once

#include <functional>
#include <string>

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace tableclient {

// Whether the large one costs less than so many times the small one. A busy machine spoils some measurements;
// a cost that grows fails each.
inline testing::AssertionResult CostsLessThan(double aiTimes, const std::function<double(int)>& aiCost,
                                              int aiSmall, int aiLarge) {
  constexpr int TRIES = 8;
  std::string tCosts;
  for (int tTry = 0; tTry < TRIES; ++tTry) {
    const double tSmall = aiCost(aiSmall), tLarge = aiCost(aiLarge);
    if (tLarge < aiTimes * tSmall) return testing::AssertionSuccess();
    tCosts += fmt::format(" {:.1f}", tLarge / tSmall);
  }
  return testing::AssertionFailure() << aiLarge << " cost more than " << aiSmall
                                     << ", so many times:" << tCosts;
}

}  // namespace tableclient
