// Dormant: Pineapple's older rules page, in tabs. The terms name no other game, whose rules it would show.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, PromptTerms{}) {}
};

}  // namespace tableclient
