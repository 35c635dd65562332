// The button with which the own user buys more time for a turn, on the decision panels of several games.
#pragma once

#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

// Shows the button with its price in diamonds. Who has too few can't tap it.
void UpdateDelayButton(const stage::Layout& aiPanel, int aiCost, const ThemeTables& aiThemeTables);

}  // namespace tableclient
