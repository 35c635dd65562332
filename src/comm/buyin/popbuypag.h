// The forced buy-in: the player buys or gives up, or the server ends it. Of the menu bar only the menu works.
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
