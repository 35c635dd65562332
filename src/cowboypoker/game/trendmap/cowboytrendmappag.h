// The trend dialog's first tab: the past hands as marks in three grids. The big road has a mark for each win,
// with the number of ties that followed it, the small road a red or blue one for each, as the server says,
// and the bead plate one for each hand, with the winning type of cards.
#pragma once

#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/trendmap/roads.h"
#include "stage/controls.h"

namespace tableclient::cowboy {

// Dormant, for a bar chart: how often each of five cells should win, in percent, and a full bar's height.
inline constexpr double LOCAL_CARDTYPE_EXPECT_PERCENT[] = {43, 31, 21, 4.6, 0.4};
inline constexpr float LOCAL_CARDTYPE_BAR_HEIGHT = 328;

class cowboytrendmappag final : public cowboypag {
 public:
  using RoadMapRsp = TavorinCowBoy_pb::SCGetCowBoyRoadMapRsp;

  using cowboypag::cowboypag;
  void Init() override;
  void OnInitOpenUI();  // empty grids, unseen until the first answer
  // The first answer after an open, or after lost ones, is drawn in full. Others add their newest hand.
  void UpdateDotMapData(const RoadMapRsp& aiRoadMap, bool aiJustOpen);
  void RemoveListChildren();
  void SetListOpactity(std::uint8_t aiOpacity);

 private:
  void OnInitText();

  // A list of columns that grows to the right.
  struct Grid {
    stage::ListView* miList = nullptr;
    std::string_view miColumnLayout;
    int miShownColumns = 0;  // so many fit on the screen; the list may have more
    int miRows = ROAD_ROWS;
  };
  stage::Node& Column(const Grid& aiGrid, int aiColumn);  // the parent of its marks; made if need be
  void Put(const Grid& aiGrid, int aiColumn, int aiRow, const stage::NodePtr& aiMark);

  void DrawAll(const RoadMapRsp& aiRoadMap);
  // Init draws a grid in full, Refresh adds the newest hand.
  void InitBigRoadListPage(const RoadMapRsp& aiRoadMap);
  void InitSmallRoadListPage(const RoadMapRsp& aiRoadMap);
  void InitBeadListPage(const RoadMapRsp& aiRoadMap);
  void RefreshBigRoadListPage(const RoadMapRsp& aiRoadMap);
  void RefreshSmallRoadListPage(const RoadMapRsp& aiRoadMap);
  void RefreshBeadListPage(const RoadMapRsp& aiRoadMap);

  void DrawBigRoadMark(const RoadMark& aiMark);
  void DrawTies(const RoadMark& aiMark);
  void DrawSmallRoadMark(const RoadMark& aiMark);
  void AddBead(const TavorinCowBoy_pb::CowBoyHandResultInfo& aiHand);

  Grid miBigRoadPotList, miSmallRoadPotList, miStoreBeadPotList;
  Road miBigRoad, miSmallRoad;
  int miBeads = 0;
  int miLastHand = 0;  // how many hands the last answer counted
};

}  // namespace tableclient::cowboy
