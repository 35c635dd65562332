// The texts, pictures, sounds and layouts of Caribbean stud, by the player's table theme and language.
#pragma once

#include "comm/theme/themetables.h"

inline const ThemeTables CrbThemeTables("crbpoker/theme", "crb_");
