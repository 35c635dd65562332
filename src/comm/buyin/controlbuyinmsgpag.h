// Badges at the table's edge, for buy-ins and applications for league coins that wait for the user's word.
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
  void OnAllBuyinControlsInviteMsg(const EventData& aiData);  // the counts may have changed
  void ShowMsgButton(int aiBuyinNum, int aiCreditNum);
  void SlideOut();
  struct Slide {
    stage::Vec2 beginPos, endPos;  // just beyond the edge, and where the badge shows
  };
  Slide InitPositionData(std::string_view aiBadge) const;
  // Slides the strip in as far as its upper badge needs, or puts it there at once if that has shown before.
  void ShowMsgAction(std::string_view aiBadge, bool aiHasShown);

  // Whether a badge has shown since the strip was last empty. The strip slides in if the upper one hasn't.
  bool miIsOpenBuyInControl = false;
  bool miIsOpenCreditApply = false;
};

}  // namespace tableclient
