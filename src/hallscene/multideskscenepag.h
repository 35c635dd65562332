// Shows the frame of every open desk as one page of a full-screen page view, the newest first. A strip
// has an item for each page, and one to add a desk. Given: the strip stays hidden, and its taps only log.
#pragma once

#include "comm/event/eventdata.h"
#include "comm/event/eventmgr.h"
#include "stage/controls.h"
#include "stage/layout.h"

namespace tableclient {

class gamedeskbase;

class multideskscenepag {
 public:
  explicit multideskscenepag(stage::Node& aiParentNode);
  void UpdateUIByRotation();

 private:
  void OnAddDeskEvent(const DeskFrame& aiFrame);
  void OnDelDeskEvent(const DeskFrame& aiFrame);
  void ShowNewest();

  stage::Layout miMainFrameObj;
  stage::PageView* miPageDeskView = nullptr;
  stage::ListView* miDeskStrip = nullptr;
  std::vector<gamedeskbase*> miDesks;  // in page order
};

}  // namespace tableclient
