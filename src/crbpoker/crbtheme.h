// The texts, pictures, sounds and layouts of Caribbean stud, by the player's table theme and language.
#pragma once

#include "comm/theme/themetables.h"

namespace tableclient {

inline const ThemeTables CrbThemeTables("crbpoker/theme", "crb_");

}  // namespace tableclient
