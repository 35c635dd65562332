// The server cuts the hands into runs; roads.h gives them their cells, and this page their pictures.
#include "cowboypoker/game/trendmap/cowboytrendmappag.h"

#include "cowboypoker/game/trendmap/marks.h"
#include "log.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;

// Draws the server's road map into three grids, either in full or by adding the newest hand.
// UpdateDotMapData chooses between the two by comparing the hand count with that of the last
// answer. The roads keep their marks in Road objects, which say where each mark goes, while the
// beads need only a running count. Put and Column then place the pictures and make columns as
// needed. Init has to come first, as it ties the grids to their lists, and OnInitOpenUI has to
// empty these before a full drawing.
constexpr int Local_MostMarks = 1000;  // of a road; ten times what the dialog asks for
constexpr float Local_BeadFont = 24, Local_TieFont = 36;
constexpr stage::Color Local_TieColor{34, 204, 50};

// Gives the centre, with y counted upwards: a mark of 52 by 52 in the lowest row lies at 27, 31,
// and each row above adds 54.
stage::Vec2 CellCentre(stage::Size aiMark, int aiRowsBelow) {  // 2 apart, 1 from the left, 5 from below
  return {aiMark.width / 2 + 1,
          aiMark.height / 2 + 5 + (aiMark.height + 2) * static_cast<float>(aiRowsBelow)};
}

// The two overloads let RunsOf and NewestOf serve both kinds of road.
const auto& ValuesOf(const CowBoyRoldMapBigRold& aiColumn) { return aiColumn.vwin_state(); }
const auto& ValuesOf(const CowBoyRoldMapSmallRold& aiColumn) { return aiColumn.colour(); }

// Copies runs until the limit is used up, so that a huge answer can't make a huge grid. A run that
// doesn't fit is left out whole, with all after it: after 990 values, a run of 20 ends the loop.
Road::Runs RunsOf(const auto& aiColumns) {
  Road::Runs tRuns;
  int tLeft = Local_MostMarks;
  for (const auto& tColumn : aiColumns) {
    const auto& tValues = ValuesOf(tColumn);
    tLeft -= std::max(tValues.size(), 1);  // an empty run counts, too
    if (tLeft < 0) break;
    tRuns.emplace_back(tValues.begin(), tValues.end());
  }
  return tRuns;
}

// The last value of the last run, or none if there is no run or the last one is empty.
std::optional<int> NewestOf(const auto& aiColumns) {
  if (aiColumns.empty() || ValuesOf(*aiColumns.rbegin()).empty()) return std::nullopt;
  return *ValuesOf(*aiColumns.rbegin()).rbegin();
}
}  // namespace

void cowboytrendmappag::Init() {
  miPagObj = LoadTurnedLayout(miGameDesk.LayoutModule("TRENDMAPNODE"), "trend.trendmapnode_landscape");
  OnInitText();
  miBigRoadPotList = {&miPagObj.get<stage::ListView>("roadlistview"), "ROADCHILDNODE", ROAD_COLUMNS};
  miSmallRoadPotList = {&miPagObj.get<stage::ListView>("pathlistview"), "ROADCHILDNODE", ROAD_COLUMNS};
  // The roads keep the default ROAD_ROWS; the bead plate sets its own number of rows.
  miStoreBeadPotList = {&miPagObj.get<stage::ListView>("beadlistview"), "BEADCHILDNODE", BEAD_COLUMNS,
                        BEAD_ROWS};
}

void cowboytrendmappag::OnInitText() {
  SetCaptions(
      miPagObj, miThemeTables,
      {{"roadtext", "BIG_ROAD_TEXT"}, {"pathtext", "SMALL_ROAD_TEXT"}, {"beadtext", "BEAD_PLATE_TEXT"}});
}

void cowboytrendmappag::SetListOpactity(std::uint8_t aiOpacity) {
  for (const Grid& tGrid : {miBigRoadPotList, miSmallRoadPotList, miStoreBeadPotList})
    tGrid.miList->setOpacity(aiOpacity);
}

void cowboytrendmappag::RemoveListChildren() {
  for (const Grid& tGrid : {miBigRoadPotList, miSmallRoadPotList, miStoreBeadPotList})
    tGrid.miList->removeAllItems();
}

void cowboytrendmappag::OnInitOpenUI() {
  RemoveListChildren();
  for (const Grid& tGrid : {miBigRoadPotList, miSmallRoadPotList, miStoreBeadPotList})
    Column(tGrid, tGrid.miShownColumns - 1);  // makes all up to this one
  // The grids stay unseen until DrawAll has filled them and sets the opacity to 255.
  SetListOpactity(0);
}

// Makes the missing columns up to aiColumn: with 5 there, asking for column 7 adds three, as
// columns count from 0.
stage::Node& cowboytrendmappag::Column(const Grid& aiGrid, int aiColumn) {
  while (std::ssize(aiGrid.miList->items()) <= aiColumn)
    aiGrid.miList->addItem(LoadLayout(aiGrid.miColumnLayout).root);
  return *aiGrid.miList->items()[aiColumn]->find("itembg");
}

void cowboytrendmappag::Put(const Grid& aiGrid, int aiColumn, int aiRow, const stage::NodePtr& aiMark) {
  // Without a picture the cell stays empty, and no column is made for it.
  if (!aiMark) return;
  // Rows count from the top but CellCentre from the bottom: in a grid of 6 rows, row 0 has 5 below
  // it.
  aiMark->setPosition(CellCentre(aiMark->size(), aiGrid.miRows - 1 - aiRow));
  Column(aiGrid, aiColumn).addChild(aiMark);
}

void cowboytrendmappag::UpdateDotMapData(const RoadMapRsp& aiRoadMap, bool aiJustOpen) {
  // The count is stored in every case, also after an open, so that the next answer is compared
  // with this one.
  const int tFormerCount = std::exchange(miLastHand, aiRoadMap.stcowboycensus().ihandcount());
  const std::int64_t tNewHands = std::int64_t{miLastHand} - tFormerCount;
  // Comes before the comparison: the grids are empty after an open, even if the count is still the
  // same.
  if (aiJustOpen) {
    DrawAll(aiRoadMap);
  } else if (tNewHands == 0) {  // the same answer again; given: each grid logs it
    for (const char* tRefresh : {"RefreshBigRoadListPage", "RefreshSmallRoadListPage", "RefreshBeadListPage"})
      logging::Line(" file=[cowboytrendmappag] fun=[{}]; duplicate package, hand count {} after {}", tRefresh,
                    miLastHand, tFormerCount);
  } else if (tNewHands == 1) {  // given: no list scrolls to a column that is new
    RefreshBigRoadListPage(aiRoadMap);
    RefreshSmallRoadListPage(aiRoadMap);
    // After 40 hands, a count of 41 leads here and 40 to the log; 43 has everything drawn anew, as
    // does a lower count such as 12.
    RefreshBeadListPage(aiRoadMap);
  } else {  // answers were lost
    OnInitOpenUI();
    DrawAll(aiRoadMap);
  }
}

void cowboytrendmappag::DrawAll(const RoadMapRsp& aiRoadMap) {
  InitBigRoadListPage(aiRoadMap);
  InitSmallRoadListPage(aiRoadMap);
  InitBeadListPage(aiRoadMap);
  if (aiRoadMap.vcowboyroldmapbigroldlist_size() > miBigRoadPotList.miShownColumns) {
    miBigRoadPotList.miList->scrollTo(100, 0);  // percent; given: the big road decides for both
    miSmallRoadPotList.miList->scrollTo(100, 0);
  }
  SetListOpactity(255);
}

void cowboytrendmappag::InitBigRoadListPage(const RoadMapRsp& aiRoadMap) {
  // DEUCE names the value that gets no mark of its own but counts as a tie on the mark before it.
  miBigRoad = Road(RunsOf(aiRoadMap.vcowboyroldmapbigroldlist()), DEUCE);
  for (const RoadMark& tMark : miBigRoad.GetMarks()) DrawBigRoadMark(tMark);
}

void cowboytrendmappag::InitSmallRoadListPage(const RoadMapRsp& aiRoadMap) {
  miSmallRoad = Road(RunsOf(aiRoadMap.vcowboyroldmapsmallroldlist()));
  for (const RoadMark& tMark : miSmallRoad.GetMarks()) DrawSmallRoadMark(tMark);
}

void cowboytrendmappag::InitBeadListPage(const RoadMapRsp& aiRoadMap) {
  // The cells are filled from the first again, so the count has to restart with them.
  miBeads = 0;
  const auto& tHands = aiRoadMap.vcowboyhandresultinfo();
  for (int tAt = FirstBead(tHands.size()); tAt < tHands.size(); ++tAt) AddBead(tHands[tAt]);
}

void cowboytrendmappag::RefreshBigRoadListPage(const RoadMapRsp& aiRoadMap) {
  const auto tWinner = NewestOf(aiRoadMap.vcowboyroldmapbigroldlist());
  if (!tWinner) return;
  miBigRoad.Add(*tWinner);
  if (miBigRoad.GetMarks().empty()) return;  // a tie before any win
  // A tie changes only the number on the last mark, so its picture isn't added a second time.
  const RoadMark& tLast = miBigRoad.GetMarks().back();
  *tWinner == DEUCE ? DrawTies(tLast) : DrawBigRoadMark(tLast);
}

void cowboytrendmappag::RefreshSmallRoadListPage(const RoadMapRsp& aiRoadMap) {
  const auto tColour = NewestOf(aiRoadMap.vcowboyroldmapsmallroldlist());
  // A missing winner is treated like a tie: no colour is added.
  const int tWinner = NewestOf(aiRoadMap.vcowboyroldmapbigroldlist()).value_or(DEUCE);
  if (!tColour || tWinner == DEUCE) return;  // a tie adds no colour: the last is an earlier hand's
  miSmallRoad.Add(*tColour);
  DrawSmallRoadMark(miSmallRoad.GetMarks().back());
}

void cowboytrendmappag::RefreshBeadListPage(const RoadMapRsp& aiRoadMap) {
  const auto& tHands = aiRoadMap.vcowboyhandresultinfo();
  if (!tHands.empty()) AddBead(*tHands.rbegin());
}

void cowboytrendmappag::DrawBigRoadMark(const RoadMark& aiMark) {
  Put(miBigRoadPotList, aiMark.miColumn, aiMark.miRow, CreateRoadDotSprite(aiMark.miValue, true));
  if (aiMark.miTies > 0) DrawTies(aiMark);
}

void cowboytrendmappag::DrawTies(const RoadMark& aiMark) {
  stage::Node& tColumn = Column(miBigRoadPotList, aiMark.miColumn);
  // The name holds the row, so that the next tie finds this label in its column and replaces it.
  // Otherwise the new number would lie on the old one.
  const std::string tName = "label_" + std::to_string(aiMark.miRow);
  if (stage::Node* tOld = tColumn.find(tName)) tOld->removeFromParent();
  const auto tLabel = stage::Text::create(std::to_string(aiMark.miTies), Local_TieFont);
  tLabel->setName(tName);
  tLabel->setColor(Local_TieColor);
  tLabel->setPosition(CellCentre({52, 52}, ROAD_ROWS - 1 - aiMark.miRow));  // the size of a mark's picture
  tColumn.addChild(tLabel);
}

void cowboytrendmappag::DrawSmallRoadMark(const RoadMark& aiMark) {
  Put(miSmallRoadPotList, aiMark.miColumn, aiMark.miRow, CreateRoadDotSprite(aiMark.miValue, false));
}

// The theme's list of short names begins with the royal flush, the type with the highest number.
void cowboytrendmappag::AddBead(const CowBoyHandResultInfo& aiHand) {
  // The highest type gets place 1: if CARD_TYPE_MAX were 10, type 10 would give 1 and type 8 would
  // give 3. The 64 bits keep an odd type from overflowing.
  const std::int64_t tPlace = std::int64_t{CARD_TYPE_MAX} + 1 - aiHand.ewincardtype();
  const std::string& tLabel = miThemeTables.Text("STR_PROMPT_RULES_SHORTHAND_TEXT_LIST", tPlace);
  // Fills a column from top to bottom, then the next: with 6 rows, the bead after the first 7 goes
  // to column 1, row 1.
  Put(miStoreBeadPotList, miBeads / BEAD_ROWS, miBeads % BEAD_ROWS,
      CreateBeadDotItem(aiHand.ewinstate(), tLabel, Local_BeadFont));
  // Counts even a hand without a picture, so that later hands keep their cells.
  ++miBeads;
}

}  // namespace tableclient::cowboy
