// A new slide takes the place of the one that runs, so a panel that opens on its way out stays in the
// picture.
#include "comm/records/sidepag.h"

#include "comm/screen/sidemargin.h"

namespace tableclient {

namespace {
constexpr float Local_SlideTime = 0.15f;
}

void sidepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  miEventMgr.RemoveListenFromObj(this);  // it may be open already
  miIsNeedUpdate = false;
  Slide(false, [this] { miIsNeedUpdate = true; });
}

void sidepag::OnClose() {
  miEventMgr.RemoveListenFromObj(this);
  miIsNeedUpdate = false;
  tablepag::OnClose();
}

void sidepag::Detach() {
  Slide(true, [this] { tablepag::Detach(); });
}

void sidepag::Slide(bool aiIsOut, std::function<void()> aiThen) {
  const float tToEdge = miWay == RIGHT_TOP_TO_LEFT ? GetSideMargin() : -GetSideMargin();
  const stage::Vec2 tShift{tToEdge + GetSlideShift(), 0};
  MoveActionByPositionType(GetRootNode(), miWay, GetSlideDistance(), Local_SlideTime, aiIsOut,
                           std::move(aiThen), {tShift, tShift});
}

}  // namespace tableclient
