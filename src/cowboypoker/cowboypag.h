// A screen, or a part of one, that needs the cowboy game's own kind of desk and room.
#pragma once

#include "comm/screen/tablepag.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient {

using cowboypag = tablepagof<gamedeskcowboy, gameroomcowboy>;

}  // namespace tableclient
