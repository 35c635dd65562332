// Dormant: no cowboy table has the settings dialog. There credit rooms could switch buy-in approval, too.
#pragma once

#include "comm/settings/settingterms.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{.miLocksApprovalOnCredit = false};

}  // namespace tableclient
