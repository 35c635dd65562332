// The cowboy game's short tip: a strip without an icon, which grows with its text.
#pragma once

#include "comm/tips/weaktipspag.h"

namespace tableclient {

class cowboyweaktipspag final : public weaktipspag {
 public:
  explicit cowboyweaktipspag(gamedeskbase& aiDesk) : weaktipspag(aiDesk, 2000) {}  // milliseconds in sight

 private:
  void Show(const WeakTips& aiTips) override;  // as it opens
};

}  // namespace tableclient
