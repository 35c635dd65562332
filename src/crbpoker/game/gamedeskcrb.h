// One open Caribbean stud table.
#pragma once

#include "comm/tabledesk.h"
#include "crbpoker/game/gameroomcrb.h"

class gamedeskcrb final : public tabledeskof<gameroomcrb> {
 public:
  gamedeskcrb();
  void Init() override;
  void ResetGameRoomInfo() override;
};
