// A menu button for a screen that doesn't exist, "crboperationnresetpag" (given, so spelled). No bar has it.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class crboperationbuttonpag final : public operatebuttonpag {
 public:
  explicit crboperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "crboperatebuttonpag", "OPERATIONCHILDRENNODE", "operationnresetpag") {}
};

}  // namespace tableclient
