#include "cowboypoker/game/mainscene/tablefit.h"

namespace tableclient::cowboy {
namespace {
using enum LOCAL_NODE_ALIGNMENT;

// Places the cells, numbered as LOCAL_BetAreaConfig lists them, each beside or below one placed before:
//
//    1  2  3    who wins; the tie's, 2, hangs from the panel's top edge
//    4  5       the hole cards
//    6  7
//    8  9 10    the winning hand; in landscape to the right of the hole cards
//   11 12 13
void Stack(TableFit& aiFit, bool aiIsLandscape, stage::Size aiGap) {
  const auto tCell = [&](std::size_t aiNumber) -> stage::Rect& { return aiFit.miCells[aiNumber - 1]; };
  const auto tRow = [&](std::size_t aiFirst, std::size_t aiLast) {
    for (std::size_t i = aiFirst; i < aiLast; ++i) AlignNodePosition(tCell(i), tCell(i + 1), RIGHT);
  };
  tCell(2).origin = {-tCell(2).size.width / 2, -tCell(2).size.height};
  AlignNodePosition(tCell(2), tCell(1), LEFT);
  tRow(2, 3);
  AlignNodePosition(tCell(1), tCell(4), LEFT_BELOW, 0, aiGap.height);
  tRow(4, 5);
  AlignNodePosition(tCell(4), tCell(6), LEFT_BELOW);
  tRow(6, 7);
  aiIsLandscape ? AlignNodePosition(tCell(5), tCell(8), RIGHT, aiGap.width)
                : AlignNodePosition(tCell(6), tCell(8), LEFT_BELOW, 0, aiGap.height);
  tRow(8, 10);
  AlignNodePosition(tCell(8), tCell(11), LEFT_BELOW);
  tRow(11, 13);
}
}  // namespace

void AlignNodePosition(const stage::Rect& aiPrev, stage::Rect& aiCur, LOCAL_NODE_ALIGNMENT aiAlignment,
                       float aiPaddingX, float aiPaddingY) {
  const stage::Size tPrev = aiPrev.size, tCur = aiCur.size;
  stage::Vec2 tWay{(tPrev.width - tCur.width) / 2, (tPrev.height - tCur.height) / 2};
  switch (aiAlignment) {
    case LEFT: tWay.x = -tCur.width - aiPaddingX; break;
    case RIGHT: tWay.x = tPrev.width + aiPaddingX; break;
    case BELOW: tWay.y = -tCur.height - aiPaddingY; break;
    case ABOVE: tWay.y = tPrev.height + aiPaddingY; break;
    case LEFT_BELOW: tWay = {-aiPaddingX, -tCur.height - aiPaddingY}; break;
  }
  aiCur.origin = aiPrev.origin + tWay;
}

TableFit AdaptResolutionEx(stage::Size aiLowerPanel) {
  TableFit tFit{.miUsableWidth = aiLowerPanel.width,
                .miBottomPanelLeftX = 0.06f * aiLowerPanel.width,
                .miBottomPanelRightX = 0.94f * aiLowerPanel.width,
                .miSelfPagMiddleY = 0.09f * aiLowerPanel.height,
                .miOtherPlayerHeadTopY = aiLowerPanel.height};
  const stage::Size tArea{0.95f * aiLowerPanel.width, 0.82f * aiLowerPanel.height};  // of all cells
  constexpr float tForGaps = 40;  // given, though both gaps take some 70: the last row ends 30 too low
  for (std::size_t i = 0; i < BET_AREA_NUM; ++i)
    tFit.miCells[i].size = {tArea.width * LOCAL_BetAreaConfig[i].widthPercent, (tArea.height - tForGaps) / 5};
  Stack(tFit, /*aiIsLandscape=*/false, {0, 0.028f * tArea.height});
  return tFit;
}

TableFit AdaptResolutionExForLandscape(stage::Size aiLowerPanel, float aiUsableWidth) {
  constexpr stage::Size tGap{8, 12};  // between the two blocks, and above them
  constexpr std::size_t tTopRow = 3;
  const stage::Size tArea{0.825f * aiUsableWidth, 0.78f * aiLowerPanel.height};
  TableFit tFit{.miUsableWidth = aiUsableWidth,
                .miBottomPanelLeftX = (aiLowerPanel.width - tArea.width) / 2,
                .miBottomPanelRightX = (aiLowerPanel.width + tArea.width) / 2,
                .miSelfPagMiddleY = 0.088f * aiLowerPanel.height};
  for (std::size_t i = 0; i < BET_AREA_NUM; ++i) {
    const BetAreaConfig& tCell = LOCAL_BetAreaConfig[i];
    tFit.miCells[i].size = {(tArea.width - (i < tTopRow ? 0 : tGap.width)) * tCell.widthPercent_land,
                            (tArea.height - tGap.height) * tCell.heightPercent_land};
  }
  Stack(tFit, /*aiIsLandscape=*/true, tGap);
  return tFit;
}

}  // namespace tableclient::cowboy
