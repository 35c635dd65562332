// An ordinary room has a sixth gear in landscape.
#include "cowboypoker/game/player/betgears.h"

namespace cowboy {

std::vector<int> BetGearValues(std::int64_t aiLimitRed, bool aiIsPlatform, bool aiIsLandscape) {
  if (aiIsPlatform) {
    if (aiLimitRed == 5'00) return {5, 10, 100, 500, 5000};
    if (aiLimitRed == 50'00) return {50, 200, 1000, 5000, 10000};
    return {1, 10, 100, 500, 5000};
  }
  if (aiIsLandscape) {
    if (aiLimitRed == 50'00) return {50, 100, 200, 1000, 5000, 10000};
    if (aiLimitRed == 100'00) return {100, 500, 1000, 2000, 5000, 10000};
    return {1, 10, 50, 100, 1000, 5000};
  }
  if (aiLimitRed == 50'00) return {50, 200, 1000, 5000, 10000};
  if (aiLimitRed == 100'00) return {100, 500, 2000, 5000, 10000};
  return {1, 10, 100, 1000, 5000};
}

std::string BetGearLabel(int aiValue, bool aiIsLandscape) {
  return aiValue >= (aiIsLandscape ? 10000 : 1000) ? std::to_string(aiValue / 1000) + "k"
                                                   : std::to_string(aiValue);
}

}  // namespace cowboy
