// Asks a club for league coins. Opened with a CoinApplication (eventdata.h), over the screen that opens it or
// in its place. The games differ in their ApplicationTerms (buypags.h).
#pragma once

#include "comm/buyin/buybasepag.h"

namespace tableclient {

class applyleaguecoinpag final : public buybasepag {
 public:
  applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float) override { ShowApplyButton(); }
  bool IsDue() const override;  // until the dialog that it lies over closes

 private:
  void OnInitText();
  void OnBuyButton();
  void OnCloseButton();
  void OnAnswer(const EventData&) { OnCloseButton(); }
  void UpdatePag(SliderMove aiSlider) override;
  void ShowApplyButton();
  bool CanApply() const;            // not while an application to that club is open
  std::int64_t GetAmount() const {  // from half the opener's amount to eight times it
    return ApplicationAt(miApplication.minBankChips, miTerms.miLevels, GetPercent());
  }
  std::optional<std::int64_t> GetClubId() const override;

  const ApplicationTerms& miTerms;
  CoinApplication miApplication;
};

}  // namespace tableclient
