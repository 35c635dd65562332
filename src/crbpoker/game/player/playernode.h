// A taken seat of the Caribbean stud table, whoever holds it: the own user, another player or the dealer.
#pragma once

#include "comm/table/seatnode.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace crb {

// Tells what a player does, by names of the theme tables; without a text there is none.
struct BetBadge {
  const char* miText = nullptr;
  const char* miImage = "STR_TEXT_BET_INFO_OTHER";
};
BetBadge BadgeOf(int aiUserState);

class playernode : public seatnode {
 public:
  explicit playernode(gamedeskbase& aiDesk)
      : seatnode(aiDesk),
        miGameDesk(static_cast<gamedeskcrb&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()) {}

 protected:
  BuyinTimes GetBuyinTimes() const override;
  TurnTime GetTurnTime() const override;

  gamedeskcrb& miGameDesk;
  gameroomcrb& miGameRoom;
};

}  // namespace crb
