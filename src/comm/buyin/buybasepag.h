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
  explicit buybasepag(gamedeskbase& aiDesk);
  void OnOpen(const EventData& aiData) override;
  bool FitView() override;

 protected:
  void Build(const BuyLayouts& aiLayouts, const std::optional<ClubRule>& aiClubs,
             const BalanceTerms& aiBalance, Callbacks aiCallbacks);
  void Arrange();  // fits the panel round what it shows
  // The slider, the club or the balance has changed.
  virtual void UpdatePag(SliderMove aiSlider) = 0;

  // Wraps a button's action: of all taps on such buttons, only the first of an opening acts.
  std::function<void()> Once(std::function<void()> aiAction);
  bool IsUsable() const { return !miIsDone && IsDue(); }
  void SetCaption(std::string_view aiWidget, std::string_view aiKey);
  void ShowLine(const PurseLine& aiLine, std::string_view aiFigure);

  int GetPercent() const;  // 0 without a slider
  void ResetSlider();

  virtual std::optional<std::int64_t> GetClubId() const;
  // In hundredths. What the server last said of the chosen club goes before what the host knows.
  std::int64_t GetBalance(Purse aiPurse) const;
  void ShowBalance(const PurseLine& aiLine, Purse aiPurse);

  BalanceTerms miBalanceTerms;
  std::unique_ptr<clubpicker> miClubs;  // none outside league rooms
  bool miIsDone = false;
  // Who waits for a balance. No answer says whose question it answers, but a tip isn't for the opening's.
  bool mIsAutoRefresh = false;  // the opening
  bool isRefresh = false;       // the player, who has tapped the button

 private:
  void RefreshLeagueCoin(const EventData& aiData);    // on the terms' miAnswer
  void PushRefreshCoinInfo(const EventData& aiData);  // on their miPush
  void RefreshOverTips(bool aiIsOfChosenClub);

  std::optional<LeagueCredit> miCredit;  // what the server last said; none: the host knows
};

}  // namespace tableclient
