// The base of the Caribbean stud screens.
#pragma once

#include "comm/screen/tablepag.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient {

class crbpag : public tablepag {
 public:
  explicit crbpag(gamedeskbase& aiDesk)
      : tablepag(aiDesk),
        miGameDesk(static_cast<gamedeskcrb&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()) {}

 protected:
  gamedeskcrb& miGameDesk;
  gameroomcrb& miGameRoom;
};

}  // namespace tableclient
