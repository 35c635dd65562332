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
  void ResetGameRoomInfo() override;
  void EndGame() override;  // asks for the final bill, whose answer opens the statistics

  // On the next frame.
  void ShowPokerMarkerPag(bool aiIsShown);  // the card tracker opens with the cards in sight, or closes
  void UpdateDeskLogo();                    // the logo makes room for the own fantasy board

 private:
  std::unique_ptr<buymgr> miPofcBuyMgr;
};

}  // namespace tableclient
