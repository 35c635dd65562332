// The dialog for chips that the room demands of a seated player, the forced buy-in. He buys them or gives up.
// Meanwhile the menu bar lies above the dialog, but of its buttons only that of the in-table menu works.
#pragma once

#include "comm/buyin/buypag.h"

namespace tableclient {

class popbuypag final : public buypag {
 public:
  using buypag::buypag;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnExit() override;
  void OnUpdate(float) override { ShowCountdown(); }
  Blocking GetBlocking() const override { return Blocking::TableAndMenuBar; }

 private:
  Callbacks GetFrameCallbacks() override;  // for Init: this dialog's own buttons
  void OnInitText() override;
  const char* GetBuyButton() const override { return "buydelaybutton"; }  // disabled if he can't buy
  void OnBuyDelayButton();
  void OnGiveupBuyButton();
  void CloseAtOnce();
  void ShowCountdown();
};

}  // namespace tableclient
