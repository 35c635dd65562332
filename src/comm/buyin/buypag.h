// The dialog that sells chips: to a player who sits down, who tops up, or who must buy to stay. What it shows
// is what it sends.
#pragma once

#include "comm/buyin/buybasepag.h"
#include "comm/buyin/buyterms.h"

class buypag : public buybasepag {
 public:
  void Init() override;
  void OnOpen(const EventData& aiData) override;

 protected:
  buypag(gamedeskbase& aiDesk, const BuyTerms& aiTerms, BUY_TYPE aiKind);
  virtual void BuildFrame();  // and gives its buttons their actions
  void SendBuy() const;

  const BuyTerms& miTerms;
  stage::Widget* miBuyButton = nullptr;

 private:
  void OnBuyButton();
  void OnCloseButton();
  void OnRefreshButton();
  void OnApplayButton();
  void OnClubChosen() override { Slide(SliderMove::Returns); }
  void OnBuySlider() override { Slide(SliderMove::Follows); }
  void OnClubList(const EventData& aiData);
  void RefreshLeagueCoin(const EventData& aiData);
  void PushRefreshCoinInfo(const EventData& aiData);

  void ShowOffer();
  void Slide(SliderMove aiSlider);
  void UpdatePag();
  void ShowBalanceButtons();
  std::int64_t GetFee() const { return miOffer.miFee ? miOffer.miFee->miOf(miBuyinNum) : 0; }

  const BUY_TYPE miKind;
  BuyOffer miOffer;
  std::int64_t miBuyinNum = 0;
  bool miIsRefresh = false;  // the player asked for the balance, and it hasn't come yet
};

// Closing it gives the seat back.
class sitdownbuypag final : public buypag {
 public:
  sitdownbuypag(gamedeskbase& aiDesk, const BuyTerms& aiTerms) : buypag(aiDesk, aiTerms, BUY_TYPE_SITDOWN) {}
};

class topupbuypag final : public buypag {
 public:
  topupbuypag(gamedeskbase& aiDesk, const BuyTerms& aiTerms) : buypag(aiDesk, aiTerms, BUY_TYPE_TOPUP) {}
};
