// The card tracker: a drawer at the right edge of the table that tells, suit by suit, which cards are still
// unseen. The hand's states and a whole room open, refresh and close it; the player pulls it out and back.
#pragma once

#include <map>

#include "pofcpoker/game/pokermarker/pofcpokersmarkerdata.h"
#include "pofcpoker/pofcpag.h"

namespace tableclient {

class pofcpokermarkerpag final : public pofcpag {
 public:
  // Over the menu bar, and under the dialogs.
  explicit pofcpokermarkerpag(gamedeskbase& aiDesk) : pofcpag(aiDesk) { miZOrder = 17; }
  void Init() override;
  bool FitView() override;
  void OnOpen(const EventData& aiData) override;
  float GetReadingTime() const override { return 0; }  // it hears taps at once: nothing is at stake

 private:
  void AddPokerValueNodes();
  stage::Layout CreateTypeValueNode(CARD_COLOR_ENUM aiColor) const;
  void OnUpDateUI(const EventData&);
  void OnResetUI(const EventData& = {});
  void UpdateUnuseNumText();
  void TintUsed(stage::Color aiTint);

  void OnHideVisible(const EventData&);
  void PlayMoveAction(bool aiIsShow);  // not while the drawer moves, nor (given) while the room is paused
  void Park();                         // at once, whatever it is doing
  void Measure();
  void SetShowBtnVisible(bool aiIsShow);

  pofcpokersmarkerdata miPofcpokermarkersdata;
  std::map<CARD_COLOR_ENUM, stage::Layout> miTypePag;
  bool miIsShow = false;  // it is pulled out
  // Of the panel's middle, from the middle of the screen's lower edge: x pulled out, x parked, and y.
  float xPosMin = 0;
  float xPosMax = 0;
  float yPos = 0;
};

}  // namespace tableclient
