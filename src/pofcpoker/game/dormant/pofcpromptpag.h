// The tabbed rules page of Pineapple, which no phone shifts.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class pofcpromptpag final : public promptpag {
 public:
  explicit pofcpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {}) {}
};

}  // namespace tableclient
