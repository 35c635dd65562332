// Choices that one seed decides.
#pragma once

#include <cstdint>
#include <iterator>
#include <random>

namespace tableclient {

// Wraps one generator that every call advances, so the same seed gives the same choices only while
// the order of calls stays the same.
class Dice {
 public:
  explicit Dice(std::uint32_t aiSeed) : miRandom(aiSeed) {}
  std::uint32_t Draw() { return static_cast<std::uint32_t>(miRandom()); }
  int Roll(int aiSides) { return static_cast<int>(miRandom() % aiSides); }
  bool OneIn(int aiTimes) { return Roll(aiTimes) == 0; }
  // The choices must not be empty, or Roll would divide by zero.
  const auto& Pick(const auto& aiChoices) {
    return *std::next(std::begin(aiChoices), Roll(static_cast<int>(std::size(aiChoices))));
  }
  std::mt19937& GetRandom() { return miRandom; }

 private:
  std::mt19937 miRandom;
};

}  // namespace tableclient
