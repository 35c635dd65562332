// The base of the Caribbean stud screens.
#pragma once

#include "comm/screen/tablepag.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient {

using crbpag = tablepagof<gamedeskcrb, gameroomcrb>;

}  // namespace tableclient
