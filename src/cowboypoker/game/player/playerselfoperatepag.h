// The own bet panel: a row of gears, of which one is chosen, and the button that repeats the last bets.
#pragma once

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/mainscene/table.h"
#include "cowboypoker/game/mainscene/tablefit.h"
#include "stage/controls.h"

namespace tableclient::cowboy {

class playerselfoperatepag : public cowboypag {
 public:
  playerselfoperatepag(const Table& aiTable, const TableFit& aiFit);

  // The panel sends nothing itself: it asks the table scene.
  struct Actions {
    std::function<void()> OnDoRepeatBet, OnDoMyBet, OnCancelMyBet;
  };
  void SetActions(Actions aiActions) { miActions = std::move(aiActions); }
  void SetPlayerUuid(std::int64_t aiUuid) { miUuid = aiUuid; }
  std::int64_t GetPlayerUuid() const { return miUuid; }  // dormant

  struct Gear {
    std::int64_t miAmount;  // hundredths
    stage::CheckBox* miButton;
    stage::Text* miLabel;
  };
  const Gear& GetBetGearCurrentSelectNode() const {
    return miBetGearSelectObjButtonList[miCurrentBetGearIndex];
  }
  void ChooseGear(std::int64_t aiAmount);  // if there is one

  // The choice moves down when the chips no longer cover it, and never up. Dormant: the last two arguments,
  // and the result, which is the chosen gear in whole chips, or -1 if none is covered or forced.
  using GearIndex = std::optional<std::size_t>;
  std::int64_t UpdateBetGearStatus(std::int64_t aiAffordableChips, GearIndex aiForceSelectIndex = {},
                                   bool aiNeedChangeGear = true);

  void OfferRepeat(std::int64_t aiCost) { miAllMyHistoryBetNum = aiCost; }  // 0: there are no bets to repeat
  void ResetOperateButtons(GearIndex aiForceSelectIndex = {});              // dormant: its argument
  bool Update();  // every frame; true: the free chips have changed without an event, so redraw the stack

  void OnBetSomething();  // a bet has gone out
  // What came of it. Only the dormant buttons below heed that.
  void OnRefreshAfterBetSuccess() { ShowConfirmAndCancel(false); }
  void OnBetRefused() {
    if (miTable.miCanDoBet) ShowConfirmAndCancel(true);
  }
  stage::Button& GetConfirmBetButton() const { return *miConfirmButton; }

 private:
  void AddGear(int aiValue);
  void Arrange(const TableFit& aiFit);
  void OnChooseBetGearByIndex(std::size_t aiIndex);
  void PointAtGear();                             // marks the chosen one: the check boxes have no tick
  std::size_t EnableGears(std::int64_t aiChips);  // those that the chips cover; gives how many
  void ShowRepeatButton();
  bool CanRepeat() const;  // bets are taken, none is made in this hand yet, and there are last ones
  bool IsShortForRepeat() const { return miGameRoom.GetFreeChips() < miAllMyHistoryBetNum; }
  void OnRepeatBetButton();

  const Table& miTable;
  Actions miActions;
  std::int64_t miUuid = 0;
  std::vector<Gear> miBetGearSelectObjButtonList;  // the smallest first
  std::size_t miCurrentBetGearIndex = 0;
  std::int64_t miAffordableChips = 0;     // the free chips (own, less bets on their way) that the gears show
  std::int64_t miAllMyHistoryBetNum = 0;  // what the last own bets cost together
  stage::Button* miRepeatButton = nullptr;

  // Dormant: the buttons to confirm a bet and to cancel it. They stay hidden, as each tap is a bet.
  void ShowConfirmAndCancel(bool aiIsEnabled);
  void OnConfirmBetButton();
  void OnCancelBetButton();
  static constexpr bool miShowConfirmBtn = false;
  stage::Button* miConfirmButton = nullptr;
  stage::Button* miCancelButton = nullptr;
};

}  // namespace tableclient::cowboy
