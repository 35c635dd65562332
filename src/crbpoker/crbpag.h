// For screens that need what only Caribbean stud's desk or room model has. Most don't: the games share them.
#pragma once

#include "comm/screen/tablepag.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient {

using crbpag = tablepagof<gamedeskcrb, gameroomcrb>;

}  // namespace tableclient
