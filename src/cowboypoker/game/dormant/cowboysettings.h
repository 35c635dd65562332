// The settings dialog of the cowboy game.
#pragma once

#include "comm/settings/settingterms.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{.miLocksApprovalOnCredit = false};

}  // namespace tableclient
