// An application moves no coins: the club decides later, in the app.
#include "comm/buyin/applyleaguecoinpag.h"

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {

applyleaguecoinpag::applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms)
    : balancepag(aiDesk), miTerms(aiTerms) {
  miZOrder = aiTerms.miZOrder.value_or(miZOrder);
}

void applyleaguecoinpag::Init() {
  const auto tClose = [this] { OnCloseButton(); };
  const bool tHasList = miGameRoom.GetIsLeagueID();  // of the player's clubs
  Build(miTerms.miLayouts, tHasList ? std::optional(miTerms.miClubs) : std::nullopt,
        {{"OnBuyButton", [this] { OnBuyButton(); }},
         {"OnCloseButton", tClose},
         {"OnBackCloseButton", tClose},
         {"OnBackCloseImage", tClose}});
  ListenForBalance(miTerms.miBalance);
  SetCaption("buybutton", "STR_BUYUNIONCOIN_BUYBTNSTR");
  for (const auto& [tWidget, tKey] : miTerms.miCaptions) {
    if (miPagObj.find(tWidget)) SetCaption(tWidget, tKey);  // the list's heading is there only in a league
  }
  Arrange();
  // At the cowboy table the answer closes the dialog. Given: also the answer to an earlier application.
  if (miTerms.miClosedBy) miEventMgr.Listen(miTerms.miClosedBy, this, &applyleaguecoinpag::OnAnswer);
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
  // The buy-in dialog may have heard of a newer balance than the host.
  if (const auto* tBeneath = dynamic_cast<const balancepag*>(GetPagBeneath())) TakeBalance(*tBeneath);
  UpdatePag(NewAmount::Same);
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

void applyleaguecoinpag::UpdatePag(NewAmount) {
  SetText(miPagObj, miTerms.miAmountWidget, miTerms.miText(GetAmount()));
  ShowBalance(miTerms.miBalanceLine, Purse::LeagueCoins);
  ShowApplyButton();
}

void applyleaguecoinpag::ShowApplyButton() {
  miPagObj.get<stage::Widget>("buybutton").setEnabled(CanApply());
}

// While an application waits for its answer, for 5 seconds at most (openrequests.h), that club gets no other.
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
