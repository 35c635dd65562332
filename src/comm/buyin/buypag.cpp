// The amount changes only through the slider; everything else is drawn from it, the club and the purses.
#include "comm/buyin/buypag.h"

#include "comm/buyin/buytexts.h"
#include "comm/buyin/gotoshoppag.h"
#include "comm/room/amount.h"

namespace {
using More = BalanceTerms::More;
constexpr float Local_ButtonWidth = 104;  // beside the balance
constexpr float Local_LineHeight = 84;
}  // namespace

buypag::buypag(gamedeskbase& aiDesk, const BuyTerms& aiTerms, BUY_TYPE aiKind)
    : buybasepag(aiDesk), miTerms(aiTerms), miKind(aiKind) {}

void buypag::Init() {
  BuildFrame();
  OnClick(miPagObj, "refreshbutton", [this] { OnRefreshButton(); });
  OnClick(miPagObj, "applaybutton", [this] { OnApplayButton(); });
  if (miClubs) SetCaption("notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR");
  // Only these can open with the table, before the clubs are known.
  if (miClubs && miKind != BUY_TYPE_TOPUP) {
    miGameDesk.Listen(GAME_MSG_NOTYFY_CLUB_BUYIN_MSG, this, &buypag::OnClubList);
  }
  const BalanceTerms& tBalance = miTerms.miBalance;
  if (tBalance.miAnswer) miEventMgr.Listen(tBalance.miAnswer, this, &buypag::RefreshLeagueCoin);
  if (tBalance.miPush) miEventMgr.Listen(tBalance.miPush, this, &buypag::PushRefreshCoinInfo);
}

void buypag::BuildFrame() {
  Build("BUYNODE", miTerms.miClubs);
  miBuyButton = &miPagObj.get<stage::Widget>("buybutton");
  SetCaption("buybutton",
             miKind == BUY_TYPE_SITDOWN ? "STR_SITDOWNBUYNODE_BUYBUTTON" : "STR_BUYNODE_BUYBUTTON_STR");
  OnLastClick("buybutton", [this] { OnBuyButton(); });
  for (const char* tClose : {"closebutton", "backclosebutton"})
    OnLastClick(tClose, [this] { OnCloseButton(); });
}

void buypag::OnOpen(const EventData& aiData) {
  buybasepag::OnOpen(aiData);
  if (miTerms.miOpened) miEventMgr.Dispatch({miTerms.miOpened});
  miOffer = miTerms.miOffer(miGameDesk, miKind);
  if (miClubs) miClubs->InitChooseClubData();
  ShowOffer();
  Slide(SliderMove::Returns);
  Arrange();

  miIsRefresh = false;
  if (miTerms.miBalance.miAsk && miOffer.miPurse != Purse::Coins && (!miClubs || GetClubId())) {
    miTerms.miBalance.miAsk(miGameRoom, GetClubId().value_or(miTerms.miPlainClubId));
  }
}

void buypag::ShowOffer() {
  const bool tIsTopUp = miKind == BUY_TYPE_TOPUP;
  SetText(miPagObj, "roomname",
          tIsTopUp ? BuyText(miGameDesk, "STR_BUYNODE_BUYINSTR") : miGameRoom.GetGameRoomName());
  SetText(miPagObj, "text1", miOffer.miNote);
  miPagObj.get("text1").setVisible(!miOffer.miNote.empty());

  ShowAmountBlock(miOffer.miStakesCaption != nullptr, miTerms.miSlidesToBalance);
  if (miOffer.miStakesCaption) SetCaption("pointstr", miOffer.miStakesCaption);
  SetText(miPagObj, "pointtext", miOffer.miStakes);
  SetCaption("buyinstr", miOffer.miCaption ? miOffer.miCaption
                         : tIsTopUp        ? "STR_BUYNODE_BUYINSTR"
                                           : "STR_BUYNODE_BUYSTR");
  SetText(miPagObj, "pointminstr", miOffer.miLeastLabel);
  SetText(miPagObj, "pointmaxstr", miOffer.miMostLabel);
  if (miOffer.miJackpot) {
    SetCaption("jackpotstr", "STR_SITDOWNBUYNODE_JACKPOT");
    SetText(miPagObj, "jackpottext", miOffer.miText(*miOffer.miJackpot));
  }

  SetCaption("coinsstr", miOffer.miPurse == Purse::LeagueCoins  ? "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR"
                         : miOffer.miPurse == Purse::LuckyCoins ? "STR_TEXT_LUCKY_COIN_LABEL"
                         : miKind == BUY_TYPE_SITDOWN           ? "STR_BUYNODE_SITDOWN_STR"
                                                                : "STR_BUYNODE_COINSSTR");
  miPagObj.get("recordnode").setVisible(miOffer.miFee.has_value());
  stage::Node& tLines = miPagObj.get("coinsnode");
  tLines.setSize({tLines.size().width, Local_LineHeight * (miOffer.miFee ? 2 : 1)});
  if (!miOffer.miFee) return;
  SetCaption("recordstr", miOffer.miFee->miCaption);
  ShowPurseIcon("recordicon", miOffer.miFee->miPurse);
}

void buypag::Slide(SliderMove aiSlider) {
  if (aiSlider == SliderMove::Returns) ResetSlider();
  if (aiSlider != SliderMove::Stays) {
    AmountRange tRange = miOffer.miRange;
    if (miTerms.miSlidesToBalance) tRange.miMost = GetBalance(miOffer.miPurse);
    miBuyinNum = AmountAt(tRange, GetPercent());
  }
  UpdatePag();
}

void buypag::UpdatePag() {
  SetText(miPagObj, "buyintext", miOffer.miText(miBuyinNum));
  if (miOffer.miFee) SetText(miPagObj, "recordtext", miOffer.miFee->miText(GetFee()));
  ShowBalance(miOffer.miPurse);
  ShowBalanceButtons();
  const bool tIsCovered = !miTerms.miChecksBalance || miBuyinNum <= GetBalance(miOffer.miPurse);
  miBuyButton->setEnabled(tIsCovered && (!miClubs || miClubs->CanBuyIn()));
}

void buypag::ShowBalanceButtons() {
  const BalanceTerms& tBalance = miTerms.miBalance;
  const bool tHasButtons = miOffer.miPurse != Purse::Coins && (!tBalance.miNeedsClub || GetClubId());
  float tRight = 0;
  for (const auto& [tName, tIsThere] : {std::pair("applaybutton", tBalance.miMore != More::None),
                                        std::pair("refreshbutton", tBalance.miAsk != nullptr)}) {
    stage::Node& tButton = miPagObj.get(tName);
    tButton.setVisible(tHasButtons && tIsThere);
    tButton.setX(tRight);
    if (tButton.visible()) tRight -= Local_ButtonWidth;
  }
  for (const char* tFigure : {"coinsfigure", "recordfigure"}) miPagObj.get(tFigure).setX(tRight);
  miPagObj.get<stage::Widget>("applaybutton")
      .setEnabled(tBalance.miMore != More::PermittedApplication || miClubs->CanBuyIn());
}

void buypag::OnBuyButton() {
  CloseSelf();
  const bool tIsFeeCovered = !miTerms.miChecksBalance || GetFee() <= 0 ||
                             Exact{GetFee()} * 100 <= GetBalance(miOffer.miFee->miPurse);
  if (tIsFeeCovered) return SendBuy();
  const auto tOpenAgain = [&tEventMgr = miEventMgr, tKind = miKind] {
    tEventMgr.NextDispatch({PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{tKind}});
  };
  const SHOP_NEED tNeed =
      miOffer.miFee->miPurse == Purse::LuckyCoins ? SHOP_NEED_LUCKY_COINS : SHOP_NEED_COINS;
  NextPopupPag(miGameDesk.PagName("gotoshoppag"), ShopPrompt{tNeed, tOpenAgain});
}

void buypag::SendBuy() const {
  miTerms.miBuy(miGameRoom, {miBuyinNum, GetClubId().value_or(miTerms.miPlainClubId)});
}

void buypag::OnCloseButton() {
  CloseSelf();
  if (miKind == BUY_TYPE_SITDOWN && miGameRoom.GetStateStandby()) miTerms.miLeave(miGameRoom);
}

void buypag::OnRefreshButton() {
  miIsRefresh = true;
  miTerms.miBalance.miAsk(miGameRoom, GetClubId().value_or(miTerms.miPlainClubId));
}

void buypag::OnApplayButton() {
  if (miIsDone) return;
  if (miTerms.miBalance.miMore == More::Shop) {
    miIsDone = true;
    CloseSelf();
    return GoToShopFor(SHOP_NEED_LUCKY_COINS);
  }
  NextPopupPag(miGameDesk.PagName(miTerms.miBalance.miApplicationPag),
               CoinApplication{GetClubId(), miOffer.miRange.miLeast});
}

void buypag::OnClubList(const EventData&) {
  const std::optional<std::int64_t> tBefore = GetClubId();
  miClubs->InitChooseClubData(miTerms.miKeepsClub ? tBefore : std::nullopt);
  Slide(GetClubId() == tBefore ? SliderMove::Stays : SliderMove::Returns);
}

void buypag::RefreshLeagueCoin(const EventData& aiData) {
  if (!TakeCredit(aiData)) return;
  if (std::exchange(miIsRefresh, false) && miTerms.miBalance.miRefreshed) {
    NextPopupPag(miGameDesk.PagName("weaktipspag"), miTerms.miBalance.miRefreshed(miGameDesk));
  }
  Slide(miTerms.miBalance.miOnAnswer);
}

void buypag::PushRefreshCoinInfo(const EventData&) {
  ForgetCredit();
  Slide(miTerms.miBalance.miOnPush);
}
