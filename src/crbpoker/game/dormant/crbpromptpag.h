// The tabbed rules page of Caribbean stud, which other screens may hide.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};

}  // namespace tableclient
