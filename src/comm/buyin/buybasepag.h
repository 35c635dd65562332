// The base of the dialogs that sell chips (buypag.h) or ask a club for league coins (applyleaguecoinpag.h).
// Each shows an amount and the balance of the purse that pays, perhaps with a slider and a list of clubs.
//
// The host knows every balance, but of league and lucky coins the server may know a newer one. So a dialog
// that sells chips for them asks the server as it opens, and again when the player taps its refresh button.
// What the answer says of a club is shown until a push tells of a change, and then the host's balance again.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <utility>

#include "comm/buyin/buypags.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

class buybasepag : public tablepag {
 public:
  explicit buybasepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 19; }  // just above the menu bar
  void OnOpen(const EventData& aiData) override;
  bool FitView() override;

 protected:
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

  // A button that ends the dialog acts only if TakeAction says so: on the first such tap of an opening.
  bool TakeAction() { return IsDue() && !std::exchange(miIsDone, true); }
  bool MayAct() const { return IsDue() && !miIsDone; }  // there was no such tap yet
  bool miIsDone = false;

  std::unique_ptr<clubpicker> miClubs;                        // the list; none outside league rooms
  virtual std::optional<std::int64_t> GetClubId() const;      // of the chosen club
  bool LacksClub() const { return miClubs && !GetClubId(); }  // the player has still to choose who pays

  std::int64_t GetBalance(Purse aiPurse) const;  // in hundredths
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);
  BalanceTerms miBalanceTerms;  // which events tell of it, and what follows them
  // Who has asked for the balance since its last answer: by that a tip confirms the next answer, or doesn't.
  bool mIsAutoRefresh = false;     // a dialog, as it opened
  bool miIsPlayerRefresh = false;  // the player, by the refresh button

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // the server has answered
  void PushRefreshCoinInfo(const EventData& aiData);  // a push tells that a balance has changed
  void RefreshOverTips();                             // shows the tip

  std::optional<LeagueCredit> miCredit;  // a club's balance from the last answer; none after a push
};

}  // namespace tableclient
