// The dialog of the trend roads and the statistics. It asks for the road map when it opens, after every
// hand and when the table is drawn anew, and shows beside its tabs which marks the next hand would add.
#pragma once

#include "cowboypoker/game/trendmap/cowboystatisticspag.h"
#include "cowboypoker/game/trendmap/cowboytrendmappag.h"

namespace tableclient::cowboy {

class cowboytrendstatisticspag final : public cowboypag {
 public:
  explicit cowboytrendstatisticspag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  bool FitView() override { return false; }
  void TakeOver(uibase& aiFormer) override;

 private:
  enum Tab : int { TAB_TREND, TAB_STATISTICS };

  std::optional<SlideWay> GetSlide() const override;
  void OnSlidIn() override { OnRequestAllHandsHistory({}); }  // upright nothing slides: then at once
  void OnInitOpenUI();
  void OnCloseButton();
  void ChangeSelectUI(Tab aiTab);
  void OnRequestAllHandsHistory(const EventData&);
  void OnRecvAllHandsHistory(const RoadMap& aiRoadMap);
  void RefreshPredictPage(const cowboytrendmappag::RoadMapRsp& aiRoadMap);
  stage::NodePtr CreatePredictBeadDotItem(int aiWinState) const;
  void RefreshPredict(const std::string& aiRow, const TavorinCowBoy_pb::CowBoyPredictedResult& aiPrediction);

  const bool miIsLandscape = GetCowBoyIsLandscape();  // a drawer, then, that slides in from the right
  cowboytrendmappag miTrendPag;
  cowboystatisticspag miStatisticsPag;
  bool isJustOpen = true;  // until the first answer is shown
  RoadMap miRoadMap;       // the last answer
};

}  // namespace tableclient::cowboy
