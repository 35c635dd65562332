// Dormant: no table opens it. A notice that the room's time ends soon, which rises from the lower edge.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {
namespace cowboy {
struct TimeTips {
  int miType = 0;  // the minutes: 5 or 1; given: for any other, no text is set and nothing slides in
};
}  // namespace cowboy

class cowboytimetipspag final : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  void OnUpdate(float) override;
  void SetVisible(bool aiIsShown) { GetRootNode()->setVisible(aiIsShown); }

 private:
  std::optional<SlideWay> GetSlide() const override {
    return SlideWay{BOTTOM_MIDDLE_TO_TOP, miPagObj.get("backimage").size().height};
  }

  std::int64_t miBeginTime = 0;  // when it opened, in milliseconds of the steady clock
};

}  // namespace tableclient
