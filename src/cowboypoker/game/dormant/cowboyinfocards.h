// Dormant: the terms of info cards at the cowboy table, which opens none now. Their screens: comm/infocard.
#pragma once

#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{.miHasHeadFrame = false};

}  // namespace tableclient
