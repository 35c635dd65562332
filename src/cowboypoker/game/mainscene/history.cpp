#include "cowboypoker/game/mainscene/history.h"

#include <utility>

#include "cowboypoker/game/net/cowboyrequests.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;

std::string DotKey(int aiWinState) {
  switch (aiWinState) {
    case COW_BOY_WIN: return "COWBOY_TRENDMAP_DOT_BOY_WIN";
    case COW_WIN: return "COWBOY_TRENDMAP_DOT_GIRL_WIN";
    case DEUCE: return "COWBOY_TRENDMAP_DOT_DEUCE";
    default: return "COWBOY_TRENDMAP_DOT_GRAY";
  }
}
}  // namespace

History::History(const Table& aiTable, BetCells& aiCells) : miTable(aiTable) {
  using enum LOCAL_BETAREA_HISTORY_SHOW_TYPE;
  for (const BetCell& tCell : aiCells) {
    const auto tType = tCell.Config().historyshowtype;
    if (tType == SHOW_DOT || tType == SHOW_TEXT) miCells.emplace_back(tCell);
  }
  if (const auto& tHands = aiTable.miGameRoom.GetNHandResult()) OnRecvNHandsHistory(*tHands);
}

void History::TakeOver(const History& aiFormer) {
  const bool tIsNewer = aiFormer.miHandId && (!miHandId || *aiFormer.miHandId > *miHandId);
  if (!tIsNewer) return;
  miHandId = aiFormer.miHandId;
  miIsToAsk = aiFormer.miIsToAsk;  // a scene that opens at a result wants to ask, as it had no hands yet
  for (std::size_t tAt = 0; tAt < miCells.size(); ++tAt) miCells[tAt].TakeOver(aiFormer.miCells[tAt]);
  UpdateZhuomianLudanUI(/*aiNeedDotAnim=*/false);  // draws the cells
}

void History::UpdatePailuNode() {
  const auto& tHands = miTable.Room().vlasttencowboyhandresultinfo();
  for (int i = 0; i < 10; ++i) {
    const std::string tKey = DotKey(i < tHands.size() ? tHands[tHands.size() - 1 - i].ewinstate() : 0);
    miTable.miPagObj.get<stage::Image>(fmt::format("dot{}", i))
        .setFile(miTable.Text(miTable.miIsLandscape ? tKey + "_LANDSCAPE" : tKey));
  }
}

bool History::IsRoomsHandNext() const { return miHandId && Exact{*miHandId} + 1 == miTable.Room().ihandid(); }

void History::OnNewHand() {
  UpdatePailuNode();  // the ten dots
  miIsToAsk = miHandId && !IsRoomsHandNext();
}

void History::UpdateNHandResultEveryRound() {
  const std::int64_t tHandId = miTable.Room().ihandid();
  if (miHandId && *miHandId >= tHandId) return;  // an answer has brought it, or this is a redraw
  miIsToAsk = !IsRoomsHandNext();
  if (miIsToAsk) return;  // the answer will bring this result, too
  miHandId = tHandId;
  for (CellHistory& tCell : miCells) tCell.AddResult(miTable.miGameRoom);
  UpdateZhuomianLudanUI(/*aiNeedDotAnim=*/true);
}

void History::Update() {
  if (std::exchange(miIsToAsk, false)) SendCSGetCowboyLastNHandResult(miTable.miGameRoom);
}

void History::OnRecvNHandsHistory(const HandHistory& aiHands) {
  const auto& tHands = aiHands.miCowBoyHandResultInfo;  // the oldest first
  const std::int64_t tLast = tHands.empty() ? 0 : tHands.back().lhandid();
  // A result may have been faster than this answer. Or the server has begun anew, with hand 1.
  const bool tIsOlder = miHandId && *miHandId > tLast;
  const bool tHasBegunAnew = miHandId && *miHandId > miTable.Room().ihandid();
  if (tIsOlder && !tHasBegunAnew) return;
  miHandId = tLast;
  for (CellHistory& tCell : miCells) tCell.TakeHands(aiHands);
  UpdateZhuomianLudanUI(/*aiNeedDotAnim=*/false);  // draws the cells
}

void History::UpdateZhuomianLudanUI(bool aiNeedDotAnim) {
  for (CellHistory& tCell : miCells) tCell.Draw(miTable, aiNeedDotAnim);
}

}  // namespace tableclient::cowboy
