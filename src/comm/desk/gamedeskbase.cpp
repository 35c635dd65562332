// A desk's frame: what was queued since the last one is heard before the screens and the hand move on.
#include "comm/desk/gamedeskbase.h"

namespace tableclient {

void gamedeskbase::OnExit() {
  if (miGameRoom) miGameRoom->OnExit();
}

void gamedeskbase::Update(float aiSeconds) {
  if (miTransitionCount > 0) {
    --miTransitionCount;
    return;
  }
  miEventMgr.Update();
  if (miUiMgr) miUiMgr->Update(aiSeconds);
  // An event or a screen may have closed the table just now.
  if (miRoomStateMgr && !miEventMgr.IsClosed()) miRoomStateMgr->Update(aiSeconds);
}

}  // namespace tableclient
