// The blocks hang from their upper left corners, one below the other, in the order that the frame draws them
// in; on a low screen the clubs stand beside the others.
#include "comm/buyin/buybasepag.h"

#include <algorithm>
#include <cmath>

#include "numbertexts.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {

namespace {

constexpr int Local_ZOrder = 19;  // just above the menu bar
constexpr float Local_Edge = 50;
constexpr float Local_Gap = 30;
constexpr float Local_TitleHeight = 140;
constexpr float Local_ButtonsHeight = 110;
constexpr float Local_BlockWidth = 900;

// How far what a group shows reaches below its origin.
float DepthOf(const stage::Node& aiGroup) {
  float tDepth = 0;
  for (const stage::NodePtr& tChild : aiGroup.children()) {
    const auto* tText = dynamic_cast<const stage::Text*>(tChild.get());
    if (!tChild->visible() || (tText && tText->text().empty())) continue;
    const float tBelow = tChild->asWidget() ? tChild->anchor().y * tChild->size().height : DepthOf(*tChild);
    tDepth = std::max(tDepth, tBelow - tChild->position().y);
  }
  return tDepth;
}

// Puts the blocks one below the other, and gives the height that they take.
float Stack(const stage::Node& aiBlocks, const stage::Node* aiLeftOut = nullptr) {
  float tHeight = 0;
  for (const stage::NodePtr& tBlock : aiBlocks.children()) {
    const float tDepth = DepthOf(*tBlock);
    if (tDepth == 0 || tBlock.get() == aiLeftOut) continue;
    tBlock->setPosition({Local_Edge, -Local_TitleHeight - tHeight});
    tHeight += tDepth + Local_Gap;
  }
  return tHeight;
}

}  // namespace

buybasepag::buybasepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = Local_ZOrder; }

void buybasepag::Build(const BuyLayouts& aiLayouts, const std::optional<ClubRule>& aiClubs,
                       const BalanceTerms& aiBalance, Callbacks aiCallbacks) {
  miBalanceTerms = aiBalance;
  aiCallbacks.push_back({"OnBuySlider", [this] { UpdatePag(SliderMove::Follows); }});
  const stage::CallbackProvider tProvider = Provide(std::move(aiCallbacks));
  const auto AddBlock = [&](std::string_view aiHolder, std::string_view aiLayout) {
    miPagObj.get(aiHolder).addChild(LoadLayout(aiLayout, tProvider).root);
  };
  miPagObj = LoadLayout(aiLayouts.miFrame, tProvider);
  if (aiLayouts.miAmount) AddBlock("buyindatanode", aiLayouts.miAmount);
  if (aiLayouts.miCoins) AddBlock("coinsnode", aiLayouts.miCoins);
  if (aiLayouts.miRecord) AddBlock("recordnode", aiLayouts.miRecord);
  if (aiClubs) {
    if (!miPagObj.find("listview")) AddBlock("unionnode", "BUYINUNIONNODE");
    miClubs = std::make_unique<clubpicker>(miGameDesk, miPagObj.get<stage::ListView>("listview"), *aiClubs,
                                           [this] { UpdatePag(SliderMove::Returns); });  // to the least
  }
  if (miBalanceTerms.miAnswer)
    miEventMgr.Listen(miBalanceTerms.miAnswer, this, &buybasepag::RefreshLeagueCoin);
  if (miBalanceTerms.miPush) miEventMgr.Listen(miBalanceTerms.miPush, this, &buybasepag::PushRefreshCoinInfo);
}

void buybasepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  miIsDone = mIsAutoRefresh = isRefresh = false;
  miCredit.reset();
}

bool buybasepag::FitView() {
  Arrange();
  return tablepag::FitView();
}

void buybasepag::Arrange() {
  constexpr float tFrameHeight = Local_TitleHeight + Local_ButtonsHeight + Local_Edge;
  const stage::Node& tBlocks = miPagObj.get("blocknode");
  stage::Size tPanel{Local_BlockWidth + 2 * Local_Edge, tFrameHeight + Stack(tBlocks)};
  if (miClubs && tPanel.height > stage::Stage::current().visibleSize().height - 2 * Local_Edge) {
    stage::Node& tClubs = miPagObj.get("unionnode");
    tClubs.setPosition({tPanel.width, -Local_TitleHeight});
    tPanel.width += Local_BlockWidth + Local_Edge;
    tPanel.height = tFrameHeight + std::max(Stack(tBlocks, &tClubs), DepthOf(tClubs) + Local_Gap);
  }
  tBlocks.parent()->setSize(tPanel);
  tBlocks.parent()->setScale(std::min(1.0f, stage::Stage::current().visibleSize().width / tPanel.width));
}

std::function<void()> buybasepag::Once(std::function<void()> aiAction) {
  return [this, tAction = std::move(aiAction)] {
    if (!IsUsable()) return;
    miIsDone = true;
    tAction();
  };
}

void buybasepag::SetCaption(std::string_view aiWidget, std::string_view aiKey) {
  SetText(miPagObj, aiWidget, BuyText(miGameDesk, aiKey));
}

// Two lines may be made of one block, so their widgets are looked up within their groups.
void buybasepag::ShowLine(const PurseLine& aiLine, std::string_view aiFigure) {
  const stage::Layout tLine{miPagObj.get(aiLine.miGroup).shared_from_this(), miPagObj.file};
  SetText(tLine, aiLine.miLabel, BuyText(miGameDesk, aiLine.miCaption));
  SetText(tLine, aiLine.miFigure, aiFigure);
  if (aiLine.miCoin) tLine.get<stage::Image>("Image_4").setFile(BuyText(miGameDesk, aiLine.miCoin));
}

int buybasepag::GetPercent() const {
  const auto* tSlider = miPagObj.find<stage::Slider>("buyslider");
  return tSlider ? static_cast<int>(std::lround(tSlider->percent())) : 0;
}

void buybasepag::ResetSlider() {
  if (auto* tSlider = miPagObj.find<stage::Slider>("buyslider")) tSlider->setPercent(0);
}

std::optional<std::int64_t> buybasepag::GetClubId() const {
  return miClubs ? miClubs->GetSelectedClubID() : std::nullopt;
}

std::int64_t buybasepag::GetBalance(Purse aiPurse) const {
  if (aiPurse != Purse::LeagueCoins) return BalanceOf(aiPurse);
  if (miCredit && miCredit->miClubId == GetClubId()) return miCredit->miCoin;
  return BalanceOf(aiPurse, GetClubId());
}

void buybasepag::ShowBalance(const PurseLine& aiLine, Purse aiPurse) {
  ShowLine(aiLine, Global_ConversionNumToStrEx(static_cast<double>(GetBalance(aiPurse)) / 100));
}

// The cowboy game's answer brings no balance: the host has that by then.
void buybasepag::RefreshLeagueCoin(const EventData& aiData) {
  const auto* tCredit = aiData.as<LeagueCredit>();
  const bool tIsOfChosenClub = !tCredit || tCredit->miClubId == GetClubId();
  RefreshOverTips(tIsOfChosenClub);
  if (!tIsOfChosenClub) return;
  if (tCredit && tCredit->miIsNews) miCredit = *tCredit;
  UpdatePag(miBalanceTerms.miOnAnswer);
}

// Confirms an answer by a tip. With miConfirmsAll the first one after an opening that has asked is taken for
// the opening's, and isn't confirmed; otherwise only the first one after the button is.
void buybasepag::RefreshOverTips(bool aiIsOfChosenClub) {
  const bool tConfirms = miBalanceTerms.miConfirmsAll ? !mIsAutoRefresh : isRefresh;
  mIsAutoRefresh = isRefresh = false;
  if (!aiIsOfChosenClub || !tConfirms) return;
  NextPopupPag(
      miGameDesk.PagName("weaktipspag"),
      WeakTips{BuyText(miGameDesk, "STR_BUYUNIONCOIN_REFRESH_SUCCESS"), {}, miBalanceTerms.miTipTime});
}

void buybasepag::PushRefreshCoinInfo(const EventData&) {
  if (miClubs && !GetClubId()) return;
  miCredit.reset();
  UpdatePag(miBalanceTerms.miOnPush);
}

}  // namespace tableclient
