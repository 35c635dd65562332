// A menu button for a screen "cowboyoperationnresetpag". No table has that screen, and no bar the button.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class cowboyoperationbuttonpag final : public operatebuttonpag {
 public:
  explicit cowboyoperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "cowboyoperatebuttonpag", "OPERATIONCHILDRENNODE", "operationnresetpag") {}
};

}  // namespace tableclient
