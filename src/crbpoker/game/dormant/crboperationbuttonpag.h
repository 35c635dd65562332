// A menu button for a screen "crboperationnresetpag". The table has no such screen, and no bar this button.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class crboperationbuttonpag final : public operatebuttonpag {
 public:
  explicit crboperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "crboperatebuttonpag", "OPERATIONCHILDRENNODE", "operationnresetpag") {}
};

}  // namespace tableclient
