#include "cowboypoker/game/trendmap/cowboytrendstatisticspag.h"

#include <algorithm>

#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/trendmap/marks.h"
#include "log.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

constexpr stage::Color Local_Selected{236, 162, 1}, Local_Unselected{131, 131, 131};
constexpr float Local_DotScale = 0.7f, Local_BeadScale = 0.455f, Local_BeadFont = 18;

// Puts the mark in place of the former one. Without a mark the place is hidden.
static void Hold(stage::Node& aiHolder, const stage::NodePtr& aiMark, float aiScale) {
  aiHolder.removeAllChildren();
  aiHolder.setVisible(aiMark != nullptr);
  if (!aiMark) return;
  aiMark->setScale(aiScale);
  aiHolder.addChild(aiMark);
}

cowboytrendstatisticspag::cowboytrendstatisticspag(gamedeskbase& aiDesk)
    : cowboypag(aiDesk), miTrendPag(aiDesk), miStatisticsPag(aiDesk) {
  miZOrder = 18;
}

void cowboytrendstatisticspag::Init() {
  const auto tProvider = Provide({{"OnBackCloseButton", [this] { OnCloseButton(); }},
                                  {"OnCloseButton", [this] { OnCloseButton(); }},
                                  {"OnTrendButton", [this] { ChangeSelectUI(TAB_TREND); }},
                                  {"OnStatisticsButton", [this] { ChangeSelectUI(TAB_STATISTICS); }}});
  miPagObj = LoadTurnedLayout(miGameDesk.LayoutModule("TRENDSTATISTICSNODE"),
                              "trend.trendstatisticsnode_landscape", tProvider);
  stage::Node& tPanel = miPagObj.get("bgimg");
  if (miIsLandscape) {  // the panel is as high as the screen, and on a tablet narrower than in the layout
    const stage::Size tScreen = stage::Stage::current().visibleSize();
    const float tWidth = std::min(tPanel.size().width, tScreen.width);
    miPagObj.get("headnode").setScale(tWidth / tPanel.size().width);
    tPanel.setSize({tWidth, tScreen.height});
  }
  SetCaptions(miPagObj, miThemeTables,
              {{"trendtext", "STR_TEXT_TREND_CHART"},
               {"statisticstext", "STR_MATCHSTATISTICSNODE_TITLESTR"},
               {"predictzhuang", "STR_TEXT_TREND_BANKER"},
               {"predictxian", "STR_TEXT_TREND_NOT_BANKER"},
               {"predicttext", "STR_TEXT_TREND_PREDICT"}});
  for (cowboypag* tPage : std::initializer_list<cowboypag*>{&miTrendPag, &miStatisticsPag}) {
    tPage->Init();
    miPagObj.get<stage::PageView>("pageview").addPage(tPage->GetRootNode()->shared_from_this());
  }
}

void cowboytrendstatisticspag::OnOpen(const EventData& aiData) {
  cowboypag::OnOpen(aiData);
  miEventMgr.RemoveListenFromObj(this);  // it may be open already
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, this,
                    &cowboytrendstatisticspag::OnRecvAllHandsHistory);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG, this,
                    &cowboytrendstatisticspag::OnRequestAllHandsHistory);
  // The table is drawn anew, as it was out of touch: an answer may be lost, and hands may have ended.
  miEventMgr.Listen(GAME_MSG_ENTER_GAME_ROOM_MSG, this, &cowboytrendstatisticspag::OnRequestAllHandsHistory);
  isJustOpen = true;
  miTrendPag.OnInitOpenUI();  // empties the roads
  ChangeSelectUI(TAB_TREND);
  SlideIn();
}

// A dialog asks for the road map in OnSlidIn, which the base doesn't call again if it has for the former one.
// An answer that is still to come reaches this dialog.
void cowboytrendstatisticspag::TakeOver(uibase& aiFormer) {
  auto& tFormer = static_cast<cowboytrendstatisticspag&>(aiFormer);
  cowboypag::TakeOver(aiFormer);  // calls OnOpen, which empties the roads and shows the first tab
  OnRecvAllHandsHistory(tFormer.miRoadMap);
  ChangeSelectUI(static_cast<Tab>(tFormer.miPagObj.get<stage::PageView>("pageview").currentPage()));
  KeepScrolled(aiFormer);  // the base has done so, too, but while the roads were empty
}

void cowboytrendstatisticspag::OnCloseButton() {
  CloseSelf();
  miEventMgr.RemoveListenFromObj(this);  // so that no answer fills the roads again
  miTrendPag.RemoveListChildren();       // given: the roads are empty while the dialog closes
}

void cowboytrendstatisticspag::OnClose() {
  miEventMgr.RemoveListenFromObj(this);  // the dialog may close without a tap on its button
  cowboypag::OnClose();
}

std::optional<uibase::SlideWay> cowboytrendstatisticspag::GetSlide() const {
  if (!miIsLandscape) return std::nullopt;
  return SlideWay{RIGHT_TOP_TO_LEFT, miPagObj.get("bgimg").size().width};
}

void cowboytrendstatisticspag::ChangeSelectUI(Tab aiTab) {
  const auto tMark = [this](const std::string& aiName, const uibase& aiPage, bool aiIsSelected) {
    miPagObj.get(aiName + "text").setColor(aiIsSelected ? Local_Selected : Local_Unselected);
    miPagObj.get(aiName + "line").setVisible(aiIsSelected);
    aiPage.GetRootNode()->setVisible(aiIsSelected);
  };
  tMark("trend", miTrendPag, aiTab == TAB_TREND);
  tMark("statistics", miStatisticsPag, aiTab == TAB_STATISTICS);
  miPagObj.get<stage::PageView>("pageview").setCurrentPage(aiTab);
}

void cowboytrendstatisticspag::OnRequestAllHandsHistory(const EventData&) {
  logging::Line(" file=[cowboytrendstatisticspag] fun=[OnRequestAllHandsHistory]; iHandId={}",
                miGameRoom.GetGameHandId());
  SendCSGetCowBoyRoadMap(miGameRoom);
}

void cowboytrendstatisticspag::OnRecvAllHandsHistory(const RoadMap& aiRoadMap) {
  if (!aiRoadMap.miRsp) return;  // from a former dialog that had no answer yet
  const auto& tRsp = *aiRoadMap.miRsp;
  miTrendPag.UpdateDotMapData(tRsp, std::exchange(isJustOpen, false));
  miStatisticsPag.UpdateStatisticsData(tRsp.stcowboycensus());
  RefreshPredictPage(tRsp);
  miRoadMap = aiRoadMap;
}

void cowboytrendstatisticspag::RefreshPredictPage(const cowboytrendmappag::RoadMapRsp& aiRoadMap) {
  const auto& tPredictions = aiRoadMap.vcowboypredictedresult();
  const bool tHasBoth = tPredictions.size() >= 2;
  miPagObj.get("predictnode").setVisible(tHasBoth);
  if (!tHasBoth) return;
  RefreshPredict("zhuang", tPredictions[0]);  // the cowgirl's row in the layout
  RefreshPredict("xian", tPredictions[1]);    // the cowboy's
}

// The bead is scaled down, and its label with it: the larger font makes up for that.
stage::NodePtr cowboytrendstatisticspag::CreatePredictBeadDotItem(int aiWinState) const {
  return CreateBeadDotItem(aiWinState, miThemeTables.Text("STR_TEXT_TREND_CARDTYPE"),
                           Local_BeadFont / Local_BeadScale);
}

// Shows which marks a win of this side in the next hand would add: to the big road (dalu), to the small one
// (xiaolu), and to the beads (zhupan).
void cowboytrendstatisticspag::RefreshPredict(const std::string& aiSide,
                                              const TavorinCowBoy_pb::CowBoyPredictedResult& aiPrediction) {
  const int tWinner = aiPrediction.vwin_state(), tColour = aiPrediction.color();
  const char* tLabel = tWinner == TavorinCowBoy_pb::COW_WIN       ? "STR_TEXT_TREND_BANKER"
                       : tWinner == TavorinCowBoy_pb::COW_BOY_WIN ? "STR_TEXT_TREND_NOT_BANKER"
                                                                  : nullptr;  // the former label stays
  if (tLabel) SetText(miPagObj, "predict" + aiSide, miThemeTables.Text(tLabel));
  Hold(miPagObj.get(aiSide + "_dalu"), CreateRoadDotSprite(tWinner, /*aiIsBigRoad=*/true), Local_DotScale);
  Hold(miPagObj.get(aiSide + "_xiaolu"),
       tColour > -1 ? CreateRoadDotSprite(tColour, /*aiIsBigRoad=*/false) : nullptr, Local_DotScale);
  Hold(miPagObj.get(aiSide + "_zhupan"), CreatePredictBeadDotItem(tWinner), Local_BeadScale);
}

}  // namespace tableclient::cowboy
