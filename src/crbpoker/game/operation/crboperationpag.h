// The in-table menu of stud. The host shows the rules, and a forced buy-in closes the creator's settings too.
#pragma once

#include "comm/menu/seatedoperationpag.h"

namespace tableclient {

class crboperationpag final : public seatedoperationpag {
 public:
  using seatedoperationpag::seatedoperationpag;

 private:
  void ShowRules() override { Host().GotoRemoteUrl(1); }  // the page of the hands
  bool RefreshSetting() const override {
    return seatedoperationpag::RefreshSetting() && !miGameRoom.GetUserbInForcedBuyIn();
  }
};

}  // namespace tableclient
