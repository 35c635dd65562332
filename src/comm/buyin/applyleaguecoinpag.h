// In this dialog the player asks a club for league coins. He has them in each club apart, and buys chips with
// them. The dialog opens over a buy-in dialog, or at the cowboy table from the bankers' queue. The opener
// says in a CoinApplication (eventdata.h) which club and amount to begin with, and what follows as the dialog
// closes. A game's ApplicationTerms (buypags.h) name the dialog's layouts and widgets, and say whether it
// closes as it sends or with the answer.
#pragma once

#include "comm/buyin/balancepag.h"

namespace tableclient {

class applyleaguecoinpag final : public balancepag {
 public:
  applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float) override { ShowApplyButton(); }
  bool IsDue() const override;  // until the buy-in dialog that it lies over closes

 private:
  void OnInitText();
  void OnBuyButton();
  void OnCloseButton();
  void OnAnswer(const EventData&) { OnCloseButton(); }
  void UpdatePag(NewAmount) override { Redraw(); }  // the slider stays: every club offers the same amounts
  const uibase* GetPagBeneath() const;  // the buy-in dialog that has opened this one; none at the banker's
  void Redraw();
  void ShowApplyButton();
  bool CanApply() const;  // not while an application to that club awaits its answer, for 5 seconds at most
  std::int64_t GetAmount() const {  // from half the opener's amount to eight times it
    return ApplicationAt(miApplication.minBankChips, miTerms.miLevels, GetPercent());
  }
  std::optional<std::int64_t> GetClubId() const override;

  const ApplicationTerms& miTerms;
  CoinApplication miApplication;  // what the opener has said
  bool miIsClosed = false;        // since it was opened last
};

}  // namespace tableclient
