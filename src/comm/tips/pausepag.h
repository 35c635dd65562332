// Covers a paused table and counts the pause down. The room's creator may end it here.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class pausepag final : public tablepag {
 public:
  explicit pausepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 20; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnUpdate(float aiSeconds) override;
  bool IsDue() const override { return miGameRoom.GetIsGamePause(); }
  Blocking GetBlocking() const override { return Blocking::Table; }

 private:
  void Cover(bool aiIsCovered);  // hides the wait tip, and lifts the menu bar over this screen
};

}  // namespace tableclient
