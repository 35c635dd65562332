// The trend dialog's first tab: the big road, the small road and the bead plate.
#pragma once

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/trendmap/roads.h"
#include "stage/controls.h"

namespace cowboy {

class cowboytrendmappag final : public cowboypag {
 public:
  using RoadMapRsp = TavorinCowBoy_pb::SCGetCowBoyRoadMapRsp;

  using cowboypag::cowboypag;
  void Init() override;
  void OnInitOpenUI();  // empty grids, unseen until the first answer
  // The first answer after an open is drawn in full; each later one adds its newest hand.
  void UpdateDotMapData(const RoadMapRsp& aiRoadMap, bool aiJustOpen);
  void RemoveListChildren();

 private:
  // A list of columns that grows to the right.
  struct Grid {
    stage::ListView* miList = nullptr;
    std::string_view miColumnLayout;
    int miShownColumns = 0;
  };
  stage::Node& Column(const Grid& aiGrid, int aiColumn);  // the parent of its marks
  void Put(const Grid& aiGrid, int aiColumn, int aiRow, const stage::NodePtr& aiMark);

  void DrawAll(const RoadMapRsp& aiRoadMap);
  void DrawNewest(const RoadMapRsp& aiRoadMap);
  void DrawBigRoadMark(const RoadMark& aiMark);
  void DrawTies(const RoadMark& aiMark);
  void DrawSmallRoadMark(const RoadMark& aiMark);
  void AddBead(const TavorinCowBoy_pb::CowBoyHandResultInfo& aiHand);

  Grid miBigGrid, miSmallGrid, miBeadGrid;
  Road miBigRoad, miSmallRoad;
  int miBeads = 0;
  int miLastHand = 0;  // the census's count in the last answer drawn
};

}  // namespace cowboy
