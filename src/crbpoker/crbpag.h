// A screen that knows its desk for a Caribbean stud one. Most screens do without: the games share them.
#pragma once

#include "comm/screen/tablepag.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient {

using crbpag = tablepagof<gamedeskcrb, gameroomcrb>;

}  // namespace tableclient
