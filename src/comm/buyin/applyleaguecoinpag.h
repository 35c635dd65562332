// Asks a club for league coins. It lies over the screen that opened it with a CoinApplication.
#pragma once

#include "comm/buyin/buybasepag.h"
#include "comm/buyin/buyterms.h"

class applyleaguecoinpag final : public buybasepag {
 public:
  applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms);
  void Init() override;
  void OnOpen(const EventData& aiData) override;

 private:
  void OnBuyButton();
  void Leave();
  void OnClubChosen() override { UpdatePag(); }
  void OnBuySlider() override { UpdatePag(); }
  void OnAnswer(const EventData& aiData);
  void RefreshLeagueCoin(const EventData& aiData);
  void PushRefreshCoinInfo(const EventData& aiData);
  void UpdatePag();
  std::int64_t GetAmount() const {
    return ApplicationAt(miOpener.minBankChips, miTerms.miLevels, GetPercent());
  }
  std::optional<std::int64_t> GetAskedClubId() const;

  const ApplicationTerms& miTerms;
  CoinApplication miOpener;
  bool miIsSent = false;
};
