// Dormant: Pineapple's older rules page, in tabs. Without terms it shows its own table's rules.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, PromptTerms{}) {}
};

}  // namespace tableclient
