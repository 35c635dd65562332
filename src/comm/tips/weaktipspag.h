// A short word over the table, opened with WeakTips. It takes no touches and goes by itself.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class weaktipspag : public tablepag {
 public:
  static constexpr int LOCAL_EXIT_TIME = 2500;  // milliseconds

  explicit weaktipspag(gamedeskbase& aiDesk, int aiUsualTime = LOCAL_EXIT_TIME)
      : tablepag(aiDesk), miUsualTime(aiUsualTime) {
    miZOrder = 300;  // over every other screen
  }
  void Init() override { miPagObj = LoadLayout("WEAKTIPSNODE"); }
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;

 protected:
  virtual void Show(const WeakTips& aiTips);  // an icon over the text; the cowboy table's tip has no icon

 private:
  const int miUsualTime;  // milliseconds, like the next two
  int miExistTime = 0;
  std::int64_t miBeaginTime = 0;
};

}  // namespace tableclient
