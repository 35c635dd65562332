// The dialog in which a player buys chips: the first ones for a seat that he has just taken, or more of them.
// Who closes it without the first ones gives the seat back. If the room demands that he buys, he gets the
// dialog with other buttons (popbuypag.h).
//
// As it opens, its sale (sale.h) makes the room's offer, as "100 to 500 chips, for coins, with a fee". The
// slider picks the amount, and in league rooms the player picks from a list the club through which he buys.
// UpdatePag redraws the offer when the slider, the club or his balance changes. The panel, its captions, the
// slider and the clubs are buybasepag's; the balance, its two buttons and the tip about it are balancepag's.
#pragma once

#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"

namespace tableclient {

class buypag : public balancepag {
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
  void OnRefreshButton();                    // beside the balance: asks the server for a newer one
  void OnApplayButton();                     // beside the balance: leads to more of the coins that pay
  void OnClubList(const EventData& aiData);  // the player's clubs have come anew

  bool RefillClubs(std::optional<std::int64_t> aiChosen);  // true: that club is still the chosen one
  void SetBuyinData();                                     // makes the offer, and shows what stays as it is
  void SetBuyinNumber(int aiPercent);
  void UpdatePag(NewAmount aiAmount) override;
  void UpdateBuyinButtonEnable();
  // Only the cowboy table's offers check the balance, and its amounts are in hundredths.
  bool MayPay(Purse aiPurse, Exact aiHundredths) const {
    return !miOffer.miChecksBalance || aiHundredths <= GetBalance(aiPurse);
  }
  std::int64_t GetPayingClub() const { return GetClubId().value_or(miOffer.miPlainClubId); }
  std::int64_t GetFee() const { return miOffer.miFee ? miOffer.miFee->miFeeFor(miBuyinNum) : 0; }
  bool CanPayFee() const { return GetFee() <= 0 || MayPay(miOffer.miFee->miPurse, Exact{GetFee()} * 100); }

  const BUY_TYPE miKind;
  const BuyLayouts& miLayouts;
  tableroombase::Order miOpenedAt = 0;  // a purchase since then may have made the dialog needless
  BuyOffer miOffer;                     // also names the widgets that show it
  std::int64_t miBuyinNum = 0;          // chips; in credit rooms and at the cowboy table hundredths of them
};

}  // namespace tableclient
