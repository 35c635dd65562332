// The card tracker: a drawer at the right edge of the table that tells, suit by suit, which cards are still
// unseen. The hand's states open, refresh and close it; the player only pulls it out and pushes it back.
#pragma once

#include <map>

#include "pofcpoker/game/pokermarker/pofcpokersmarkerdata.h"
#include "pofcpoker/pofcpag.h"

class pofcpokermarkerpag final : public pofcpag {
 public:
  explicit pofcpokermarkerpag(gamedeskbase& aiDesk) : pofcpag(aiDesk) { miZOrder = 17; }
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;

 private:
  void AddPokerValueNodes();
  void OnUpDateUI(const EventData&);
  void OnResetUI(const EventData& = {});
  void UpdateUnuseNumText();
  void Tint(const CardInfo& aiCard, stage::Color aiColor);

  void PlayMoveAction(bool aiIsShow);
  void OnHideVisible(const EventData& = {});  // parks it at once
  void SetShowBtnVisible(bool aiIsShow);

  pofcpokersmarkerdata miPofcpokermarkersdata;
  std::map<CARD_COLOR_ENUM, stage::Layout> miTypePag;
  bool miIsShow = false;  // it is pulled out
  // Of the panel's middle: pulled out, parked, and its height.
  float xPosMin = 0;
  float xPosMax = 0;
  float yPos = 0;
};
