/*
 * Builds the rows of a list and puts them on show, for both tabs of the banker dialog. A tab calls
 * MakeRow for each entry, fills in the texts of the row it gets back, and hands all rows at once
 * to ShowRows, which also writes the count and makes the tab visible.
 */
#include "cowboypoker/game/rushbanker/bankertab.h"

#include "comm/records/listparts.h"

namespace tableclient::cowboy {

constexpr stage::Color BANKER_YELLOW_ITEM_COLOR{233, 188, 90};
constexpr stage::Color BANKER_DEFAULT_ITEM_COLOR{236, 239, 244};

stage::Layout bankertab::MakeRow(const std::string& aiModule, bool aiIsOwn,
                                 std::initializer_list<const char*> aiTexts) const {
  const stage::Layout tRow = stage::loadLayout(aiModule);
  stage::Node& tFrame = tRow.get("backimage");
  // The layout places the columns by shares of this width, so that none falls off a narrow list.
  tFrame.setSize({miPagObj.get("listview").size().width, tFrame.size().height});
  tRow.get("arrow_img").setVisible(aiIsOwn);
  for (const char* tText : aiTexts)
    tRow.get(tText).setColor(aiIsOwn ? BANKER_YELLOW_ITEM_COLOR : BANKER_DEFAULT_ITEM_COLOR);
  return tRow;
}

void bankertab::ShowRows(const std::vector<stage::Layout>& aiRows, std::string_view aiCountText,
                         std::string_view aiCountKey) const {
  std::vector<stage::NodePtr> tItems;
  for (const stage::Layout& tRow : aiRows) tItems.push_back(AsListItem(tRow, "backimage"));
  miPagObj.get<stage::ListView>("listview").setItems(std::move(tItems));
  // The count is that of the rows, so an empty list shows the tab too, with a 0.
  SetText(miPagObj, aiCountText, miThemeTables.Text(aiCountKey) + std::to_string(aiRows.size()));
  GetRootNode()->setVisible(true);
}

}  // namespace tableclient::cowboy
