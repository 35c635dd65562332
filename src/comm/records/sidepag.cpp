#include "comm/records/sidepag.h"

namespace tableclient {

void sidepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  miEventMgr.RemoveListenFromObj(this);  // it may be open already
  SlideIn();
}

void sidepag::OnClose() {
  miEventMgr.RemoveListenFromObj(this);
  tablepag::OnClose();
}

}  // namespace tableclient
