// A short word over the table, opened with WeakTips. It takes no touches and goes by itself.
#pragma once

#include "comm/screen/tablepag.h"

class weaktipspag : public tablepag {
 public:
  explicit weaktipspag(gamedeskbase& aiDesk, int aiUsualTime = 2500)
      : tablepag(aiDesk), miUsualTime(aiUsualTime) {
    miZOrder = 300;
  }
  void Init() override { miPagObj = LoadLayout("WEAKTIPSNODE"); }
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;
  void ChangePos(stage::Vec2 aiPos) { GetRootNode()->setPosition(aiPos); }

 protected:
  virtual void Show(const WeakTips& aiTips);  // an icon over the text

 private:
  const int miUsualTime;                  // milliseconds
  std::optional<std::int64_t> miEndTime;  // none once the tip has asked to be closed
};
