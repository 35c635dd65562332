// The marks of the three roads as pictures, for the grids and for the prediction.
#pragma once

#include <string_view>

#include "stage/node.h"

namespace tableclient::cowboy {

// The big road's by the side that has won, and null if none has; the small road's by its colour.
stage::NodePtr CreateRoadDotSprite(int aiWinState, bool aiIsBigRoad);
stage::NodePtr CreateBeadDotItem(int aiWinState, std::string_view aiLabel, float aiFontSize);

}  // namespace tableclient::cowboy
