// One open pineapple table: it owns the room model, the requests, the screens and the hand state machine.
#pragma once

#include "comm/buyin/buymgr.h"
#include "comm/desk/tabledesk.h"
#include "pofcpoker/game/gameroompofc.h"

namespace tableclient {

class gamedeskpofc final : public tabledeskof<gameroompofc> {
 public:
  gamedeskpofc();
  void Init() override;

  // Both queue events, so the screens follow a little later.
  void ShowPokerMarkerPag(bool aiIsShown);  // opens the card tracker, or closes it
  void UpdateDeskLogo();                    // hides the logo while the own fantasy board lies there

 private:
  std::unique_ptr<buymgr> miPofcBuyMgr;
};

}  // namespace tableclient
