// The base of the cowboy game's screens.
#pragma once

#include "comm/screen/tablepag.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient {

class cowboypag : public tablepag {
 public:
  explicit cowboypag(gamedeskbase& aiDesk)
      : tablepag(aiDesk),
        miGameDesk(static_cast<gamedeskcowboy&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()) {}

 protected:
  gamedeskcowboy& miGameDesk;
  gameroomcowboy& miGameRoom;
};

}  // namespace tableclient
