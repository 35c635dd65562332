// How the panel of a buy-in dialog is laid out. Its blocks, as the amount and the balance, hang in blocknode,
// which sits in the panel's upper left corner; y counts up, so what lies below has a negative y. The blocks
// stand one below the other, in the order of their z in the layouts. Only league rooms have the list of
// clubs, miClubs. On a low screen its block, unionnode, stands beside the others.
#include <algorithm>

#include "comm/buyin/buybasepag.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr float Local_Edge = 50;
constexpr float Local_Gap = 30;  // below each block
constexpr float Local_TitleHeight = 140;
constexpr float Local_ButtonsHeight = 110;
constexpr float Local_BlockWidth = 900;

// How far the visible parts of a group reach below its origin. The lower end of a widget lies at
// position.y - anchor.y * height; a plain node has no height of its own, and reaches as far as its parts.
float DepthOf(const stage::Node& aiGroup) {
  float tDepth = 0;
  for (const stage::NodePtr& tChild : aiGroup.children()) {
    const auto* tText = dynamic_cast<const stage::Text*>(tChild.get());
    if (!tChild->visible() || (tText && tText->text().empty())) continue;
    const float tBelow = tChild->asWidget() ? tChild->anchor().y * tChild->size().height : DepthOf(*tChild);
    tDepth = std::max(tDepth, tBelow - tChild->position().y);
  }
  return tDepth;
}

float HeightOf(const stage::NodePtr& aiBlock) {  // none if it shows nothing
  const float tDepth = DepthOf(*aiBlock);
  return tDepth > 0 ? tDepth + Local_Gap : 0;
}
}  // namespace

void buybasepag::Arrange() {
  const stage::Node& tBlocks = miPagObj.get("blocknode");
  const stage::Size tView = stage::Stage::current().visibleSize();
  float tHeight = Local_TitleHeight + Local_ButtonsHeight + Local_Edge;  // of the panel with one column
  for (const stage::NodePtr& tBlock : tBlocks.children()) tHeight += HeightOf(tBlock);
  const bool tHasTwoColumns = miClubs && tHeight > tView.height - 2 * Local_Edge;

  float tDepths[] = {Local_TitleHeight, Local_TitleHeight};  // how far down each column is filled
  for (const stage::NodePtr& tBlock : tBlocks.children()) {
    const int tColumn = tHasTwoColumns && tBlock.get() == &miPagObj.get("unionnode") ? 1 : 0;
    const float tLeft = Local_Edge + static_cast<float>(tColumn) * (Local_BlockWidth + Local_Edge);
    tBlock->setPosition({tLeft, -tDepths[tColumn]});
    tDepths[tColumn] += HeightOf(tBlock);
  }
  const stage::Size tPanel{(tHasTwoColumns ? 2 : 1) * (Local_BlockWidth + Local_Edge) + Local_Edge,
                           std::max(tDepths[0], tDepths[1]) + Local_ButtonsHeight + Local_Edge};
  tBlocks.parent()->setSize(tPanel);
  // Two columns are too wide for a nearly square screen. The height always fits: a view has at least 2208
  // units upright, and 1242 in landscape, where the cowboy table's columns need less than 900.
  tBlocks.parent()->setScale(std::min(1.0f, tView.width / tPanel.width));
}

}  // namespace tableclient
