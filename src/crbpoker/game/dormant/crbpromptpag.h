// Dormant: Caribbean stud's tabbed rules. They make way for other screens, by events that are dormant too.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};

}  // namespace tableclient
