// The info cards of Caribbean stud: a manager may stand a player up at any time, and kick them out.
#pragma once

#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms CrbInfoCardTerms{
    .miOtherHoldTime = 1000,
    .miOwnHoldTime = 1500,
    .miHonoursKickRight = true,
};

}  // namespace tableclient
