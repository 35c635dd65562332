// The tips that every table with seats has.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

// The prefix is the game's, as in "crbpausepag". Given: some names have none.
void RegisterSeatedTips(uimgrbase& aiScreens, const std::string& aiPrefix);

}  // namespace tableclient
