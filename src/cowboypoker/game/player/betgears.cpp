// An ordinary room has a sixth gear in landscape; a platform room (for lucky coins) keeps its own five.
#include "cowboypoker/game/player/betgears.h"

namespace tableclient::cowboy {
namespace {
struct GearRow {
  // Compared exactly in BetGearValues, never as a range.
  std::int64_t miLimit;  // the tier: aiLimitRed in whole chips
  std::vector<int> miValues;
};
using GearTable = GearRow[3];

// The values in a row ascend, as OfferGears of the bet panel takes the last covered gear for the
// highest.
const GearTable LOCAL_BETGEAR_VALUES_MAP_PORTRAIT = {
    {1, {1, 10, 100, 1000, 5000}}, {50, {50, 200, 1000, 5000, 10000}}, {100, {100, 500, 2000, 5000, 10000}}};
const GearTable LOCAL_BETGEAR_VALUES_MAP_LANDSCAPE = {{1, {1, 10, 50, 100, 1000, 5000}},
                                                      {50, {50, 100, 200, 1000, 5000, 10000}},
                                                      {100, {100, 500, 1000, 2000, 5000, 10000}}};
const GearTable LOCAL_BETGEAR_VALUES_MAP_PLATFORM = {
    {1, {1, 10, 100, 500, 5000}}, {5, {5, 10, 100, 500, 5000}}, {50, {50, 200, 1000, 5000, 10000}}};
}  // namespace

std::vector<int> BetGearValues(std::int64_t aiLimitRed, bool aiIsPlatform, bool aiIsLandscape) {
  // The platform counts first, so turning such a room to landscape changes nothing.
  const GearTable& tTable = aiIsPlatform    ? LOCAL_BETGEAR_VALUES_MAP_PLATFORM
                            : aiIsLandscape ? LOCAL_BETGEAR_VALUES_MAP_LANDSCAPE
                                            : LOCAL_BETGEAR_VALUES_MAP_PORTRAIT;
  for (const GearRow& tRow : tTable) {
    // For aiLimitRed 5000 the row of 50 fits, as 50 * 100 = 5000; 5050 fits none.
    if (tRow.miLimit * 100 == aiLimitRed) return tRow.miValues;
  }
  // Thanks to this row the list is never empty, and the bet panel can rely on a gear at index 0.
  return tTable[0].miValues;
}

std::string BetGearLabel(int aiValue, bool aiIsLandscape) {
  // The division drops any remainder, so values from the threshold on have to be whole thousands.
  return aiValue >= (aiIsLandscape ? 10000 : 1000) ? std::to_string(aiValue / 1000) + "k"
                                                   : std::to_string(aiValue);
}

}  // namespace tableclient::cowboy
