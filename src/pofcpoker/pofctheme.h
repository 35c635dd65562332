// The texts, pictures and layouts of pineapple, by the player's table theme and language.
#pragma once

#include "comm/theme/themetables.h"

namespace tableclient {

inline const ThemeTables PofcThemeTables("pofcpoker/theme", "pofc_");

}  // namespace tableclient
