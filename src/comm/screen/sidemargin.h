// A slide starts at the design's edge, and an upright tablet is wider than its design.
#pragma once

#include <algorithm>

#include "gameglobal.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

// From either side of the design to the screen's edge.
inline float GetSideMargin() {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  if (tGlobal.GetViewRotate() != VIEW_ROTATE_PORTRAIT) return 0;
  return std::max(0.0f, stage::Stage::current().visibleSize().width - tGlobal.GetPhoneDesignSize().width) / 2;
}

}  // namespace tableclient
