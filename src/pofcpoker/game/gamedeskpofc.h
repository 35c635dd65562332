// One open pineapple table.
#pragma once

#include <memory>

#include "comm/buyin/buymgr.h"
#include "comm/desk/tabledesk.h"
#include "pofcpoker/game/gameroompofc.h"

namespace tableclient {

class gamedeskpofc final : public tabledeskof<gameroompofc> {
 public:
  gamedeskpofc();
  void Init() override;

  // By queued events.
  void ShowPokerMarkerPag(bool aiIsShown);  // opens the card tracker, or closes it
  void UpdateDeskLogo();                    // the logo makes room for the own fantasy board

 private:
  std::unique_ptr<buymgr> miPofcBuyMgr;
};

}  // namespace tableclient
