// The base of the pineapple screens.
#pragma once

#include "comm/screen/tablepag.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient {

class pofcpag : public tablepag {
 public:
  explicit pofcpag(gamedeskbase& aiDesk)
      : tablepag(aiDesk),
        miGameDesk(static_cast<gamedeskpofc&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()) {}

 protected:
  gamedeskpofc& miGameDesk;
  gameroompofc& miGameRoom;
};

}  // namespace tableclient
