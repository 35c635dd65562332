// The older rules page of Pineapple, in tabs. Without terms it has its own table's layouts and document.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, PromptTerms{}) {}
};

}  // namespace tableclient
