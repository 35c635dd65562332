// An older kind of Caribbean stud's info cards and their editor, for a stud table. Nothing registers them.
#pragma once

#include "crbpoker/game/otherinfo/crbinfocards.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{
    .miHasHeadFrame = false,
    .miCanStandUp = CrbInfoCardTerms.miCanStandUp,
    .miForceStandUp = CrbInfoCardTerms.miForceStandUp,
};

}  // namespace tableclient
