// The tabbed rules page of Caribbean stud. The events that would hide it are dormant, as it is.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};

}  // namespace tableclient
