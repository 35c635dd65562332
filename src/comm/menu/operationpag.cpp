// Every opening builds its rows anew, so nothing of an earlier one's states carries over.
#include "comm/menu/operationpag.h"

#include <utility>

#include "comm/event/eventdata.h"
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
  for (const auto& [tRow, tPag] : std::exchange(miChilders, {})) tPag.root->removeFromParent();
  stage::Size tSize;
  for (const CHILDREN_NAME_LIST tId : aiList) {
    const auto tRow = totalChilders.find(tId);
    if (tRow == totalChilders.end()) continue;
    const stage::Layout tPag = CreateChildren(tRow->second);
    tPag.root->setName(NameOf(tId));
    miChilders.emplace_back(&tRow->second, tPag);
    tSize = {SizeOf(tPag).width, tSize.height + SizeOf(tPag).height};
  }
  auto& tView = miPagObj.get<stage::ScrollView>("ScrollView");
  tView.setSize(tSize);
  tView.setInnerSize(tSize);
  float tTop = tSize.height;
  for (const auto& [tRow, tPag] : miChilders) {
    tPag.root->setPosition({0, tTop});
    tView.inner().addChild(tPag.root);
    tTop -= SizeOf(tPag).height;
  }
}

const char* operationpag::NameOf(CHILDREN_NAME_LIST aiId) {
  switch (aiId) {
    case STAND_UP: return "standrow";
    case POKER_HANDS_HINTS: return "promptrow";
    case SETTINGS: return "settingrow";
    case BUY_IN: return "supplementrow";
    case GOTOSHOP: return "shoprow";
    case SHARE_GAME: return "sharerow";
    case BACK_HALL: return "backhallrow";
    case CANCEL_GAME: return "cancelrow";
    case SWITCH_BG: return "switchbgrow";
    case ROTATE_SCREEN: return "rotaterow";
    case REVIEW_HAND: return "reviewrow";
    case MENU: break;
  }
  return "menurow";
}

stage::Layout operationpag::CreateChildren(const Row& aiRow) {
  const stage::Layout tPag = stage::loadLayout(aiRow.callfun ? "uiscrp.menu.operationchildrennode"
                                                             : "uiscrp.menu.operationchildrenmenunode");
  auto& tCaption = tPag.get<stage::Text>("childrentext");
  tCaption.setText(miThemeTables.Text(aiRow.miTextKey));
  if (IsNotched()) tCaption.setX(tCaption.position().x + miNotchIndent);
  tPag.get("arrowimage").setVisible(aiRow.ispop);
  if (aiRow.callfun) OnClick(tPag, "blankbutton", [this, &aiRow] { OnRow(aiRow); });
  return tPag;
}

void operationpag::UpdateEnabledState(const EventData&) {
  for (const auto& [tRow, tPag] : miChilders) {
    const std::optional<bool> tIsEnabled = tRow->callfunrefresh ? tRow->callfunrefresh() : std::nullopt;
    if (!tIsEnabled) continue;
    tPag.get<stage::Widget>("blankbutton").setEnabled(*tIsEnabled);
    tPag.get("childrentext").setColor(*tIsEnabled ? Local_Color : Local_DisabledColor);
  }
}

// The rows are still under the finger while they slide out: one opening acts once.
void operationpag::OnRow(const Row& aiRow) {
  if (std::exchange(miIsClosing, true)) return;
  My_Scrp_log(" file=[" + GetPagName() + "] fun=[OnRow];", aiRow.miTextKey);
  CloseSelf();
  aiRow.callfun();
}

void operationpag::Detach() {
  miIsClosing = true;
  Slide(true, [this] { tablepag::Detach(); });
}

void operationpag::Slide(bool aiIsOut, std::function<void()> aiThen) {
  const stage::Vec2 tShift{G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? Local_HuaweiP20Shift : 0, 0};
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
