// Where the cowboy table's bet cells and the own seat stand in the lower panel, which the layout places.
#pragma once

#include <array>

#include "cowboypoker/game/mainscene/betareaconfig.h"
#include "stage/types.h"

namespace tableclient::cowboy {

struct TableFit {
  std::array<stage::Rect, BET_AREA_NUM> miCells{};  // (0, 0) is the middle of the panel's top edge
  float miUsableWidth = 0;                          // of the screen; in landscape without the notch's strip
  // The band of the own seat. (0, 0) is the panel's lower left corner.
  float miBottomPanelLeftX = 0;
  float miBottomPanelRightX = 0;
  float miSelfPagMiddleY = 0;
  float miOtherPlayerHeadTopY = 0;  // upright: no head of another player who bets stands higher
};

enum class LOCAL_NODE_ALIGNMENT { LEFT, RIGHT, BELOW, ABOVE, LEFT_BELOW };  // BELOW and ABOVE: dormant
// Puts a cell beside another, middle to middle; LEFT_BELOW: left edge to left edge.
void AlignNodePosition(const stage::Rect& aiPrev, stage::Rect& aiCur, LOCAL_NODE_ALIGNMENT aiAlignment,
                       float aiPaddingX = 0, float aiPaddingY = 0);

TableFit AdaptResolutionEx(stage::Size aiLowerPanel);
TableFit AdaptResolutionExForLandscape(stage::Size aiLowerPanel, float aiUsableWidth);

}  // namespace tableclient::cowboy
