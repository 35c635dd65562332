// The tabbed rules page of Pineapple, which no phone shifts. It is not registered.
#pragma once

#include "comm/prompt/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {}) {}
};

}  // namespace tableclient
