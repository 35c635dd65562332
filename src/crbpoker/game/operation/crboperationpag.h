// The in-table menu of Caribbean stud. Given: a forced buy-in disables the settings for the creator, too.
#pragma once

#include "comm/menu/seatedoperationpag.h"

namespace tableclient {

class crboperationpag final : public seatedoperationpag {
 public:
  using seatedoperationpag::seatedoperationpag;

 private:
  void ShowRules() override { Host().GotoRemoteUrl(1); }  // the host's page of the hands
  bool RefreshSetting() const override {
    return seatedoperationpag::RefreshSetting() && !miGameRoom.GetUserbInForcedBuyIn();
  }
};

}  // namespace tableclient
