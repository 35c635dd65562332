// Dormant: no menu bar has this button, and no table the screen that it opens (given, also the double n).
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class cowboyoperationbuttonpag final : public operatebuttonpag {
 public:
  explicit cowboyoperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "cowboyoperatebuttonpag", "OPERATIONCHILDRENNODE", "operationnresetpag") {}
};

}  // namespace tableclient
