// A menu button for a screen "cowboyoperationnresetpag". The table has no such screen, and no bar this
// button.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class cowboyoperationbuttonpag final : public operatebuttonpag {
 public:
  explicit cowboyoperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "cowboyoperatebuttonpag", "OPERATIONCHILDRENNODE", "operationnresetpag") {}
};

}  // namespace tableclient
