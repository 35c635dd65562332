// Dormant: the cowboy game's copies of stud's info cards, from before head frames and IDs that can be copied.
#pragma once

#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{.miHasHeadFrame = false};

}  // namespace tableclient
