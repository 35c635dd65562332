// Every opening builds its rows anew, so no earlier state carries over. Given: the menu's lines in the log.
#include "comm/menu/operationpag.h"

#include "hub.h"
#include "log.h"
#include "stage/controls.h"

namespace tableclient {
namespace {
constexpr stage::Color Local_Color{225, 225, 225};        // of a row that is enabled
constexpr stage::Color Local_EnableColor{141, 141, 141};  // of a disabled one, despite the given name
constexpr float Local_HuaweiP20Shift = -30;
constexpr int Local_ShareTable = 4;  // among the things that the host can share

bool IsNotched() { return G_Hub->GamegLobal->GetIsIphoneXPlatform(); }
// A row's "blankbutton" gives its measure for the stacking in UpdatePag; the root's own size isn't
// asked.
stage::Size SizeOf(const stage::Layout& aiRow) { return aiRow.get("blankbutton").size(); }
}  // namespace

operationpag::operationpag(gamedeskbase& aiDesk) : tablepag(aiDesk) {
  totalChilders[MENU] = {"menurow", "STR_OPERATION_TEXT_MENU", ACTS, {}};  // a title
  totalChilders[SHARE_GAME] = {"sharerow", "STR_OPERATION_TEXT_SHARE_GAME", ACTS,
                               [this] { OnShareButton(); }};
}

void operationpag::Init() {
  // In this layout OnBlankButton closes the menu; in a row's layout the same name runs the row, as
  // each load gets its own provider.
  miPagObj =
      stage::loadLayout("uiscrp.menu.operationnode", Provide({{"OnBlankButton", [this] { CloseSelf(); }}}));
  miEventMgr.Listen(GAME_MSG_PAUSE_UPDATE_PAG_MSG, this, &operationpag::OnPauseUpdatePag);
}

void operationpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  // The order counts: UpdateEnabledState goes through the rows that UpdatePag has built, and
  // GetSlide reads the height that UpdatePag gives the view.
  UpdatePag(SetList());
  UpdateEnabledState();
  SlideIn();
}

operationpag::List operationpag::SetList() const {
  logging::Line(" file=[{}] fun=[SetList]; ", GetPagName());
  List tList;
  if (IsNotched()) tList.push_back(MENU);  // keeps the first row clear of the notch
  for (const int tId : GetList()) {
    const auto tRow = totalChilders.find(tId);
    // An id that slipped through would make CreateChildren throw, as it looks the row up with
    // at().
    if (tRow == totalChilders.end()) continue;
    tList.push_back(tId);
    logging::Line(" file=[{}] fun=[SetList]; text = {}", GetPagName(),
                  miThemeTables.Text(tRow->second.miTextKey));
  }
  return tList;
}

void operationpag::UpdatePag(const List& aiList) {
  // Takes the last opening's rows out of the tree and empties miChilders in one go, so that the
  // loop below starts from none.
  for (const auto& [tId, tPag] : std::exchange(miChilders, {})) tPag.root->removeFromParent();
  logging::Line(" file=[{}] fun=[UpdatePag] miChilders={}", GetPagName(), aiList.size());
  stage::Size tSize;
  for (const int tId : aiList) {
    const stage::Size tRow = SizeOf(miChilders.emplace_back(tId, CreateChildren(tId)).second);
    logging::Line(" file=[{}] fun=[UpdatePag]; idx=[{}]", GetPagName(), miChilders.size());
    logging::Line(" file=[{}] fun=[UpdatePag]; tChildHeight=[{}]", GetPagName(), tRow.height);
    // The heights add up, while the width is that of the last row, so the rows are expected to be
    // equally wide.
    tSize = {tRow.width, tSize.height + tRow.height};
  }
  auto& tView = miPagObj.get<stage::ScrollView>("ScrollView");
  tView.setSize(tSize);
  tView.setInnerSize(tSize);
  // Placing takes a second pass because the first row's place depends on the total height. Three
  // rows of 80 give 240, and they are put at 240, 160 and 80.
  float tTop = tSize.height;
  for (const auto& [tId, tPag] : miChilders) {
    tPag.root->setPosition({0, tTop});
    tView.inner().addChild(tPag.root);
    tTop -= SizeOf(tPag).height;
  }
}

stage::Layout operationpag::CreateChildren(int aiId) {
  const Row& tRow = totalChilders.at(aiId);
  const stage::Layout tPag =
      tRow.callfun ? stage::loadLayout("uiscrp.menu.operationchildrennode",
                                       Provide({{"OnBlankButton", [this, aiId] { OnRow(aiId); }}}))
                   : stage::loadLayout("uiscrp.menu.operationchildrenmenunode");
  tPag.root->setName(tRow.miName);
  auto& tCaption = tPag.get<stage::Text>("childrentext");
  tCaption.setText(miThemeTables.Text(tRow.miTextKey));
  if (IsNotched()) tCaption.setX(tCaption.position().x + miNotchIndent);
  tPag.get("arrowimage").setVisible(tRow.ispop);
  return tPag;
}

void operationpag::UpdateEnabledState() {
  for (const auto& [tId, tPag] : miChilders) {
    const auto& tRule = totalChilders.at(tId).callfunrefresh;
    // A rule may return a plain bool, as RefreshStandUp does: it then decides at every refresh,
    // and can turn a grey row back.
    const std::optional<bool> tIsEnabled = tRule ? tRule() : std::nullopt;
    if (!tIsEnabled) continue;
    tPag.get<stage::Widget>("blankbutton").setEnabled(*tIsEnabled);
    tPag.get("childrentext").setColor(*tIsEnabled ? Local_Color : Local_EnableColor);
  }
}

void operationpag::OnRow(int aiId) {
  CloseSelf();
  // Comes after CloseSelf, so that the menu has been told to close before the row opens anything.
  // callfun is set here, as CreateChildren binds this callback just for rows that have one.
  totalChilders.at(aiId).callfun();
}

void operationpag::OnExit() {
  tablepag::OnExit();
  logging::Line(" file=[{}] fun=[OnExit]; Exit   ok", GetPagName());
}

std::optional<uibase::SlideWay> operationpag::GetSlide() const {
  // The way is as long as the rows together are high, so it differs with the rows shown, and is
  // right only after UpdatePag.
  return SlideWay{LEFT_TOP_TO_BOTTOM, miPagObj.get("ScrollView").size().height,
                  G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? Local_HuaweiP20Shift : 0};
}

void operationpag::OnShareButton() {
  logging::Line(" file=[{}] fun=[OnShareButton]; ", GetPagName());
  Host().Share(Local_ShareTable, {miGameRoom.GetGameRoomId()});
}

void operationpag::OnSupplementButton() {
  logging::Line(" file=[{}] fun=[OnSupplementButton] ", GetPagName());
  // Queued, not sent at once, as OnRow has only just closed the menu.
  miEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{BUY_TYPE_TOPUP}});
}

// Given: the answer is never true, so a row that has turned grey stays grey until the menu opens again.
std::optional<bool> operationpag::RefreshPokerHandsHints() const {
  logging::Line(" file=[{}] fun=[RefreshPokerHandsHints]; ", GetPagName());
  const bool tIsForced = miGameRoom.GetUserbInForcedBuyIn();
  logging::Line(" file=[{}] fun=[RefreshPokerHandsHints]; GetUserbInForcedBuyIn={}", GetPagName(), tIsForced);
  // A forced buy-in settles the answer before the leave state is asked, so the log then lacks the
  // tIsLeaveDesk line.
  if (tIsForced) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  logging::Line(" file=[{}] fun=[RefreshPokerHandsHints]; tIsLeaveDesk={}", GetPagName(), tIsLeaveDesk);
  if (tIsLeaveDesk) return false;
  // Leaves a newly built row as its layout loaded it.
  return std::nullopt;
}

}  // namespace tableclient
