// Where the cells and the own seat stand on this device. The panels follow by their layout's percentages.
#pragma once

#include <array>

#include "cowboypoker/game/mainscene/betareaconfig.h"
#include "stage/types.h"

namespace tableclient::cowboy {

struct TableFit {
  std::array<stage::Rect, BET_AREA_NUM> miCells{};  // from the middle of the panel's top edge, upwards
  float miUsableWidth = 0;                          // in landscape clear of a notch
  // From the lower panel's lower left corner: the own seat's band.
  float miBottomPanelLeftX = 0;
  float miBottomPanelRightX = 0;
  float miSelfPagMiddleY = 0;
  float miOtherPlayerHeadTopY = 0;  // upright: the cells' upper edge, beyond which no bettor's head comes
};

enum class LOCAL_NODE_ALIGNMENT { LEFT, RIGHT, BELOW, ABOVE, LEFT_BELOW };  // BELOW and ABOVE: dormant
// Puts a cell beside another, middle to middle; LEFT_BELOW: left edge to left edge.
void AlignNodePosition(const stage::Rect& aiPrev, stage::Rect& aiCur, LOCAL_NODE_ALIGNMENT aiAlignment,
                       float aiPaddingX = 0, float aiPaddingY = 0);

TableFit AdaptResolutionEx(stage::Size aiLowerPanel);
TableFit AdaptResolutionExForLandscape(stage::Size aiLowerPanel, float aiUsableWidth);

}  // namespace tableclient::cowboy
