#include "comm/buyin/balancepag.h"

#include "numbertexts.h"

namespace tableclient {

void balancepag::ListenForBalance(const BalanceTerms& aiTerms) {
  miBalanceTerms = aiTerms;
  if (const int tEvent = aiTerms.miAnswer.miEvent)
    miEventMgr.Listen(tEvent, this, &balancepag::RefreshLeagueCoin);
  if (const int tEvent = aiTerms.miPush.miEvent)
    miEventMgr.Listen(tEvent, this, &balancepag::PushRefreshCoinInfo);
}

void balancepag::OnOpen(const EventData& aiData) {
  buybasepag::OnOpen(aiData);
  miTipsDue = 0;
  miCredit.reset();
}

std::int64_t balancepag::GetBalance(Purse aiPurse) const {
  if (aiPurse != Purse::LeagueCoins) return BalanceOf(aiPurse);  // the host's
  const std::int64_t tHosts = BalanceOf(aiPurse, GetClubId());
  const bool tIsNewer = miCredit && miCredit->miClubId == GetClubId() && tHosts == miHostsThen;
  return tIsNewer ? miCredit->miCoin : tHosts;
}

void balancepag::ShowBalance(const PurseLine& aiLine, Purse aiPurse) {
  ShowLine(aiLine, Global_ConversionNumToStrEx(static_cast<double>(GetBalance(aiPurse)) / 100));
}

void balancepag::RefreshLeagueCoin(const EventData& aiData) {
  const bool tIsTipDue = miTipsDue > 0;
  if (tIsTipDue) --miTipsDue;
  const auto* tCredit = aiData.as<LeagueCredit>();  // none at the cowboy table: the host has the balance now
  if (tCredit && tCredit->miClubId != GetClubId()) return;  // the player has chosen another club since
  if (tIsTipDue) ShowRefreshedTip();
  const bool tIsNewest = tCredit && tCredit->miIsNews;  // no push has told of a change since it was asked for
  if (tIsNewest) miCredit = *tCredit, miHostsThen = BalanceOf(Purse::LeagueCoins, GetClubId());
  UpdatePag(miBalanceTerms.miAnswer.miNewAmount);
}

void balancepag::ShowRefreshedTip() {
  const auto& tText = BuyText(miGameDesk, "STR_BUYUNIONCOIN_REFRESH_SUCCESS");
  NextPopupPag(miGameDesk.PagName("weaktipspag"), WeakTips{tText, {}, miBalanceTerms.miTipTime});
}

void balancepag::PushRefreshCoinInfo(const EventData&) {
  miCredit.reset();
  if (LacksClub()) return;  // the balance is a club's, and none is chosen yet
  UpdatePag(miBalanceTerms.miPush.miNewAmount);
}

// Places the buttons before and behind the line's texts. A forced buy-in's frame may lack them.
void balancepag::ShowBtnAddClubCoin(const PurseLine& aiLine) {
  if (!aiLine.miRefresh.miName) return;  // the line of plain coins
  if (stage::Node* tRefresh = miPagObj.find(aiLine.miRefresh.miName)) {
    const stage::Node& tLabel = miPagObj.get(aiLine.miLabel);
    tRefresh->setX(tLabel.position().x - tLabel.size().width - aiLine.miRefresh.miGap);
    tRefresh->setVisible(HasBalanceButtons(aiLine));
  }
  if (auto* tMore = miPagObj.find<stage::Widget>(aiLine.miMore.miName)) {
    const stage::Node& tFigure = miPagObj.get(aiLine.miFigure);
    tMore->setX(tFigure.position().x + tFigure.size().width + aiLine.miMore.miGap);
    tMore->setVisible(HasBalanceButtons(aiLine));
    tMore->setEnabled(!miBalanceTerms.miNeedsPermit || miClubs->CanBuyIn());  // then there is a list of clubs
  }
}

}  // namespace tableclient
