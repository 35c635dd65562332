// Dormant: Caribbean stud's older rules page. By miMakesWay an event may hide the page, but nobody sends it.
#pragma once

#include "comm/dormant/promptpag.h"

namespace tableclient {

class crbpromptpag final : public promptpag {
 public:
  explicit crbpromptpag(gamedeskbase& aiDesk) : promptpag(aiDesk, {.miMakesWay = true}) {}
};

}  // namespace tableclient
