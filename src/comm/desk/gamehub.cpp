// Each game passes the return from the shop on to all open desks, so a desk asks for its room once for each
// of them.
#include "comm/desk/gamehub.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/events.h"
#include "hub.h"

namespace tableclient {

gamehub::gamehub() {
  G_Hub->GetHubEvent().AddListen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN,
                                 [](Event&) { return G_Hub->miGameDeskMgr->ShopToGame(), 0; });
}

}  // namespace tableclient
