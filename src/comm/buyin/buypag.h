// The dialog that sells chips: to a player who sits down, and gives the seat back by closing it, or who tops
// up. Who is forced to buy gets it with other buttons (popbuypag.h).
//
// As it opens, its sale (sale.h) makes an offer: a range of amounts, the purse that pays, perhaps a fee, and
// the lines of widgets that show the balance and the fee. The slider picks the amount from the range, and the
// rest is drawn for that amount. What the dialog shows is what it sends. The base (buybasepag.h) builds the
// panel, and calls UpdatePag whenever the slider, the chosen club or the balance has changed.
#pragma once

#include "comm/buyin/buybasepag.h"
#include "comm/room/amount.h"

namespace tableclient {

class buypag : public buybasepag {
 public:
  buypag(gamedeskbase& aiDesk, const BuyDialog& aiDialog);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  bool IsDue() const override { return miGameRoom.IsBuyinDue(miKind, miOpenedAt); }

 protected:
  virtual Callbacks GetFrameCallbacks();  // of the buttons that end the dialog
  virtual void OnInitText();
  virtual const char* GetBuyButton() const { return "buybutton"; }
  void BuyIn() const { miSale->Buy({miBuyinNum, GetPayingClub()}); }

  const std::unique_ptr<const sale> miSale;

 private:
  void OnBuyButton();
  void SendToShopForFee();
  void OnCloseButton();
  void OnRefreshButton();
  void OnApplayButton();
  void OnClubList(const EventData& aiData);

  bool RefillClubs(std::optional<std::int64_t> aiChosen);  // true: that club is still the chosen one
  void SetBuyinData();
  void SetBuyinNumber(int aiPercent);
  void UpdatePag(SliderMove aiSlider) override;
  void ShowBtnAddClubCoin();
  void UpdateBuyinButtonEnable();
  bool HasBalanceButtons() const;  // to ask for the balance again, and to get more
  bool MayPay(Purse aiPurse, Exact aiHundredths) const {
    return !miOffer.miChecksBalance || aiHundredths <= GetBalance(aiPurse);
  }
  std::int64_t GetPayingClub() const { return GetClubId().value_or(miOffer.miPlainClubId); }
  std::int64_t GetFee() const { return miOffer.miFee ? miOffer.miFee->miFeeFor(miBuyinNum) : 0; }
  bool CanPayFee() const { return GetFee() <= 0 || MayPay(miOffer.miFee->miPurse, Exact{GetFee()} * 100); }

  const BUY_TYPE miKind;
  const BuyLayouts& miLayouts;
  tableroombase::Order miOpenedAt = 0;  // a purchase since then may have made the dialog needless
  BuyOffer miOffer;                     // made as the dialog opened
  std::int64_t miBuyinNum = 0;          // as the server counts: in hundredths wherever the balance is checked
};

}  // namespace tableclient
