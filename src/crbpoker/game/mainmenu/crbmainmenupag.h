// The menu bar of the Caribbean stud table.
#pragma once

#include "comm/menu/mainmenupag.h"

class crbmainmenupag final : public mainmenupag {
 public:
  using mainmenupag::mainmenupag;

 private:
  void AddButtonPagByGameType() override;
};
