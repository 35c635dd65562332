// A panel that slides in over the table from one side, and out again. It listens only while it is open.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class sidepag : public tablepag {
 public:
  sidepag(gamedeskbase& aiDesk, ActionType aiWay) : tablepag(aiDesk), miWay(aiWay) {}
  void OnOpen(const EventData& aiData) override;  // a panel starts to listen after this
  void OnClose() override;

 protected:
  virtual float GetSlideDistance() const = 0;
  virtual float GetSlideShift() const { return 0; }  // of both ends, to the right

 private:
  std::optional<SlideWay> GetSlide() const override {
    return SlideWay{miWay, GetSlideDistance(), GetSlideShift()};
  }

  const ActionType miWay;
};

}  // namespace tableclient
