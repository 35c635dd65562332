// The amounts that a tap can bet, in whole chips, and how they are written on their gears.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tableclient::cowboy {

// By the room's limit, in hundredths. One that has no row of its own takes the lowest.
std::vector<int> BetGearValues(std::int64_t aiLimitRed, bool aiIsPlatform, bool aiIsLandscape);
std::string BetGearLabel(int aiValue, bool aiIsLandscape);  // 5000 is "5k" upright, "5000" in landscape

}  // namespace tableclient::cowboy
