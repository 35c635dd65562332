// The tips that every table with seats has.
#pragma once

#include "comm/screen/uimgrbase.h"
#include "comm/tips/pausepag.h"

namespace tableclient {

// The prefix is the game's, as in "crbpausepag".
void RegisterSeatedTips(uimgrbase& aiScreens, const std::string& aiPrefix, const PauseTerms& aiPauseTerms);

}  // namespace tableclient
