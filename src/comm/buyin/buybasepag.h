// What the buy-in dialogs (buypag.h) and the coin application (applyleaguecoinpag.h) have in common: a panel
// of blocks, with an amount, perhaps a slider and a list of clubs, and the balance of the purse that pays.
//
// The host knows every balance. Of league and lucky coins the server may know more, so a dialog asks it as it
// opens, and the player by a button. The answer is shown until a push tells of a change, then the host's.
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

  // Draws all that may have changed. sale.h tells what each SliderMove does to the slider and the amount.
  virtual void UpdatePag(SliderMove aiSlider) = 0;
  int GetPercent() const;  // the slider's; 0 without one
  void ResetSlider();

  // For the buttons that end the dialog: of all taps on them, only the first of an opening acts.
  bool MayAct() const { return IsDue() && !miIsDone; }
  bool TakeAction() { return IsDue() && !std::exchange(miIsDone, true); }
  bool miIsDone = false;

  std::unique_ptr<clubpicker> miClubs;  // the list; none outside league rooms
  virtual std::optional<std::int64_t> GetClubId() const;
  bool LacksClub() const { return miClubs && !GetClubId(); }  // the player has still to choose who pays

  std::int64_t GetBalance(Purse aiPurse) const;  // in hundredths
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);
  BalanceTerms miBalanceTerms;  // which events tell of it, and what follows them
  // Who has asked for the balance since its last answer. A tip confirms the next answer if the player has
  // asked; where the terms say miConfirmsAll, it does unless the dialog has asked.
  bool mIsAutoRefresh = false;     // a dialog, as it opened
  bool miIsPlayerRefresh = false;  // the player, by the refresh button

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // the answer
  void PushRefreshCoinInfo(const EventData& aiData);  // the push
  void RefreshOverTips();                             // the tip

  std::optional<LeagueCredit> miCredit;  // the answer, while it counts
};

}  // namespace tableclient
