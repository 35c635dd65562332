// What the buy-in dialogs and the coin application are made of: a panel with an amount, perhaps a slider and
// a list of clubs, and a balance that is kept fresh. A buy-in dialog takes one action an opening.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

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
  // After a change of slider, club or balance the amount stays, follows the slider or returns to the least.
  virtual void UpdatePag(SliderMove aiSlider) = 0;

  // For the buttons that end the dialog: of all taps on them, only the first of an opening acts.
  bool MayAct() const { return IsDue() && !miIsDone; }
  bool TakeAction() {
    if (!MayAct()) return false;
    miIsDone = true;
    return true;
  }
  void SetCaption(std::string_view aiWidget, std::string_view aiKey);
  void ShowLine(const PurseLine& aiLine, std::string_view aiFigure);

  int GetPercent() const;  // 0 without a slider
  void ResetSlider();

  virtual std::optional<std::int64_t> GetClubId() const;
  bool LacksClub() const { return miClubs && !GetClubId(); }  // the player has still to choose who pays
  std::int64_t GetBalance(Purse aiPurse) const;               // in hundredths
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);

  BalanceTerms miBalanceTerms;
  std::unique_ptr<clubpicker> miClubs;  // none outside league rooms
  bool miIsDone = false;
  // Who has asked for a balance since the last one came; no answer says that.
  bool mIsAutoRefresh = false;     // a dialog, as it opened
  bool miIsPlayerRefresh = false;  // the player, by the refresh button

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // on the terms' miAnswer
  void PushRefreshCoinInfo(const EventData& aiData);  // on their miPush
  void RefreshOverTips();                             // the tip

  std::optional<LeagueCredit> miCredit;  // what the server last said; none: the host knows
};

}  // namespace tableclient
