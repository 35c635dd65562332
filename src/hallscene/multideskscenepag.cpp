// Pages come and go with the desks' frames, which announce them on the central bus.
#include "hallscene/multideskscenepag.h"

#include <algorithm>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/events.h"
#include "comm/screen/callbacks.h"
#include "hub.h"
#include "log.h"
#include "stage/stage.h"

namespace tableclient {

// The two callbacks keep only the pointer to their name, not a copy, so names passed to OnlyLog
// must be literals that outlive the item.
static stage::NodePtr CreateStripItem(std::string_view aiModule) {
  const auto OnlyLog = [](const char* aiName) {
    return Callback(aiName, [aiName] { logging::Line(" file=[multideskscenepag] fun=[{}];", aiName); });
  };
  return stage::loadLayout(aiModule, Provide({OnlyLog("OnAddButton"), OnlyLog("OnBackTouch")})).root;
}

multideskscenepag::multideskscenepag(stage::Node& aiParentNode)
    : miMainFrameObj(stage::loadLayout("uiscrp.hallscene.multideskscene")),
      miPageDeskView(&miMainFrameObj.get<stage::PageView>("pagedeskview")),
      miDeskStrip(&miMainFrameObj.get<stage::ListView>("listdeskhandcardview")) {
  // This item goes in first and desks are inserted before it, so it stays last and a desk's strip
  // index equals its page index.
  miDeskStrip->addItem(CreateStripItem("uiscrp.hallscene.adddesknode"));
  UpdateUIByRotation();
  aiParentNode.addChild(miMainFrameObj.root);
  EventMgr& tHubEvent = G_Hub->GetHubEvent();
  tHubEvent.Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_ADD_DESK_MSG, this, &multideskscenepag::OnAddDeskEvent);
  tHubEvent.Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_DEL_DESK_MSG, this, &multideskscenepag::OnDelDeskEvent);
}

void multideskscenepag::UpdateUIByRotation() {
  // The page view takes the whole visible size, the strip only a new width: its height stays as
  // the layout gave it.
  miPageDeskView->setSize(stage::Stage::current().visibleSize());
  miDeskStrip->setSize({G_Hub->GamegLobal->GetPhoneDesignSize().width, miDeskStrip->size().height});
}

void multideskscenepag::ShowNewest() {
  for (std::size_t tPage = 0; tPage < miDesks.size(); ++tPage)
    miDesks[tPage]->miChildrenCount = static_cast<int>(tPage);  // dormant: nobody reads it
  // Page 0 is the newest desk, so closing an older one also brings the newest to the front.
  if (!miDesks.empty()) miPageDeskView->setCurrentPage(0);
}

void multideskscenepag::OnAddDeskEvent(const DeskFrame& aiFrame) {
  // A frame that lacks either part is dropped before anything changes, because pages, strip and
  // miDesks must stay in step.
  if (!aiFrame.miGameDesk || !aiFrame.miMainFrameNode) return;
  // With desks B, A open, adding C gives C, B, A in all three, and the strip still ends with its
  // extra item.
  miDeskStrip->insertItem(CreateStripItem("uiscrp.hallscene.choosedesknode"), 0);
  miPageDeskView->insertPage(aiFrame.miMainFrameNode, 0);
  miDesks.insert(miDesks.begin(), aiFrame.miGameDesk);
  ShowNewest();
}

void multideskscenepag::OnDelDeskEvent(const DeskFrame& aiFrame) {
  const auto tPage = std::ranges::find(miDesks, aiFrame.miGameDesk);
  // Desks that were never added end here, with nothing removed.
  if (tPage == miDesks.end()) return;
  // The index is taken before erase, which invalidates the iterator. Removing A from C, B, A uses
  // index 2, and the strip's last item moves from 3 to 2.
  const int tIndex = static_cast<int>(tPage - miDesks.begin());
  miDeskStrip->removeItem(tIndex);
  miPageDeskView->removePage(tIndex);
  miDesks.erase(tPage);
  ShowNewest();
}

}  // namespace tableclient
