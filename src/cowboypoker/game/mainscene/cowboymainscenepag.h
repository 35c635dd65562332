// The cowboy table's main screen: layout, backdrop, music, and news of big wins. Its Round plays the hands.
#pragma once

#include <deque>
#include <memory>

#include "cowboypoker/cowboypag.h"

namespace tableclient::cowboy {

class Round;
struct Table;

class cowboymainscenepag : public cowboypag {
 public:
  explicit cowboymainscenepag(gamedeskbase& aiDesk);
  ~cowboymainscenepag() override;
  void Init() override;
  bool IsCacheUi() const override { return false; }  // once closed it is gone
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnUpdate(float aiSeconds) override;
  bool FitView() override { return false; }  // a changed view gets a new scene
  void TakeOver(uibase& aiFormer) override;  // opens the new scene, in the former's place

 private:
  void OnInitText();
  void OnTrendMapClick();
  void OnSwitchBg(const EventData&);
  void OnUpdateBg();
  void OnShowRoomClosedDialog(const EventData& aiData);
  void ShowFakeLoading(const EventData&);
  void OnShowJackpotWinner(const Marquee& aiMessage) { miMarqueeDelayQueue.push_back({aiMessage}); }
  void ShowJackpotWinnerNow(const Marquee& aiData);

  std::unique_ptr<Table> miTable;
  std::unique_ptr<Round> miRound;           // null once the scene has closed, or a new one has taken over
  std::optional<float> miFakeLoadingTimer;  // seconds that the loading page has hidden a jump to a new hand
  // Winners are announced late, so as not to give a result away.
  struct DelayedMarquee {
    Marquee miData;
    float miTimer = 0;
  };
  std::deque<DelayedMarquee> miMarqueeDelayQueue;
};

}  // namespace tableclient::cowboy
