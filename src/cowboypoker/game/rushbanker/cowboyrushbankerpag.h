// Lists who holds the cowboy table's bank and who queues for it, on two tabs, or in landscape side by side in
// a panel from the right. Asks the server for both lists every ten seconds. Dormant: its button is hidden.
#pragma once

#include "cowboypoker/game/rushbanker/cowboybankerlistpag.h"
#include "cowboypoker/game/rushbanker/cowboywaitingpag.h"

namespace tableclient::cowboy {

class cowboyrushbankerpag final : public cowboypag {
 public:
  explicit cowboyrushbankerpag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // aiData may name the club that was chosen before
  void OnUpdate(float aiSeconds) override;
  void OnClose() override;
  void OnExit() override;  // when it is forgotten: closed, it is kept for a second
  bool FitView() override;
  void TakeOver(uibase& aiFormer) override;  // from the dialog for the former view; asks for the lists again

 private:
  std::optional<SlideWay> GetSlide() const override;
  void AddBankerListPagByType(bankertab& aiTab, std::string_view aiContainer) const;
  void AdaptResolutionEx() const;  // in landscape: a tap anywhere beside the panel closes the dialog
  void OnInitText() const;
  void UpdataTapStatus(bool aiIsWaiting) const;  // upright: shows the queue's tab, or else the bankers'
  void OnRequestAllBankerInfors(const EventData& = {});
  void GetBankInfosByRoomId(const Bankers& aiData);  // given name: takes the answer, which has both lists
  void UpdateLeagueCoins(const EventData&) { miWaiting.OnLeagueClubs(); }

  const bool miIsLandscape = GetCowBoyIsLandscape();
  // The two tabs. They are no screens of the desk, so the dialog itself calls their Init and OnExit.
  cowboywaitingpag miWaiting;
  cowboybankerlistpag miBankers;
  // When OnUpdate last asked for the lists, in seconds. Given: 0 at first, so it asks right after OnOpen has.
  std::int64_t miComeInTime = 0;
};

}  // namespace tableclient::cowboy
