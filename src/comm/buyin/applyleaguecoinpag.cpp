// An application moves no coins: the club decides later, in the app.
#include "comm/buyin/applyleaguecoinpag.h"

#include <utility>

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {

applyleaguecoinpag::applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms)
    : balancepag(aiDesk), miTerms(aiTerms) {
  miZOrder = aiTerms.miZOrder.value_or(miZOrder);
}

void applyleaguecoinpag::Init() {
  const auto tClose = [this] { OnCloseButton(); };
  const bool tHasList = miGameRoom.GetIsLeagueID();  // of the player's clubs; the terms say how it behaves
  Build(miTerms.miLayouts, tHasList ? std::optional(miTerms.miClubs) : std::nullopt,
        {{"OnBuyButton", [this] { OnBuyButton(); }},
         {"OnCloseButton", tClose},
         {"OnBackCloseButton", tClose},
         {"OnBackCloseImage", tClose}});
  ListenForBalance(miTerms.miBalance);
  OnInitText();
  Arrange();
  // At the cowboy table the answer closes the dialog. Given: also the answer to an earlier application.
  if (miTerms.miClosedBy) miEventMgr.Listen(miTerms.miClosedBy, this, &applyleaguecoinpag::OnAnswer);
}

void applyleaguecoinpag::OnInitText() {
  SetCaption("buybutton", "STR_BUYUNIONCOIN_BUYBTNSTR");
  for (const auto& [tWidget, tKey] : miTerms.miCaptions) {
    if (miPagObj.find(tWidget)) SetCaption(tWidget, tKey);  // the list's heading is there only in a league
  }
}

void applyleaguecoinpag::OnOpen(const EventData& aiData) {
  balancepag::OnOpen(aiData);
  const auto* tApplication = aiData.as<CoinApplication>();
  miApplication = tApplication ? *tApplication : CoinApplication();
  miIsClosed = false;
  ResetSlider();
  // A buy-in dialog has dimmed the table already.
  if (auto* tShade = miPagObj.find("blackbg"))
    tShade->setVisible(miApplication.pagetype == ApplicationOpener::Banker);
  if (miClubs) miClubs->InitChooseClubData();
  if (miClubs && miApplication.lClubId) miClubs->Choose(*miApplication.lClubId);
  if (const auto* tBeneath = dynamic_cast<const balancepag*>(GetPagBeneath())) TakeBalance(*tBeneath);
  Redraw();
}

bool applyleaguecoinpag::IsDue() const { return miApplication.miFromPag.empty() || GetPagBeneath(); }

const uibase* applyleaguecoinpag::GetPagBeneath() const {
  return miGameDesk.GetUiMgr()->GetUiObj(miApplication.miFromPag);
}

// The opener's club counts though the list may have lost it.
std::optional<std::int64_t> applyleaguecoinpag::GetClubId() const {
  const std::optional<std::int64_t> tChosen = balancepag::GetClubId();
  return tChosen ? tChosen : miApplication.lClubId;
}

void applyleaguecoinpag::Redraw() {
  SetText(miPagObj, miTerms.miAmountWidget, miTerms.miText(GetAmount()));
  ShowBalance(miTerms.miBalanceLine, Purse::LeagueCoins);
  ShowApplyButton();
}

void applyleaguecoinpag::ShowApplyButton() {
  miPagObj.get<stage::Widget>("buybutton").setEnabled(CanApply());
}

bool applyleaguecoinpag::CanApply() const {
  const std::optional<std::int64_t> tClub = GetClubId();
  return tClub && !GetOpenRequests().GetLastOpen(Asked::Application, *tClub);
}

void applyleaguecoinpag::OnBuyButton() {
  if (!CanApply()) return;
  ApplyForLeagueCoins(miGameRoom, *GetClubId(), GetAmount());
  if (!miTerms.miClosedBy) OnCloseButton();  // else the answer closes it
}

void applyleaguecoinpag::OnCloseButton() {
  if (std::exchange(miIsClosed, true)) return;             // a tap has closed it, and now the answer comes
  if (miApplication.miWayBack) miApplication.miWayBack();  // to the bankers' queue
  CloseSelf();
}

}  // namespace tableclient
