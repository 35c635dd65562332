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
  const auto* tOpener = aiData.as<CoinApplication>();
  miOpener = tOpener ? *tOpener : CoinApplication();
  ResetSlider();
  // A buy-in dialog has dimmed the table already.
  if (auto* tShade = miPagObj.find("blackbg"))
    tShade->setVisible(miOpener.pagetype == ApplicationOpener::Banker);
  if (miClubs) miClubs->InitChooseClubData();
  if (miClubs && miOpener.lClubId) miClubs->Choose(*miOpener.lClubId);
  UpdatePag();
  // As a rule the next one is what the buy-in dialog beneath this one has asked for as it opened.
  if (GetClubId()) KeepNextBalanceQuiet();
}

bool applyleaguecoinpag::IsDue() const {
  return miOpener.miFromPag.empty() || miGameDesk.GetUiMgr()->GetUiObj(miOpener.miFromPag);
}

// The opener's club counts though the list may have lost it.
std::optional<std::int64_t> applyleaguecoinpag::GetClubId() const {
  const std::optional<std::int64_t> tChosen = buybasepag::GetClubId();
  return tChosen ? tChosen : miOpener.lClubId;
}

// The amount is the same for every club, so nothing moves the slider.
void applyleaguecoinpag::UpdatePag(SliderMove) {
  SetText(miPagObj, miTerms.miFigure, miTerms.miText(GetAmount()));
  ShowBalance(miTerms.miLine, Purse::LeagueCoins);
  ShowApplyButton();
}

void applyleaguecoinpag::ShowApplyButton() {
  const std::optional<std::int64_t> tClub = GetClubId();
  miPagObj.get<stage::Widget>("buybutton")
      .setEnabled(tClub && !GetOpenRequests().GetLastOpen(Asked::Application, *tClub));
}

// The button is off while there is no club.
void applyleaguecoinpag::OnBuyButton() {
  if (miIsDone) return;  // the dialog is closing
  ApplyForLeagueCoins(miGameRoom, *GetClubId(), GetAmount());
  ShowApplyButton();
  if (!miTerms.miClosedBy) OnCloseButton();
}

void applyleaguecoinpag::OnCloseButton() {
  if (std::exchange(miIsDone, true)) return;
  if (miOpener.miWayBack) miOpener.miWayBack();
  CloseSelf();
}

void applyleaguecoinpag::OnAnswer(const EventData&) { OnCloseButton(); }  // given: also a late one

}  // namespace tableclient
