// The badges are equally wide and slide in as one, each time that one is new. One that is done goes at once.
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

CClientPlatform& Host() { return CClientPlatform::sharedClientPlatform(); }

}  // namespace

controlbuyinmsgpag::controlbuyinmsgpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = Local_ZOrder; }

void controlbuyinmsgpag::Init() {
  miPagObj = LoadLayout("CONTROLBUYINMSGNODE");
  SetText(miPagObj, "msgtext", BuyText(miGameDesk, "STR_BUYIN_CONTROL"));
  SetText(miPagObj, "creditmsgtext", BuyText(miGameDesk, "STR_CREDITAPPLYMSG_STR"));
  miWidth = Local_Padding +
            std::max(miPagObj.get("msgtext").size().width, miPagObj.get("creditmsgtext").size().width);
  for (const char* tBadge : {"controlbuyinmsgbutton", "creditapplymsgbutton"}) {
    miPagObj.get(tBadge).setSize({miWidth, miPagObj.get(tBadge).size().height});
  }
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
  bool tIsNew = false;
  for (const auto& [tName, tCount] : {std::pair("buyinroot", Host().GetSNGControlBuyinMsgNum()),
                                      std::pair("creditroot", Host().GetCreditApplyMsgNum())}) {
    stage::Node& tBadge = miPagObj.get(tName);
    tIsNew |= tCount > 0 && !tBadge.visible();
    tBadge.setVisible(tCount > 0);
  }
  if (!tIsNew) return;
  GetRootNode()->stopActions();
  GetRootNode()->setPosition(miHidden);
  GetRootNode()->run(stage::moveTo(Local_InSeconds, {miHidden.x - miWidth + Local_BeyondEdge, miHidden.y}));
}
