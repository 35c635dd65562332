// The settings dialog of the cowboy game. Its table does not register it, and no menu opens it.
#pragma once

#include "comm/settings/settingterms.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{.miLocksApprovalOnCredit = false};

}  // namespace tableclient
