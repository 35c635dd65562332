// The own bet panel: a row of gears, of which one is chosen, and the button that repeats the last bets. The
// table scene's OwnBetting makes the bets: there a tap on a cell bets the amount of the chosen gear.
#pragma once

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/mainscene/table.h"
#include "cowboypoker/game/mainscene/tablefit.h"
#include "stage/controls.h"

namespace tableclient::cowboy {

class playerselfoperatepag : public cowboypag {
 public:
  playerselfoperatepag(const Table& aiTable, const TableFit& aiFit);

  struct Actions {  // what OwnBetting does for the panel's buttons; the last two are for the dormant ones
    std::function<void()> OnDoRepeatBet, OnDoMyBet, OnCancelMyBet;
  };
  void SetActions(Actions aiActions) { miActions = std::move(aiActions); }

  struct Gear {
    std::int64_t miAmount;  // hundredths
    stage::CheckBox* miButton;
    stage::Text* miLabel;
  };
  const Gear& GetBetGearCurrentSelectNode() const {
    return miBetGearSelectObjButtonList[miCurrentBetGearIndex];
  }
  void ChooseGear(std::int64_t aiAmount);  // if there is one

  // Enables the gears that the chips cover. A chosen one above them gives way to the highest of them, or to
  // the lowest gear of all.
  void OfferGears(std::int64_t aiChips);

  void OfferRepeat(std::int64_t aiCost) { miAllMyHistoryBetNum = aiCost; }  // 0: there are no bets to repeat
  void ResetOperateButtons();                                               // draws all anew
  bool Update();          // in every frame; true: during the betting the chips have changed without an event
  void OnBetSomething();  // a bet has gone out: hides the button to repeat

  // Dormant from here on. The buttons to confirm a bet and to cancel it stay hidden, as each tap on a cell
  // bets at once. Live code only enables or disables them: by these two when a bet is answered.
  void OnRefreshAfterBetSuccess() { EnableDormantButtons(false); }
  void OnBetRefused() {
    if (miTable.IsBetting()) EnableDormantButtons(true);
  }

  // Does what OfferGears does, and may force a choice or forbid a new one. Gives the chosen gear in whole
  // chips, or -1 if none is covered or forced.
  using GearIndex = std::optional<std::size_t>;
  std::int64_t UpdateBetGearStatus(std::int64_t aiAffordableChips, GearIndex aiForceSelectIndex = {},
                                   bool aiNeedChangeGear = true);
  void ResetOperateButtons(std::size_t aiForceSelectIndex) {
    ResetOperateButtons();
    OnChooseBetGearByIndex(aiForceSelectIndex);
  }
  stage::Button& GetConfirmBetButton() const { return *miConfirmButton; }
  void SetPlayerUuid(std::int64_t aiUuid) { miUuid = aiUuid; }
  std::int64_t GetPlayerUuid() const { return miUuid; }

 private:
  void AddGear(int aiValue);
  void Arrange(const TableFit& aiFit);
  void OnChooseBetGearByIndex(std::size_t aiIndex);
  void PointAtGear();  // marks the chosen one: the check boxes have no tick
  void ShowRepeatButton();
  bool CanRepeat() const;  // bets are taken, none is made in this hand yet, and there are last ones
  bool IsShortForRepeat() const { return miGameRoom.GetFreeChips() < miAllMyHistoryBetNum; }
  void OnRepeatBetButton();

  const Table& miTable;
  Actions miActions;
  std::vector<Gear> miBetGearSelectObjButtonList;  // the smallest first
  std::size_t miCurrentBetGearIndex = 0;
  std::int64_t miAffordableChips = 0;     // the free ones by which the gears were enabled last
  std::int64_t miAllMyHistoryBetNum = 0;  // what the last own bets cost together
  stage::Button* miRepeatButton = nullptr;

  // Dormant from here on.
  std::int64_t miUuid = 0;
  void EnableDormantButtons(bool aiIsEnabled);
  void OnConfirmBetButton();
  void OnCancelBetButton();
  static constexpr bool miShowConfirmBtn = false;
  stage::Button* miConfirmButton = nullptr;
  stage::Button* miCancelButton = nullptr;
};

}  // namespace tableclient::cowboy
