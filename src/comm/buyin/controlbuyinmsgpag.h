// Two badges at the table's right edge: one shows while buy-ins wait for the user's approval, the one above
// it while applications for league coins do. The host counts both; a tap opens the app's page for them.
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
  void OnAllBuyinControlsInviteMsg(const EventData& aiData);  // the host's counts may have changed
  void ShowMsgButton(int aiBuyinNum, int aiCreditNum);
  void SlideOut();
  struct Slide {
    stage::Vec2 beginPos, endPos;  // just beyond the edge, and where the badge shows
  };
  Slide InitPositionData(std::string_view aiBadge) const;
  // Slides the strip in as far as its upper badge needs, or puts it there at once if that has shown before.
  void ShowMsgAction(std::string_view aiBadge, bool aiHasShown);

  // Whether each badge has shown since the strip was last empty.
  bool miIsOpenBuyInControl = false;
  bool miIsOpenCreditApply = false;
};

}  // namespace tableclient
