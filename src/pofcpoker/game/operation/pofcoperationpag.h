// The in-table menu of Pineapple, whose rules are a page of the table's own.
#pragma once

#include "comm/menu/seatedoperationpag.h"

namespace tableclient {

class pofcoperationpag final : public seatedoperationpag {
 public:
  using seatedoperationpag::seatedoperationpag;

 private:
  void ShowRules() override { NextPopupPag("pofcpromptpagnew"); }
};

}  // namespace tableclient
