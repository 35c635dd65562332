// Every opening builds its rows anew, so nothing of an earlier one's states carries over.
#include "comm/menu/operationpag.h"

#include <utility>

#include "comm/event/eventdata.h"
#include "comm/screen/sidemargin.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "stage/controls.h"

namespace {
constexpr stage::Color Local_Color{225, 225, 225};
constexpr stage::Color Local_DisabledColor{141, 141, 141};
constexpr float Local_SlideSeconds = 0.15f;
constexpr float Local_HuaweiP20Shift = -30;

bool IsNotched() { return G_Hub->GamegLobal->GetIsIphoneXPlatform(); }
stage::Size SizeOf(const stage::Layout& aiRow) { return aiRow.get("blankbutton").size(); }
}  // namespace

operationpag::operationpag(gamedeskbase& aiDesk) : tablepag(aiDesk) {
  totalChilders[MENU] = {"STR_OPERATION_TEXT_MENU", ACTS, {}};
  totalChilders[SHARE_GAME] = {
      "STR_OPERATION_TEXT_SHARE_GAME", ACTS,
      [this] { CClientPlatform::sharedClientPlatform().Share(4, {miGameRoom.GetGameRoomId()}); }};
}

template <class... Words>
void operationpag::Log(std::string_view aiFunction, const Words&... aiWords) const {
  My_Scrp_log(fmt::format(" file=[{}] fun=[{}];", GetPagName(), aiFunction), aiWords...);
}

void operationpag::Init() {
  miPagObj = stage::loadLayout("uiscrp.menu.operationnode");
  OnClick(miPagObj, "blankbutton", [this] { CloseSelf(); });
  miGameDesk.Listen(GAME_MSG_PAUSE_UPDATE_PAG_MSG, this, &operationpag::UpdateEnabledState);
}

void operationpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  miIsClosing = false;
  List tList = GetList();
  if (IsNotched()) tList.insert(tList.begin(), MENU);  // keeps the first row clear of the notch
  UpdatePag(tList);
  UpdateEnabledState();
  Slide(false);
}

void operationpag::UpdatePag(const List& aiList) {
  for (const auto& [tId, tPag] : std::exchange(miChilders, {})) tPag.root->removeFromParent();
  stage::Size tSize;
  for (const CHILDREN_NAME_LIST tId : aiList) {
    if (!totalChilders.contains(tId)) continue;
    const stage::Layout tPag = CreateChildren(tId);
    miChilders.emplace_back(tId, tPag);
    tSize = {SizeOf(tPag).width, tSize.height + SizeOf(tPag).height};
  }
  Log("UpdatePag", fmt::format("miChilders={} height={}", miChilders.size(), tSize.height));
  auto& tView = miPagObj.get<stage::ScrollView>("ScrollView");
  tView.setSize(tSize);
  tView.setInnerSize(tSize);
  float tTop = tSize.height;
  for (const auto& [tId, tPag] : miChilders) {
    tPag.root->setPosition({0, tTop});
    tView.inner().addChild(tPag.root);
    tTop -= SizeOf(tPag).height;
  }
}

operationpag::Names operationpag::NamesOf(CHILDREN_NAME_LIST aiId) {
  switch (aiId) {
    case STAND_UP: return {"standrow", "OnStandButton", "RefreshStandUp"};
    case POKER_HANDS_HINTS: return {"promptrow", "OnPromptButton", "RefreshPokerHandsHints"};
    case SETTINGS: return {"settingrow", "OnSettingButton", "RefreshSetting"};
    case BUY_IN: return {"supplementrow", "OnSupplementButton", "RefreshBuyIn"};
    case GOTOSHOP: return {"shoprow", "OnGotoshopButton"};
    case SHARE_GAME: return {"sharerow", "OnShareButton"};
    case BACK_HALL: return {"backhallrow", "OnBackHallButton"};
    case CANCEL_GAME: return {"cancelrow", "OnCancelButton", "RefreshCancelGame"};
    case SWITCH_BG: return {"switchbgrow", "OnSwitchBgButton"};
    case ROTATE_SCREEN: return {"rotaterow", "OnRotateScreenButton"};
    case REVIEW_HAND: return {"reviewrow", "OnReviewButton"};
    case MENU: break;
  }
  return {"menurow", ""};
}

stage::Layout operationpag::CreateChildren(CHILDREN_NAME_LIST aiId) {
  const Row& tRow = totalChilders.at(aiId);
  const stage::Layout tPag = stage::loadLayout(tRow.callfun ? "uiscrp.menu.operationchildrennode"
                                                            : "uiscrp.menu.operationchildrenmenunode");
  tPag.root->setName(NamesOf(aiId).miNode);
  auto& tCaption = tPag.get<stage::Text>("childrentext");
  tCaption.setText(miThemeTables.Text(tRow.miTextKey));
  Log("SetList", "text =", tCaption.text());
  if (IsNotched()) tCaption.setX(tCaption.position().x + miNotchIndent);
  tPag.get("arrowimage").setVisible(tRow.ispop);
  if (tRow.callfun) OnClick(tPag, "blankbutton", [this, aiId] { OnRow(aiId); });
  return tPag;
}

void operationpag::UpdateEnabledState(const EventData&) {
  for (const auto& [tId, tPag] : miChilders) {
    const auto& tRule = totalChilders.at(tId).callfunrefresh;
    const std::optional<bool> tIsEnabled = tRule ? tRule() : std::nullopt;
    if (!tIsEnabled) continue;
    Log(NamesOf(tId).miRule, *tIsEnabled);
    tPag.get<stage::Widget>("blankbutton").setEnabled(*tIsEnabled);
    tPag.get("childrentext").setColor(*tIsEnabled ? Local_Color : Local_DisabledColor);
  }
}

// The rows are still under the finger while they slide out: one opening acts once.
void operationpag::OnRow(CHILDREN_NAME_LIST aiId) {
  if (std::exchange(miIsClosing, true)) return;
  Log(NamesOf(aiId).miAction);
  CloseSelf();
  totalChilders.at(aiId).callfun();
}

void operationpag::Detach() {
  miIsClosing = true;
  Slide(true, [this] {
    tablepag::Detach();
    Log("OnClose", "remove   ok");
  });
}

void operationpag::OnExit() {
  tablepag::OnExit();
  Log("OnExit", "Exit   ok");
}

void operationpag::Slide(bool aiIsOut, std::function<void()> aiThen) {
  const float tOfDevice = G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? Local_HuaweiP20Shift : 0;
  const stage::Vec2 tShift{tOfDevice - GetSideMargin(), 0};
  MoveActionByPositionType(GetRootNode(), LEFT_TOP_TO_BOTTOM, miPagObj.get("ScrollView").size().height,
                           Local_SlideSeconds, aiIsOut, std::move(aiThen), {tShift, tShift});
}

void operationpag::OnSupplementButton() {
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{BUY_TYPE_TOPUP}});
}

// Once grey, the row stays so until the next opening.
std::optional<bool> operationpag::RefreshPokerHandsHints() const {
  if (miGameRoom.GetUserbInForcedBuyIn() || miGameRoom.GetUserIsLeaveDeskByUuid()) return false;
  return std::nullopt;
}
