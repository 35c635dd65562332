// The tabbed rules page of Caribbean stud, which other screens may hide. It is not registered.
#pragma once

#include "comm/prompt/promptpag.h"

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};
