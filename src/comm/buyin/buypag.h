// The dialog in which a player buys chips: the first ones for a seat that he has just taken, or more of them.
// Who closes it without the first ones gives the seat back. If the room demands that he buys, he gets the
// dialog with other buttons (popbuypag.h).
//
// What it sells depends on the room. As it opens, its sale (sale.h) makes an offer, as "100 to 500 chips, for
// coins, with a fee", and names the widgets that show that. The slider picks the amount. The base
// (buybasepag.h) calls UpdatePag whenever the slider, the chosen club or the balance has changed.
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
  virtual void OnInitText();              // their captions
  virtual const char* GetBuyButton() const { return "buybutton"; }
  void BuyIn() const { miSale->Buy({miBuyinNum, GetPayingClub()}); }

  const std::unique_ptr<const sale> miSale;

 private:
  void OnBuyButton();
  void SendToShopForFee();
  void OnCloseButton();
  void OnRefreshButton();                    // asks for the balance again
  void OnApplayButton();                     // leads to more of the coins that pay
  void OnClubList(const EventData& aiData);  // the player's clubs have come anew

  bool RefillClubs(std::optional<std::int64_t> aiChosen);  // true: that club is still the chosen one
  void SetBuyinData();                                     // makes the offer, and shows what stays as it is
  void SetBuyinNumber(int aiPercent);
  void UpdatePag(SliderMove aiSlider) override;
  void ShowBtnAddClubCoin();
  void UpdateBuyinButtonEnable();
  bool HasBalanceButtons() const;  // whether those of OnRefreshButton and OnApplayButton show
  // Only the cowboy table's offers check the balance. Elsewhere the server decides.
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
  std::int64_t miBuyinNum = 0;          // chips; in credit rooms and at the cowboy table hundredths of them
};

}  // namespace tableclient
