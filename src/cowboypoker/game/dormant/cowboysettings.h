// The cowboy table has no settings dialog. In one, a credit room's creator could switch buy-in approval, too.
#pragma once

#include "comm/settings/settingterms.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{.miLocksApprovalOnCredit = false};

}  // namespace tableclient
