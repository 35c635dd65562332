// The row of paid items at the foot of another player's card, each with its picture and price.
#pragma once

#include "comm/theme/themetables.h"
#include "configdata/gameitemdata.h"
#include "stage/layout.h"

namespace tableclient {
namespace stage {
class ScrollView;
}

class FaceStrip {
 public:
  explicit FaceStrip(const ThemeTables& aiThemeTables) : miThemeTables(aiThemeTables) {}
  // Fills the view with a cell of that layout for each item.
  void CreateFaceItemUI(stage::ScrollView& aiView, std::string_view aiCellModule,
                        const std::function<void(const GameItem&)>& aiOnTap);
  void UpdateFaceBtnState(bool aiIsEnabled);  // and gives the cells their first pictures

 private:
  const ThemeTables& miThemeTables;
  std::vector<stage::Layout> miFaceItemPag;  // in the order of the items
};

}  // namespace tableclient
