// The base of the screens that the cowboy game alone has.
#pragma once

#include "comm/screen/tablepag.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient {

using cowboypag = tablepagof<gamedeskcowboy, gameroomcowboy>;

}  // namespace tableclient
