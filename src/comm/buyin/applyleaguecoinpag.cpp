// The application moves no coin: the club decides elsewhere, and the centre tells what the server said.
#include "comm/buyin/applyleaguecoinpag.h"

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {

applyleaguecoinpag::applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms)
    : buybasepag(aiDesk), miTerms(aiTerms) {
  miZOrder = aiTerms.miZOrder.value_or(miZOrder);
}

void applyleaguecoinpag::Init() {
  const auto tClose = [this] { OnCloseButton(); };
  Build(miTerms.miLayouts, miGameRoom.GetIsLeagueID() ? std::optional(miTerms.miClubs) : std::nullopt,
        miTerms.miBalance,
        {{"OnBuyButton", [this] { OnBuyButton(); }},
         {"OnCloseButton", tClose},
         {"OnBackCloseButton", tClose},
         {"OnBackCloseImage", tClose}});
  OnInitText();
  Arrange();
  // Given: any answer closes it, also that to an earlier application.
  if (miTerms.miClosedBy) miEventMgr.Listen(miTerms.miClosedBy, this, &applyleaguecoinpag::OnAnswer);
}

void applyleaguecoinpag::OnInitText() {
  SetCaption("buybutton", "STR_BUYUNIONCOIN_BUYBTNSTR");
  for (const auto& [tWidget, tKey] : miTerms.miCaptions) {
    if (miPagObj.find(tWidget)) SetCaption(tWidget, tKey);  // the clubs' is there only in a league
  }
}

void applyleaguecoinpag::OnOpen(const EventData& aiData) {
  buybasepag::OnOpen(aiData);
  const auto* tApplication = aiData.as<CoinApplication>();
  miApplication = tApplication ? *tApplication : CoinApplication();
  ResetSlider();
  // A buy-in dialog has dimmed the table already.
  if (auto* tShade = miPagObj.find("blackbg"))
    tShade->setVisible(miApplication.pagetype == ApplicationOpener::Banker);
  if (miClubs) miClubs->InitChooseClubData();
  if (miClubs && miApplication.lClubId) miClubs->Choose(*miApplication.lClubId);
  UpdatePag(SliderMove::Returns);
  if (GetClubId()) mIsAutoRefresh = true;  // no tip for a balance that the buy-in dialog below asked for
}

bool applyleaguecoinpag::IsDue() const {
  return miApplication.miFromPag.empty() || miGameDesk.GetUiMgr()->GetUiObj(miApplication.miFromPag);
}

// The opener's club counts though the list may have lost it.
std::optional<std::int64_t> applyleaguecoinpag::GetClubId() const {
  const std::optional<std::int64_t> tChosen = buybasepag::GetClubId();
  return tChosen ? tChosen : miApplication.lClubId;
}

// The amount is the same for every club, so nothing moves the slider.
void applyleaguecoinpag::UpdatePag(SliderMove) {
  SetText(miPagObj, miTerms.miFigure, miTerms.miText(GetAmount()));
  ShowBalance(miTerms.miLine, Purse::LeagueCoins);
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
  if (miIsDone || !CanApply()) return;
  ApplyForLeagueCoins(miGameRoom, *GetClubId(), GetAmount());
  if (!miTerms.miClosedBy) OnCloseButton();  // else the answer closes it
}

void applyleaguecoinpag::OnCloseButton() {
  if (miIsDone) return;
  miIsDone = true;
  if (miApplication.miWayBack) miApplication.miWayBack();
  CloseSelf();
}

}  // namespace tableclient
