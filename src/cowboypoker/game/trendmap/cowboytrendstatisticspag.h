// The dialog of past results: a tab of roads, which are rows of marks for who has won, and one of statistics.
// It also shows the marks that a win of either side would add next. All comes from the server's road map of
// past hands, which the dialog asks for as it opens, after every hand, and when a whole room has come.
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
  bool FitView() override { return false; }  // a new dialog is built, and takes over
  void TakeOver(uibase& aiFormer) override;

 private:
  enum Tab : int { TAB_TREND, TAB_STATISTICS };

  std::optional<SlideWay> GetSlide() const override;
  void OnSlidIn() override { OnRequestAllHandsHistory({}); }  // upright at the opening: nothing slides
  void OnCloseButton();
  void ChangeSelectUI(Tab aiTab);
  void OnRequestAllHandsHistory(const EventData&);
  void OnRecvAllHandsHistory(const RoadMap& aiRoadMap);
  void RefreshPredictPage(const cowboytrendmappag::RoadMapRsp& aiRoadMap);
  stage::NodePtr CreatePredictBeadDotItem(int aiWinState) const;
  void RefreshPredict(const std::string& aiSide, const TavorinCowBoy_pb::CowBoyPredictedResult& aiPrediction);

  const bool miIsLandscape = GetCowBoyIsLandscape();  // then the dialog slides in from the right
  cowboytrendmappag miTrendPag;
  cowboystatisticspag miStatisticsPag;
  bool isJustOpen = true;  // the next answer is the first since the opening, and draws all hands
  RoadMap miRoadMap;       // the last answer, for the dialog that takes over
};

}  // namespace tableclient::cowboy
