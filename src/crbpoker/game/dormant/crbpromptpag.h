// Dormant: Caribbean stud's tabbed rules. They hear the events that would hide them, which are dormant too.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};

}  // namespace tableclient
