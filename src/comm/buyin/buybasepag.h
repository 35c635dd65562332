// The base of the dialogs that sell chips (buypag.h) or ask a club for league coins (applyleaguecoinpag.h).
// Each shows an amount and a balance of the player's coins, perhaps with a slider and a list of his clubs.
//
// The host knows every balance, but of league and lucky coins the server may know a newer one. So a dialog
// that sells chips for them asks the server as it opens, and again when the player taps its refresh button.
// What the answer says of a club is shown until a push tells of a change, and then the host's balance again.
// The dialog's BalanceTerms (sale.h) name the events of the answer and the push, and say what follows each.
#pragma once

#include <cstdint>
#include <optional>

#include "comm/buyin/buypags.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

class buybasepag : public tablepag {
 public:
  explicit buybasepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 19; }  // just above the menu bar
  void OnOpen(const EventData& aiData) override;
  bool FitView() override;

 protected:
  // Loads a frame and hangs blocks into it, as the amount, the balance and, with aiClubs, the list of clubs.
  void Build(const BuyLayouts& aiLayouts, const std::optional<ClubRule>& aiClubs,
             const BalanceTerms& aiBalance, Callbacks aiCallbacks);
  void Arrange();  // fits the panel round what it shows (buypanel.cpp)
  void SetCaption(std::string_view aiWidget, std::string_view aiKey) {
    SetText(miPagObj, aiWidget, BuyText(miGameDesk, aiKey));
  }
  void ShowLine(const PurseLine& aiLine, std::string_view aiFigure);  // as "Balance (o) 5000"

  // Draws all that may have changed. With Stays the slider and the amount remain as they are; with Follows
  // the amount is read from the slider anew; with Returns both go back to the least amount.
  virtual void UpdatePag(SliderMove aiSlider) = 0;
  int GetPercent() const;  // the slider's; 0 without one
  void ResetSlider();

  std::unique_ptr<clubpicker> miClubs;                        // the list; none outside league rooms
  virtual std::optional<std::int64_t> GetClubId() const;      // of the chosen club
  bool LacksClub() const { return miClubs && !GetClubId(); }  // the player has still to choose who pays

  std::int64_t GetBalance(Purse aiPurse) const;  // in hundredths
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);
  void SkipNextTip();     // a dialog has asked as it opened: no tip confirms the answer
  void ConfirmRefresh();  // the player has tapped the refresh button: a tip confirms the answer
  BalanceTerms miBalanceTerms;

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // the server has answered
  void PushRefreshCoinInfo(const EventData& aiData);  // a push tells that a balance has changed
  void ResetTip();                                    // nothing is asked yet, or the answer has come
  void RefreshOverTips();                             // shows the tip that confirms an answer

  bool mIsAutoRefresh = false;           // no tip confirms the next answer
  std::optional<LeagueCredit> miCredit;  // a club's balance from the last answer; none after a push
};

}  // namespace tableclient
