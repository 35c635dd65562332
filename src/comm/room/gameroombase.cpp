// The own user id is the host's.
#include "comm/room/gameroombase.h"

#include "host/cclientplatform.h"

namespace tableclient {

void gameroombase::Init() { miUuid = CClientPlatform::sharedClientPlatform().GetUuid(); }

}  // namespace tableclient
