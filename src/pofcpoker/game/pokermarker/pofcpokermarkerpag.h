// The card tracker: a drawer at the right edge of the table that tells, suit by suit, which cards are still
// unseen. gamedeskpofc opens it for a player with chips, but not in fantasy; he pulls it out and parks it.
#pragma once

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
  stage::Layout CreateTypeValueNode(CARD_COLOR_ENUM aiColor) const;  // the row of a suit
  void OnUpDateUI(const EventData&);      // cards have come into sight: darkens them
  void OnResetUI(const EventData& = {});  // a hand is over, or the table begins anew: all cards are unseen
  void UpdateUnuseNumText();
  void TintUsed(stage::Color aiTint);

  void OnHideVisible(const EventData&);  // the hand's result is shown: parks the drawer
  void PlayMoveAction(bool aiIsShow);    // not while the drawer moves, nor (given) while the room is paused
  void Park();                           // at once, whatever it is doing
  void Measure();
  void SetShowBtnVisible(bool aiIsShow);

  pofcpokersmarkerdata miPofcpokermarkersdata;
  std::map<CARD_COLOR_ENUM, stage::Layout> miTypePag;  // the rows, by suit
  bool miIsShow = false;                               // it is pulled out
  // Where the drawer's middle lies, counted from the middle of the screen's lower edge.
  float xPosMin = 0;  // pulled out
  float xPosMax = 0;  // parked
  float yPos = 0;
};

}  // namespace tableclient
