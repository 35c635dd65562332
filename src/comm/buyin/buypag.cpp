#include "comm/buyin/buypag.h"

#include "comm/buyin/gotoshoppag.h"
#include "comm/centre/openrequests.h"

namespace tableclient {

buypag::buypag(gamedeskbase& aiDesk, const BuyDialog& aiDialog)
    : balancepag(aiDesk),
      miSale(aiDialog.miSells(miGameDesk, aiDialog.miKind)),
      miKind(aiDialog.miKind),
      miLayouts(aiDialog.miLayouts) {}

void buypag::Init() {
  Callbacks tCallbacks = GetFrameCallbacks();
  for (const char* tName : {"OnRefreshButton", "OnRefreshClubCoinButton"})
    tCallbacks.push_back({tName, [this] { OnRefreshButton(); }});
  for (const char* tName : {"OnApplayButton", "OnAddClubCoinButton"})
    tCallbacks.push_back({tName, [this] { OnApplayButton(); }});
  Build(miLayouts, miSale->GetClubs(), std::move(tCallbacks));
  ListenForBalance(miSale->GetBalanceTerms());
  OnInitText();
  if (!miClubs) return;  // there is no list outside league rooms
  SetCaption("notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR");
  miEventMgr.Listen(GAME_MSG_NOTYFY_CLUB_BUYIN_MSG, this, &buypag::OnClubList);
}

Callbacks buypag::GetFrameCallbacks() {
  const auto tBuy = [this] { OnBuyButton(); };
  const auto tClose = [this] { OnCloseButton(); };
  return {{"OnBuyButton", tBuy},
          {"OnBuyDelayButton", tBuy},
          {"OnCloseButton", tClose},
          {"OnBackCloseButton", tClose}};
}

void buypag::OnInitText() {
  SetCaption("buybutton",
             miKind == BUY_TYPE_SITDOWN ? "STR_SITDOWNBUYNODE_BUYBUTTON" : "STR_BUYNODE_BUYBUTTON_STR");
}

void buypag::OnOpen(const EventData& aiData) {
  const bool tWasOpen = GetRootNode()->parent();  // then the club and the slider stay as the player set them
  balancepag::OnOpen(aiData);
  miOpenedAt = NextOrder();
  miSale->OnOpen();
  const bool tKeepsClub = RefillClubs(tWasOpen ? GetClubId() : std::nullopt);
  SetBuyinData();
  UpdatePag(tWasOpen && tKeepsClub ? NewAmount::FromSlider : NewAmount::Least);
  Arrange();
  const bool tMayBeOutdated = miOffer.miPurse != Purse::Coins;  // the host's plain coins are up to date
  if (tMayBeOutdated && !LacksClub()) miSale->AskForBalance(GetPayingClub());
}

bool buypag::RefillClubs(std::optional<std::int64_t> aiChosen) {
  if (miClubs) miClubs->InitChooseClubData(aiChosen);
  return GetClubId() == aiChosen;
}

void buypag::SetBuyinData() {
  miOffer = miSale->GetOffer();
  if (miKind == BUY_TYPE_TOPUP) {  // given: "Add chips" is the title, and also stands above the amount
    for (const char* tText : {"roomname", "buyinstr"}) SetCaption(tText, "STR_BUYNODE_BUYINSTR");
  } else {
    SetText(miPagObj, "roomname", miGameRoom.GetGameRoomName());
    SetCaption("buyinstr", "STR_BUYNODE_BUYSTR");
  }
  miSale->ShowRoom(miPagObj, miOffer);  // may write something else above the amount
  // Of the layouts' lines for balances and fees the offer uses one or two.
  for (const std::string_view tName : {"Node_1", "Node_1_0", "Node_1_1", "Node_1_2", "recordnode"}) {
    if (stage::Node* tLine = miPagObj.find(tName)) tLine->setVisible(miOffer.UsesLine(tName));
  }
}

void buypag::SetBuyinNumber(int aiPercent) {
  AmountRange tRange = miOffer.miRange;
  if (miOffer.miSlidesToBalance) tRange.miMost = GetBalance(miOffer.miPurse);
  miBuyinNum = AmountAt(tRange, aiPercent);
}

void buypag::UpdatePag(NewAmount aiAmount) {
  if (aiAmount == NewAmount::Least) ResetSlider();
  if (aiAmount != NewAmount::Same) SetBuyinNumber(GetPercent());
  SetText(miPagObj, miOffer.miAmountWidget, miOffer.miText(miBuyinNum));
  ShowBalance(miOffer.miBalanceLine, miOffer.miPurse);
  if (miOffer.miFee) ShowLine(miOffer.miFee->miLine, miOffer.miFee->miText(GetFee()));
  ShowBtnAddClubCoin(miOffer.miBalanceLine);
  UpdateBuyinButtonEnable();
}

void buypag::UpdateBuyinButtonEnable() {
  const bool tHasClub = !miClubs || miClubs->CanBuyIn();
  miPagObj.get<stage::Widget>(GetBuyButton())
      .setEnabled(miOffer.miIsOnSale && tHasClub && MayPay(miOffer.miPurse, miBuyinNum));
}

// Where the offer checks the balance, the button is disabled for who can't pay for the chips. Given: the fee
// is checked by itself, even if the same purse pays for both.
void buypag::OnBuyButton() {
  if (!IsDue()) return;  // chips have come meanwhile, or the seat is lost: the dialog closes in this frame
  CloseSelf();           // from now on it hears no tap, so it buys only once
  CanPayFee() ? BuyIn() : SendToShopForFee();
}

// Asks the player whether to go to the shop. If he declines, this dialog opens again.
void buypag::SendToShopForFee() {
  const auto tOpenAgain = [&tDesk = miGameDesk, tKind = miKind] { tDesk.NextOpenBuyin(tKind); };
  const SHOP_NEED tNeed =
      miOffer.miFee->miPurse == Purse::LuckyCoins ? SHOP_NEED_LUCKY_COINS : SHOP_NEED_COINS;
  NextPopupPag(miGameDesk.PagName("gotoshoppag"), ShopPrompt{tNeed, tOpenAgain});
}

void buypag::OnCloseButton() {
  if (!IsDue()) return;
  CloseSelf();
  if (miKind == BUY_TYPE_SITDOWN) miGameDesk.GiveSeatBack(miOpenedAt);
}

void buypag::OnRefreshButton() {
  if (!HasBalanceButtons(miOffer.miBalanceLine)) return;
  ShowTipWithAnswer();
  miSale->AskForBalance(GetPayingClub());
  UpdatePag(NewAmount::Same);  // the host may know more already
}

// League coins come from a club, which the player asks in a dialog over this one. The shop sells lucky coins.
void buypag::OnApplayButton() {
  if (!IsDue() || !HasBalanceButtons(miOffer.miBalanceLine)) return;
  if (!miBalanceTerms.miApplicationPag) {
    CloseSelf();
    return GoToShopFor(SHOP_NEED_LUCKY_COINS);
  }
  const auto tOpener = miKind == BUY_TYPE_SITDOWN ? ApplicationOpener::SitDown : ApplicationOpener::TopUp;
  NextPopupPag(miGameDesk.PagName(miBalanceTerms.miApplicationPag),
               CoinApplication{.lClubId = GetClubId(),
                               .minBankChips = miOffer.miRange.miLeast,
                               .pagetype = tOpener,
                               .miFromPag = GetPagName()});
}

void buypag::OnClubList(const EventData&) {
  if (miKind == BUY_TYPE_TOPUP && !miClubs->IsEmpty()) return;  // given: a top-up keeps the first list
  const bool tKeepsClub = RefillClubs(GetClubId());
  UpdatePag(tKeepsClub ? NewAmount::Same : NewAmount::Least);
}

}  // namespace tableclient
