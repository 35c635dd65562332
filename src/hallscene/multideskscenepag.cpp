// Pages come and go with the desks' frames, which announce them on the central bus.
#include "hallscene/multideskscenepag.h"

#include <algorithm>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "hub.h"
#include "stage/stage.h"

multideskscenepag::multideskscenepag(stage::Node& aiParentNode)
    : miMainFrameObj(stage::loadLayout("uiscrp.hallscene.multideskscene")),
      miPageDeskView(&miMainFrameObj.get<stage::PageView>("pagedeskview")) {
  UpdateUIByRotation();
  aiParentNode.addChild(miMainFrameObj.root);
  EventMgr& tHubEvent = G_Hub->GetHubEvent();
  tHubEvent.Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_ADD_DESK_MSG, this, &multideskscenepag::OnAddDeskEvent);
  tHubEvent.Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_DEL_DESK_MSG, this, &multideskscenepag::OnDelDeskEvent);
}

void multideskscenepag::UpdateUIByRotation() {
  miPageDeskView->setSize(stage::Stage::current().visibleSize());
}

void multideskscenepag::NumberPages() {
  for (std::size_t tPage = 0; tPage < miDesks.size(); ++tPage)
    miDesks[tPage]->miChildrenCount = static_cast<int>(tPage);
  if (!miDesks.empty()) miPageDeskView->setCurrentPage(0);
}

void multideskscenepag::OnAddDeskEvent(const EventData& aiData) {
  const auto* tFrame = aiData.as<DeskFrame>();
  if (!tFrame || !tFrame->miGameDesk || !tFrame->miMainFrameNode) return;
  miPageDeskView->insertPage(tFrame->miMainFrameNode, 0);
  miDesks.insert(miDesks.begin(), tFrame->miGameDesk);
  NumberPages();
}

void multideskscenepag::OnDelDeskEvent(const EventData& aiData) {
  const auto* tFrame = aiData.as<DeskFrame>();
  const auto tPage = std::ranges::find(miDesks, tFrame ? tFrame->miGameDesk : nullptr);
  if (tPage == miDesks.end()) return;
  miPageDeskView->removePage(static_cast<int>(tPage - miDesks.begin()));
  miDesks.erase(tPage);
  NumberPages();
}
