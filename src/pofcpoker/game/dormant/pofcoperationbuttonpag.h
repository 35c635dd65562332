// Dormant: no menu bar has this button, and no table its screen "pofcoperationnresetpag" (given, so spelled).
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

class pofcoperationbuttonpag final : public operatebuttonpag {
 public:
  explicit pofcoperationbuttonpag(gamedeskbase& aiDesk)
      : operatebuttonpag(aiDesk, "pofcoperatebuttonpag", "OPERATEBUTTONNODE", "operationnresetpag") {}
};

}  // namespace tableclient
