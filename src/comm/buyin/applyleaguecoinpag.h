// Asks a club for league coins. It lies over the screen that opened it with a CoinApplication.
#pragma once

#include "comm/buyin/buybasepag.h"

namespace tableclient {

class applyleaguecoinpag final : public buybasepag {
 public:
  applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  bool IsDue() const override;

 private:
  void OnInitText();
  void OnBuyButton();
  void OnCloseButton();
  void OnAnswer(const EventData& aiData);
  void UpdatePag(SliderMove aiSlider = SliderMove::Stays) override;
  std::int64_t GetAmount() const {
    return ApplicationAt(miOpener.minBankChips, miTerms.miLevels, GetPercent());
  }
  std::optional<std::int64_t> GetClubId() const override;

  const ApplicationTerms& miTerms;
  CoinApplication miOpener;
  bool miIsSent = false;
};

}  // namespace tableclient
