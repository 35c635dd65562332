// One open Caribbean stud table.
#pragma once

#include "comm/buyin/buymgr.h"
#include "comm/desk/tabledesk.h"
#include "crbpoker/game/gameroomcrb.h"
#include "crbpoker/game/roomstate/roomstatemgr.h"

namespace tableclient {

extern const TableGame CrbTableGame;

class gamedeskcrb final : public tabledeskof<gameroomcrb> {
 public:
  gamedeskcrb() : tabledeskof(CrbTableGame) {}
  void Init() override;
  crb::roomstatemgr* GetRoomStateMgr() const { return static_cast<crb::roomstatemgr*>(miRoomStateMgr.get()); }

 private:
  std::unique_ptr<buymgr> miCrbBuyMgr;  // hears the events that ask the player for chips
};

}  // namespace tableclient
