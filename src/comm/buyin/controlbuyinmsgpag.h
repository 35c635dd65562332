// Two badges at the table's right edge: buy-ins, and applications for league coins, wait for the user's word.
// The host counts them and has their pages.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class controlbuyinmsgpag final : public tablepag {
 public:
  explicit controlbuyinmsgpag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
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
  bool ShowMsgAction(int aiCount, bool aiIsOpen, const Slide& aiSlide);  // gives whether it is open now
  void ChangePos(stage::Vec2 aiPosition);

  bool miIsOpenBuyInControl = false;  // whether the strip is in: read while only buy-ins wait
  bool miIsOpenCreditApply = false;   // the same: read at all other times
};

}  // namespace tableclient
