#include "comm/buyin/buybasepag.h"

#include <cmath>

#include "numbertexts.h"
#include "stage/controls.h"

namespace tableclient {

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
    if (!miPagObj.find("listview")) AddBlock("unionnode", "BUYINUNIONNODE");  // some frames have the list
    miClubs = std::make_unique<clubpicker>(miGameDesk, miPagObj.get<stage::ListView>("listview"), *aiClubs,
                                           [this] { UpdatePag(SliderMove::Returns); });  // on a tap
  }
  if (aiBalance.miAnswer) miEventMgr.Listen(aiBalance.miAnswer, this, &buybasepag::RefreshLeagueCoin);
  if (aiBalance.miPush) miEventMgr.Listen(aiBalance.miPush, this, &buybasepag::PushRefreshCoinInfo);
}

void buybasepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  ResetTip();
  miCredit.reset();
}

bool buybasepag::FitView() {
  Arrange();
  return tablepag::FitView();
}

// Two lines may be copies of one layout, so names are looked up within the line. "Image_4" is its coin.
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

void buybasepag::RefreshLeagueCoin(const EventData& aiData) {
  const bool tIsToConfirm = !mIsAutoRefresh;
  ResetTip();                                       // for the next answer
  const auto* tCredit = aiData.as<LeagueCredit>();  // none at the cowboy table: the host has the balance now
  if (tCredit && tCredit->miClubId != GetClubId()) return;  // another club has been chosen meanwhile
  if (tIsToConfirm) RefreshOverTips();
  if (tCredit && tCredit->miIsNews) miCredit = *tCredit;  // else a push has told of a later change
  UpdatePag(miBalanceTerms.miOnAnswer);
}

// Given: which answers a tip confirms. At the games with seats (miConfirmsAll) it is every answer but the
// first after a dialog has asked as it opened. At the cowboy table, where other screens ask too, it is only
// the first answer after a tap on the refresh button.
void buybasepag::ResetTip() { mIsAutoRefresh = !miBalanceTerms.miConfirmsAll; }
void buybasepag::SkipNextTip() { mIsAutoRefresh = true; }
void buybasepag::ConfirmRefresh() {
  if (!miBalanceTerms.miConfirmsAll) mIsAutoRefresh = false;  // else an opening's answer may come first
}

void buybasepag::RefreshOverTips() {
  const auto& tText = BuyText(miGameDesk, "STR_BUYUNIONCOIN_REFRESH_SUCCESS");
  NextPopupPag(miGameDesk.PagName("weaktipspag"), WeakTips{tText, {}, miBalanceTerms.miTipTime});
}

void buybasepag::PushRefreshCoinInfo(const EventData&) {
  miCredit.reset();
  if (LacksClub()) return;  // the balance is a club's, and none is chosen yet
  UpdatePag(miBalanceTerms.miOnPush);
}

}  // namespace tableclient
