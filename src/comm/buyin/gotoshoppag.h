// Offers the host's shop when coins, lucky coins or diamonds have run short. It is opened with a ShopPrompt.
#pragma once

#include "comm/screen/messagepag.h"

namespace tableclient {

void GoToShopFor(int aiNeed);  // a SHOP_NEED; any other number means diamonds

class gotoshoppag final : public messagepag {
 public:
  using messagepag::messagepag;
  void Init() override;

 private:
  void Show(const EventData& aiData) override;
  std::function<void()> GetWayOut(const EventData& aiData) const override;
  void OnCancelButton();
  void OnOkButton();

  int miGoToShopType = 0;  // the tab of the host's shop
};

}  // namespace tableclient
