// Dormant: what the cowboy game's older info cards would differ in. The screens are those of comm/infocard.
#pragma once

#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{.miHasHeadFrame = false};

}  // namespace tableclient
