#include "comm/buyin/controlbuyinmsgpag.h"

#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {

constexpr float Local_AboveMiddle = 790;  // how far the strip hangs above the middle of the view
constexpr float Local_AboveMiddleLandscape = 300;
constexpr float Local_Padding = 84;     // by which a badge is wider than its label
constexpr float Local_BeyondEdge = 40;  // so much of a badge stays beyond the edge
constexpr float Local_InSeconds = 0.1f;
constexpr float Local_OutSeconds = 0.15f;

void controlbuyinmsgpag::Init() {
  miPagObj = LoadLayout("CONTROLBUYINMSGNODE",
                        Provide({{"OnClickControlBuyinMsg", [] { Host().GoToSNGControlBuyin(); }},
                                 {"OnClickCreditApplyMsg", [] { Host().GoToCreditApplyPag(); }}}));
  SetCaptions(miPagObj, miThemeTables,
              {{"msgtext", "STR_BUYIN_CONTROL"}, {"creditmsgtext", "STR_CREDITAPPLYMSG_STR"}});
  // Each badge hangs in a node that shows and hides it. A tap counts once the badge could be read.
  for (const char* tRoot : {"buyinroot", "creditroot"}) miPagObj.get(tRoot).hearAfter(GetReadingTime());
  ShowMsgButton(0, 0);  // none shows before the first count
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, this,
                    &controlbuyinmsgpag::OnAllBuyinControlsInviteMsg);
}

void controlbuyinmsgpag::OnAllBuyinControlsInviteMsg(const EventData& aiData) {
  if (const auto* tInvite = aiData.as<BuyinInvite>()) {
    logging::Line(" file=[{}] fun=[OnAllBuyinControlsInviteMsg]; aiMsgType=[{}]", GetPagName(),
                  tInvite->aiMsgType);
  }
  const int tBuyinNum = Host().GetSNGControlBuyinMsgNum();
  const int tCreditNum = Host().GetCreditApplyMsgNum();
  ShowMsgButton(tBuyinNum, tCreditNum);
  GetRootNode()->stopActions();  // the strip may still be sliding
  if (tBuyinNum <= 0 && tCreditNum <= 0) return SlideOut();
  const bool tHasUpper = tCreditNum > 0;  // the upper badge decides; a lower one beside it is as wide
  ShowMsgAction(tHasUpper ? "creditapplymsgbutton" : "controlbuyinmsgbutton",
                tHasUpper ? miIsOpenCreditApply : miIsOpenBuyInControl);
  miIsOpenCreditApply |= tCreditNum > 0;
  miIsOpenBuyInControl |= tBuyinNum > 0;
}

// A badge is as wide as its label needs; two that show together are both as wide as the wider one.
void controlbuyinmsgpag::ShowMsgButton(int aiBuyinNum, int aiCreditNum) {
  miPagObj.get("buyinroot").setVisible(aiBuyinNum > 0);
  miPagObj.get("creditroot").setVisible(aiCreditNum > 0);
  const stage::Node* tLabels[] = {&miPagObj.get("msgtext"), &miPagObj.get("creditmsgtext")};
  const float tWidest = std::max(tLabels[0]->size().width, tLabels[1]->size().width);
  for (const stage::Node* tLabel : tLabels) {
    const float tWidth = aiBuyinNum > 0 && aiCreditNum > 0 ? tWidest : tLabel->size().width;
    tLabel->parent()->setSize({tWidth + Local_Padding, tLabel->parent()->size().height});
  }
}

controlbuyinmsgpag::Slide controlbuyinmsgpag::InitPositionData(std::string_view aiBadge) const {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const bool tIsLandscape = G_Hub->GamegLobal->GetViewRotate() == VIEW_ROTATE_LANDSCAPE;
  // From the middle of the view's lower edge. A badge hangs by its upper left corner.
  const float tEdge = tVisible.width / 2;
  const float tY = tVisible.height / 2 + (tIsLandscape ? Local_AboveMiddleLandscape : Local_AboveMiddle);
  return {{tEdge, tY}, {tEdge - miPagObj.get(aiBadge).size().width + Local_BeyondEdge, tY}};
}

void controlbuyinmsgpag::ShowMsgAction(std::string_view aiBadge, bool aiHasShown) {
  const Slide tSlide = InitPositionData(aiBadge);
  ChangePos(aiHasShown ? tSlide.endPos : tSlide.beginPos);
  if (!aiHasShown) GetRootNode()->run(stage::moveTo(Local_InSeconds, tSlide.endPos));
}

// Given: the strip slides out, though nobody sees that, as both badges are hidden by now.
void controlbuyinmsgpag::SlideOut() {
  miIsOpenBuyInControl = miIsOpenCreditApply = false;
  GetRootNode()->run(stage::moveTo(Local_OutSeconds, InitPositionData("creditapplymsgbutton").beginPos));
}

}  // namespace tableclient
