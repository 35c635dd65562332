// Builds the table's members. The room comes first, as the requests keep it.
#include "crbpoker/game/gamedeskcrb.h"

#include "crbpoker/crbtheme.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/uimgrcrb.h"

namespace tableclient {

const TableGame CrbTableGame{MSG_TYPE_BASE_CRB, "crb", CrbThemeTables};

void gamedeskcrb::Init() {
  miGameRoom = std::make_unique<gameroomcrb>();
  miRequests = std::make_unique<crbrequests>(*GetGameRoom());
  miUiMgr = std::make_unique<uimgrcrb>(*this);
  miRoomStateMgr = std::make_unique<crb::roomstatemgr>(*this);
  miCrbBuyMgr = std::make_unique<buymgr>(*this);
  tabledeskof::Init();
}

}  // namespace tableclient
