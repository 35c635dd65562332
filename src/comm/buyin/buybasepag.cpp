#include "comm/buyin/buybasepag.h"

#include <cmath>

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

void buybasepag::Build(const BuyLayouts& aiLayouts, const std::optional<ClubRule>& aiClubs,
                       Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnBuySlider", [this] { UpdatePag(NewAmount::FromSlider); }});
  const stage::CallbackProvider tProvider = Provide(std::move(aiCallbacks));
  const auto AddBlock = [&](std::string_view aiHolder, std::string_view aiLayout) {
    miPagObj.get(aiHolder).addChild(LoadLayout(aiLayout, tProvider).root);
  };
  miPagObj = LoadLayout(aiLayouts.miFrame, tProvider);
  if (aiLayouts.miAmount) AddBlock("buyindatanode", aiLayouts.miAmount);
  if (aiLayouts.miCoins) AddBlock("coinsnode", aiLayouts.miCoins);
  if (aiLayouts.miFee) AddBlock("recordnode", aiLayouts.miFee);
  if (aiClubs) {
    if (!miPagObj.find("listview")) AddBlock("unionnode", "BUYINUNIONNODE");  // BUYUNIONCOINNODE has a list
    miClubs = std::make_unique<clubpicker>(miGameDesk, miPagObj.get<stage::ListView>("listview"), *aiClubs,
                                           [this] { UpdatePag(NewAmount::Least); });  // on a tap
  }
}

// The blocks hang in blocknode, which sits in the panel's upper left corner; y counts up, so what lies below
// has a negative y. They stand one below the other, in the order of their z in the layouts. On a low screen
// the list of clubs, in unionnode, stands beside the others.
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

bool buybasepag::FitView() {
  Arrange();
  return tablepag::FitView();
}

// Two lines may be copies of one layout, so names are looked up within the line. "Image_4" is its coin.
void buybasepag::ShowLine(const PurseLine& aiLine, std::string_view aiFigure) {
  const stage::Layout tLine{miPagObj.get(aiLine.miGroup).shared_from_this(), miPagObj.file};
  SetText(tLine, aiLine.miLabel, BuyText(miGameDesk, aiLine.miCaption));
  SetText(tLine, aiLine.miFigure, aiFigure);
  if (aiLine.miCoin) tLine.get<stage::Image>("Image_4").setFile(BuyText(miGameDesk, aiLine.miCoin));
}

int buybasepag::GetPercent() const {
  const auto* tSlider = miPagObj.find<stage::Slider>("buyslider");
  return tSlider ? static_cast<int>(std::lround(tSlider->percent())) : 0;
}

void buybasepag::ResetSlider() {
  if (auto* tSlider = miPagObj.find<stage::Slider>("buyslider")) tSlider->setPercent(0);
}

std::optional<std::int64_t> buybasepag::GetClubId() const {
  return miClubs ? miClubs->GetSelectedClubID() : std::nullopt;
}

}  // namespace tableclient
