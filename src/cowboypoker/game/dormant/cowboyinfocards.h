// An older kind of Caribbean stud's info cards and their editor, for a stud table.
#pragma once

#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{.miHasHeadFrame = false};

}  // namespace tableclient
