// The button with which the own user buys more time for a turn, on the decision panels of several games.
#pragma once

#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

// Shows it with its price in diamonds; it can't be tapped by who has too few.
void UpdateDelayButton(const stage::Layout& aiPanel, int aiCost, const ThemeTables& aiThemeTables);

}  // namespace tableclient
