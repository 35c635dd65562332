// The amounts that a tap can bet, in whole chips, and how they are written on their gears.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tableclient::cowboy {

// aiLimitRed is the room's tier of gears, in hundredths. A tier without a row has the gears of the lowest.
std::vector<int> BetGearValues(std::int64_t aiLimitRed, bool aiIsPlatform, bool aiIsLandscape);
std::string BetGearLabel(int aiValue, bool aiIsLandscape);  // 5000 is "5k" upright, "5000" in landscape

}  // namespace tableclient::cowboy
