// The marks of the three roads as pictures, for the grids and for the prediction.
#pragma once

#include <string_view>

#include "stage/node.h"

namespace cowboy {

stage::NodePtr CreateBigRoadDot(int aiWinState);  // null unless a side has won
stage::NodePtr CreateSmallRoadDot(int aiColour);
stage::NodePtr CreateBead(int aiWinState, std::string_view aiLabel, float aiFontSize);

}  // namespace cowboy
