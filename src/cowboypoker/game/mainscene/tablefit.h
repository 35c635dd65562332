// Where the bet cells and the own seat stand at the cowboy table. The scene computes that once, as it is
// built, from the size of its lower panel: the screen without the strip of the cards. y grows upwards.
#pragma once

#include "cowboypoker/game/mainscene/betareaconfig.h"
#include "stage/types.h"

namespace tableclient::cowboy {

struct TableFit {
  std::array<stage::Rect, BET_AREA_NUM> miCells{};  // (0, 0) is the middle of the lower panel's top edge
  float miUsableWidth = 0;                          // of the screen; in landscape without the notch's strip
  // The band of the own seat, below the cells. (0, 0) is the panel's lower left corner.
  float miBottomPanelLeftX = 0;
  float miBottomPanelRightX = 0;
  float miSelfPagMiddleY = 0;
  float miOtherPlayerHeadTopY = 0;  // upright: no head of another player who bets stands higher
};

enum class LOCAL_NODE_ALIGNMENT { LEFT, RIGHT, BELOW, ABOVE, LEFT_BELOW };  // BELOW and ABOVE: dormant
// Puts aiCur on that side of aiPrev, middle to middle; with LEFT_BELOW under it, left edge to left edge.
void AlignNodePosition(const stage::Rect& aiPrev, stage::Rect& aiCur, LOCAL_NODE_ALIGNMENT aiAlignment,
                       float aiPaddingX = 0, float aiPaddingY = 0);

TableFit AdaptResolutionEx(stage::Size aiLowerPanel);  // upright
TableFit AdaptResolutionExForLandscape(stage::Size aiLowerPanel, float aiUsableWidth);

}  // namespace tableclient::cowboy
