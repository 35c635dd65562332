// In this dialog the player asks a club for league coins. He has them in each club apart, and buys chips with
// them. The dialog opens over a buy-in dialog, or at the cowboy table from the bankers' queue. The opener
// says in a CoinApplication (eventdata.h) which club and amount to begin with, and what follows as the dialog
// closes. The panel, its captions, the slider and the list of clubs are buybasepag's; the balance in the
// chosen club is balancepag's.
#pragma once

#include <vector>

#include "comm/buyin/balancepag.h"

namespace tableclient {

// How a game's dialog looks and behaves. The defaults are those of Caribbean stud and Pineapple.
struct ApplicationTerms {
  const char* miPagName = nullptr;
  BuyLayouts miLayouts = {"BUYUNIONCOINNODE"};
  std::vector<Caption> miCaptions = {{"buyinstr", "STR_BUYUNIONCOIN_BUYINSTR"},
                                     {"appinfostr", "STR_BUYUNIONCOIN_APPLY_NUMSTR"},
                                     {"Text_1", "STR_BUYUNIONCOIN_MINSTR"},
                                     {"Text_1_0", "STR_BUYUNIONCOIN_MAXSTR"},
                                     {"notifytipstext", "STR_SITDOWNBUYNODE_NOTIFYTIPS_STR"}};
  const char* miAmountWidget = "buynumtext";
  PurseLine miBalanceLine = LEAGUE_COIN_LINE;
  int miLevels = APPLICATION_HALVES;         // the slider's steps
  AmountText miText = CreditText;            // how the amount is written
  ClubRule miClubs = {.miSharesRow = true};  // how the list of clubs looks and behaves
  int miClosedBy = 0;                        // the event of the answer; 0: it closes as it sends
  BalanceTerms miBalance = {};               // which events bring news of the balance
  std::optional<int> miZOrder = {};          // among the screens; none: that of the buy-in dialogs
};

class applyleaguecoinpag final : public balancepag {
 public:
  applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float) override { ShowApplyButton(); }
  bool IsDue() const override;  // until the buy-in dialog that it lies over closes

 private:
  void OnBuyButton();
  void OnCloseButton();
  void OnAnswer(const EventData&) { OnCloseButton(); }
  void UpdatePag(NewAmount) override;   // the slider stays: every club offers the same amounts
  const uibase* GetPagBeneath() const;  // the buy-in dialog that has opened this one; none at the banker's
  void ShowApplyButton();
  bool CanApply() const;
  std::int64_t GetAmount() const {  // from half the opener's amount to eight times it, as the slider stands
    return ApplicationAt(miApplication.minBankChips, miTerms.miLevels, GetPercent());
  }
  std::optional<std::int64_t> GetClubId() const override;

  const ApplicationTerms& miTerms;
  CoinApplication miApplication;  // what the opener has said
  bool miIsClosed = false;        // since it was opened last
};

}  // namespace tableclient
