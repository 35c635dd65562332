// The tabbed rules page of Pineapple, with the usual terms.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, PromptTerms{}) {}
};

}  // namespace tableclient
