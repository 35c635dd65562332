// The row of paid items at the foot of another player's card, each with its picture and price.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "comm/theme/themetables.h"
#include "configdata/gameitemdata.h"
#include "stage/layout.h"

namespace stage {
class ScrollView;
}

class FaceStrip {
 public:
  // Fills the view with a cell of that layout for each item.
  FaceStrip(stage::ScrollView& aiView, std::string_view aiCellModule, const ThemeTables& aiThemeTables,
            const std::function<void(const GameItem&)>& aiOnTap);
  void SetEnabled(bool aiIsEnabled);

 private:
  const ThemeTables& miThemeTables;
  std::vector<stage::Layout> miFaceItemPag;  // in the order of the items
};
