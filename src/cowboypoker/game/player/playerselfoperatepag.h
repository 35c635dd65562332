// The own bet panel: a row of gears, of which one is chosen, and the button that repeats the last hand's
// bets.
#pragma once

#include <functional>
#include <vector>

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/mainscene/table.h"
#include "cowboypoker/game/mainscene/tablefit.h"

namespace cowboy {

class playerselfoperatepag : public cowboypag {
 public:
  playerselfoperatepag(const Table& aiTable, const TableFit& aiFit);

  // The panel sends nothing itself.
  struct Actions {
    std::function<void()> miRepeat, miConfirm, miCancel;
  };
  void SetActions(Actions aiActions) { miActions = std::move(aiActions); }

  std::int64_t GetGearAmount() const { return miGears[miCurrentBetGearIndex].miAmount; }  // hundredths
  stage::Vec2 GetGearPoint() const;                                                       // on the screen
  // The choice moves down when the chips no longer cover it, and never up.
  void UpdateBetGearStatus(std::int64_t aiAffordableChips);

  void ResetOperateButtons();
  void OnBetSomething();
  void OnRefreshAfterBetSuccess() { EnableConfirmAndCancel(false); }
  void OnBetRefused();
  void DisableAllButtons() { miRepeatButton->setVisible(false); }

 private:
  struct Gear {
    std::int64_t miAmount;
    stage::Node* miRoot;
    stage::Button* miButton;
    stage::Text* miLabel;
  };
  void AddGear(int aiValue);
  void Arrange(const TableFit& aiFit);
  void ChooseGear(std::size_t aiIndex);
  void PointAtGear();
  bool IsShortForRepeat() const;
  void OnRepeatBetButton();
  void EnableConfirmAndCancel(bool aiIsEnabled);

  static constexpr bool miShowConfirmBtn = false;  // each tap is a bet
  const Table& miTable;
  Actions miActions;
  std::vector<Gear> miGears;
  std::size_t miCurrentBetGearIndex = 0;
  stage::Button* miRepeatButton = nullptr;
  stage::Button* miConfirmButton = nullptr;
  stage::Button* miCancelButton = nullptr;
};

}  // namespace cowboy
