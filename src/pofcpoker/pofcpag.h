// The base of the pineapple screens.
#pragma once

#include "comm/screen/tablepag.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient {

using pofcpag = tablepagof<gamedeskpofc, gameroompofc>;

}  // namespace tableclient
