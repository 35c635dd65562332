// The cells stand in rows, each from left to right.
#include "cowboypoker/game/mainscene/tablefit.h"

namespace cowboy {
namespace {

// The cells from a first to a last one, counted from 1, hang side by side from an upper left corner. Gives
// their lower edge.
template <class SizeOf>
float Row(TableFit& aiFit, std::size_t aiFirst, std::size_t aiLast, stage::Vec2 aiCorner, SizeOf aiSizeOf) {
  for (std::size_t i = aiFirst - 1; i < aiLast; ++i) {
    const stage::Size tSize = aiSizeOf(LOCAL_BetAreaConfig[i]);
    aiFit.miCells[i] = {{aiCorner.x, aiCorner.y - tSize.height}, tSize};
    aiCorner.x += tSize.width;
  }
  return aiFit.miCells[aiFirst - 1].origin.y;
}

}  // namespace

TableFit AdaptResolutionEx(stage::Size aiLowerPanel) {
  TableFit tFit{.miUsableWidth = aiLowerPanel.width,
                .miBottomPanelLeftX = 0.06f * aiLowerPanel.width,
                .miBottomPanelRightX = 0.94f * aiLowerPanel.width,
                .miSelfPagMiddleY = 0.09f * aiLowerPanel.height};
  const stage::Size tArea{0.95f * aiLowerPanel.width, 0.82f * aiLowerPanel.height};
  const auto tSize = [&](const BetAreaConfig& aiCell) {
    return stage::Size{tArea.width * aiCell.widthPercent, (tArea.height - 40) / 5};
  };
  const float tLeft = -tArea.width / 2;
  const float tGap = 0.028f * tArea.height;
  float tTop = Row(tFit, 1, 3, {tLeft, 0}, tSize) - tGap;
  tTop = Row(tFit, 4, 5, {tLeft, tTop}, tSize);
  tTop = Row(tFit, 6, 7, {tLeft, tTop}, tSize) - tGap;
  tTop = Row(tFit, 8, 10, {tLeft, tTop}, tSize);
  Row(tFit, 11, 13, {tLeft, tTop}, tSize);
  return tFit;
}

TableFit AdaptResolutionExForLandscape(stage::Size aiLowerPanel, float aiUsableWidth) {
  constexpr stage::Size tGap{8, 12};  // between the two blocks, and above them
  const stage::Size tArea{0.825f * aiUsableWidth, 0.78f * aiLowerPanel.height};
  TableFit tFit{.miUsableWidth = aiUsableWidth,
                .miBottomPanelLeftX = (aiLowerPanel.width - tArea.width) / 2,
                .miBottomPanelRightX = (aiLowerPanel.width + tArea.width) / 2,
                .miSelfPagMiddleY = 0.088f * aiLowerPanel.height};
  const auto tSizeIn = [&](float aiWidth) {
    return [=](const BetAreaConfig& aiCell) {
      return stage::Size{aiWidth * aiCell.widthPercent_land,
                         (tArea.height - tGap.height) * aiCell.heightPercent_land};
    };
  };
  const float tLeft = -tArea.width / 2;
  const float tTop = Row(tFit, 1, 3, {tLeft, 0}, tSizeIn(tArea.width)) - tGap.height;
  const auto tSize = tSizeIn(tArea.width - tGap.width);
  const float tMiddle = Row(tFit, 4, 5, {tLeft, tTop}, tSize);
  Row(tFit, 6, 7, {tLeft, tMiddle}, tSize);
  Row(tFit, 8, 10, {tGap.width / 2, tTop}, tSize);
  Row(tFit, 11, 13, {tGap.width / 2, tMiddle}, tSize);
  return tFit;
}

}  // namespace cowboy
