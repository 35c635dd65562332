// Two badges, buttons at the table's right edge. The lower shows while buy-ins wait for the user's approval,
// the upper while applications for league coins do. The host counts both; a tap opens the app's page.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class controlbuyinmsgpag final : public tablepag {
 public:
  explicit controlbuyinmsgpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 200; }
  void Init() override;
  bool FitView() override {
    OnAllBuyinControlsInviteMsg({});  // puts the badges in their place, too
    return true;
  }
  void SetVisible(bool aiShow) { GetRootNode()->setVisible(aiShow); }  // dormant

 private:
  // Both badges hang in one strip, the screen's root node, which slides in from beyond the edge.
  struct Slide {
    stage::Vec2 beginPos, endPos;  // of the strip: just beyond the edge, and where its badges show
  };
  void OnAllBuyinControlsInviteMsg(const EventData& aiData);  // the host's counts may have changed
  void ShowMsgButton(int aiBuyinNum, int aiCreditNum);        // shows the badges for which something waits
  // The strip's places for a badge of that name: the wider the badge, the further the strip comes in.
  Slide InitPositionData(std::string_view aiBadge) const;
  // Slides the strip in for that badge, or puts it there at once if the badge has shown before.
  void ShowMsgAction(std::string_view aiBadge, bool aiHasShown);
  void SlideOut();

  // Whether each badge has shown since the last time that nothing waited.
  bool miIsOpenBuyInControl = false;
  bool miIsOpenCreditApply = false;
};

}  // namespace tableclient
