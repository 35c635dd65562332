// A menu button for a screen "pofcoperationnresetpag". The table has no such screen, and no bar this button.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class pofcoperationbuttonpag final : public operatebuttonpag {
 public:
  explicit pofcoperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "pofcoperatebuttonpag", "OPERATEBUTTONNODE", "operationnresetpag") {}
};

}  // namespace tableclient
