// Two badges at the table's right edge: buy-ins, and applications for league coins, wait for the user's word.
// The host counts them and has their pages.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class controlbuyinmsgpag final : public tablepag {
 public:
  explicit controlbuyinmsgpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 200; }
  void Init() override;
  bool FitView() override {
    OnAllBuyinControlsInviteMsg({});  // counts anew, and puts the strip in its place
    return true;
  }
  void SetVisible(bool aiShow) { GetRootNode()->setVisible(aiShow); }  // dormant

 private:
  struct Slide {
    stage::Vec2 beginPos;  // just beyond the edge
    stage::Vec2 endPos;
  };
  void OnAllBuyinControlsInviteMsg(const EventData& aiData);  // the counts may have changed
  void ShowMsgButton(int aiBuyinNum, int aiCreditNum);
  Slide InitPositionData(std::string_view aiBadge) const;
  void ShowMsgAction(std::string_view aiBadge, bool aiIsOpen);  // slides the strip in, unless it is

  // Whether such a badge has shown since the strip was last empty. Given: an application that joins a buy-in
  // slides the strip in anew, but a buy-in that joins an application is there at once.
  bool miIsOpenBuyInControl = false;
  bool miIsOpenCreditApply = false;
};

}  // namespace tableclient
