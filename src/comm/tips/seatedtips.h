// The tips that every table with seats has.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

// The prefix is the game's, as in "crbpausepag".
void RegisterSeatedTips(uimgrbase& aiScreens, const std::string& aiPrefix);

}  // namespace tableclient
