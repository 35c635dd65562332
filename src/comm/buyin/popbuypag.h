// The forced buy-in: the player buys or gives up, or the server ends it. Of the menu bar only the menu works.
#pragma once

#include "comm/buyin/buypag.h"

class popbuypag final : public buypag {
 public:
  popbuypag(gamedeskbase& aiDesk, const BuyTerms& aiTerms) : buypag(aiDesk, aiTerms, BUY_TYPE_FORCED) {}
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnExit() override;
  void OnUpdate(float aiSeconds) override;

 private:
  void BuildFrame() override;
  void CloseAtOnce();
  void ShowCountdown();
};
