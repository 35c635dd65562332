// The own user id is the host's.
#include "comm/gameroombase.h"

#include "host/cclientplatform.h"

void gameroombase::Init() { miUuid = CClientPlatform::sharedClientPlatform().GetUuid(); }
