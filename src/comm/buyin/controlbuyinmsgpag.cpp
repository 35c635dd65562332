// The badges slide as one, by the width of the application's whenever that shows.
#include "comm/buyin/controlbuyinmsgpag.h"

#include "comm/buyin/buytexts.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace {

constexpr int Local_ZOrder = 200;
constexpr float Local_AboveMiddle = 790;
constexpr float Local_AboveMiddleLandscape = 300;
constexpr float Local_Padding = 84;
constexpr float Local_BeyondEdge = 40;  // of a badge that shows
constexpr float Local_InSeconds = 0.1f;
constexpr float Local_OutSeconds = 0.15f;

CClientPlatform& Host() { return CClientPlatform::sharedClientPlatform(); }

}  // namespace

controlbuyinmsgpag::controlbuyinmsgpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = Local_ZOrder; }

void controlbuyinmsgpag::Init() {
  miPagObj = LoadLayout("CONTROLBUYINMSGNODE");
  const auto tLabel = [this](const char* aiBadge, const char* aiText, const char* aiKey) {
    SetText(miPagObj, aiText, BuyText(miGameDesk, aiKey));
    stage::Node& tBadge = miPagObj.get(aiBadge);
    tBadge.setSize({miPagObj.get(aiText).size().width + Local_Padding, tBadge.size().height});
  };
  tLabel("controlbuyinmsgbutton", "msgtext", "STR_BUYIN_CONTROL");
  tLabel("creditapplymsgbutton", "creditmsgtext", "STR_CREDITAPPLYMSG_STR");
  OnClick(miPagObj, "controlbuyinmsgbutton", [] { Host().GoToSNGControlBuyin(); });
  OnClick(miPagObj, "creditapplymsgbutton", [] { Host().GoToCreditApplyPag(); });
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, this,
                    &controlbuyinmsgpag::OnAllBuyinControlsInviteMsg);
}

void controlbuyinmsgpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const bool tIsLandscape = G_Hub->GamegLobal->GetViewRotate() == VIEW_ROTATE_LANDSCAPE;
  miHidden = {tVisible.width / 2,
              tVisible.height / 2 + (tIsLandscape ? Local_AboveMiddleLandscape : Local_AboveMiddle)};
  GetRootNode()->stopActions();
  GetRootNode()->setPosition(miHidden);
}

void controlbuyinmsgpag::OnAllBuyinControlsInviteMsg(const EventData&) {
  const bool tHasBuyins = Host().GetSNGControlBuyinMsgNum() > 0;
  const bool tHasApplications = Host().GetCreditApplyMsgNum() > 0;
  miPagObj.get("buyinroot").setVisible(tHasBuyins);
  miPagObj.get("creditroot").setVisible(tHasApplications);
  if (tHasBuyins && !tHasApplications) {
    return ShowMsgAction("controlbuyinmsgbutton", true, std::exchange(miIsOpenBuyInControl, true));
  }
  ShowMsgAction("creditapplymsgbutton", tHasApplications,
                std::exchange(miIsOpenCreditApply, tHasApplications));
  if (tHasBuyins == tHasApplications) miIsOpenBuyInControl = tHasBuyins;
}

void controlbuyinmsgpag::ShowMsgAction(std::string_view aiBadge, bool aiIsOut, bool aiWasOut) {
  const stage::Vec2 tShown{miHidden.x - miPagObj.get(aiBadge).size().width + Local_BeyondEdge, miHidden.y};
  stage::Node& tRoot = *GetRootNode();
  tRoot.stopActions();
  tRoot.setPosition(aiWasOut ? tShown : miHidden);
  if (aiIsOut == aiWasOut) return;
  tRoot.run(aiIsOut ? stage::moveTo(Local_InSeconds, tShown) : stage::moveTo(Local_OutSeconds, miHidden));
}
