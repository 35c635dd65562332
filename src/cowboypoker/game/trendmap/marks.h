// The marks of the trend dialog's three roads as pictures, for the grids and for the prediction.
#pragma once

#include "stage/node.h"

namespace tableclient::cowboy {

// On the big road aiWinState is the side that has won; a tie has no mark, and gives null. On the small road
// aiWinState is a colour that the server has chosen, and names no winner: 1 is red, anything else blue.
stage::NodePtr CreateRoadDotSprite(int aiWinState, bool aiIsBigRoad);
// A played hand's bead is labelled with the winning type of cards, a predicted one with a fixed sign.
stage::NodePtr CreateBeadDotItem(int aiWinState, std::string_view aiLabel, float aiFontSize);

}  // namespace tableclient::cowboy
