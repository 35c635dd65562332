// What the buy-in dialogs and the coin application are made of: a panel with an amount, perhaps a slider and
// a list of clubs, and a balance. It takes one action an opening.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "comm/buyin/clubpicker.h"
#include "comm/buyin/prices.h"
#include "comm/screen/tablepag.h"

class buybasepag : public tablepag {
 public:
  explicit buybasepag(gamedeskbase& aiDesk);
  void OnOpen(const EventData& aiData) override;

 protected:
  static constexpr int Local_ZOrder = 19;  // just above the menu bar

  void Build(std::string_view aiFrame, const std::optional<ClubRule>& aiClubs);
  void Arrange();  // fits the panel round what it shows
  virtual void OnClubChosen() = 0;
  virtual void OnBuySlider() = 0;

  // Taps that come before the queued close do nothing more.
  void OnLastClick(std::string_view aiWidget, std::function<void()> aiAction);
  void SetCaption(std::string_view aiWidget, std::string_view aiKey);

  void ShowAmountBlock(bool aiHasStakes, bool aiHasSlider);
  int GetPercent() const;
  void ResetSlider();

  std::optional<std::int64_t> GetClubId() const;
  // In hundredths. What the server last said of the chosen club goes before what the host knows.
  std::int64_t GetBalance(Purse aiPurse) const;
  void ShowBalance(Purse aiPurse);
  void ShowPurseIcon(std::string_view aiWidget, Purse aiPurse);
  bool TakeCredit(const EventData& aiData);  // false: it is another club's
  void ForgetCredit() { miCredit.reset(); }

  std::unique_ptr<clubpicker> miClubs;  // none outside league rooms
  bool miIsDone = false;

 private:
  void Mount(std::string_view aiHolder, std::string_view aiBlock);

  std::optional<LeagueCredit> miCredit;
};
