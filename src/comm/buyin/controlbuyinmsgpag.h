// Two badges at the table's right edge: buy-ins, and applications for league coins, wait for the user's word.
// The host counts them and has their pages.
#pragma once

#include "comm/screen/tablepag.h"

class controlbuyinmsgpag final : public tablepag {
 public:
  explicit controlbuyinmsgpag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;

 private:
  void OnAllBuyinControlsInviteMsg(const EventData& aiData);

  stage::Vec2 miHidden;  // just beyond the edge
  float miWidth = 0;
};
