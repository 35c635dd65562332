// What the cowboy game's settings dialog would differ in. Its table offers none.
#pragma once

#include "comm/settings/settingterms.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{.miLocksApprovalOnCredit = false};

}  // namespace tableclient
