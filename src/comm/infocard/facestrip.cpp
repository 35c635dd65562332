// An item costs money, so only a clean tap on what is in view throws it.
#include "comm/infocard/facestrip.h"

#include <cmath>

#include "comm/screen/callbacks.h"
#include "comm/screen/widgets.h"
#include "stage/controls.h"

namespace tableclient {

namespace {
constexpr float Local_DragOffset = 5;
}

void FaceStrip::CreateFaceItemUI(stage::ScrollView& aiView, std::string_view aiCellModule,
                                 std::function<void(const GameItem&)> aiOnTap) {
  miView = &aiView;
  miOnTap = std::move(aiOnTap);
  float tWidth = 0;
  for (const GameItem& tItem : GameItems()) {
    const auto tTouch = [this, &tItem](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiAt) {
      OnFaceButton(tItem, aiPhase, aiAt);
    };
    const stage::Layout& tCell =
        miFaceItemPag.emplace_back(stage::loadLayout(aiCellModule, Provide({{"OnBackButton", tTouch}})));
    SetText(tCell, "currencynumtext", std::to_string(tItem.currencynum));
    tCell.root->setPosition({tWidth, aiView.size().height});
    aiView.inner().addChild(tCell.root);
    tWidth += tCell.get("backbutton").size().width;
  }
  aiView.setInnerSize({tWidth, aiView.size().height});
}

void FaceStrip::OnScrollViewEvent() {
  if (std::abs(miView->inner().position().x) > Local_DragOffset) miIsScrollViewMove = true;
}

void FaceStrip::OnFaceButton(const GameItem& aiItem, stage::Touch aiPhase, stage::Vec2 aiAt) {
  if (aiPhase == stage::Touch::Began) miIsScrollViewMove = false;
  // A cell at the edge reaches beyond what is shown of it.
  if (aiPhase == stage::Touch::Ended && !miIsScrollViewMove && miView->hit(aiAt)) miOnTap(aiItem);
}

void FaceStrip::UpdateFaceBtnState(bool aiIsEnabled) {
  const char* tCoin = aiIsEnabled ? "GOLD_ICON" : "GOLD_DISABLE_ICON";
  const char* tDiamond = aiIsEnabled ? "DIAMOND_ICON" : "DIAMOND_DISABLE_ICON";
  for (std::size_t tIndex = 0; tIndex < miFaceItemPag.size(); ++tIndex) {
    const GameItem& tItem = GameItems()[tIndex];
    const stage::Layout& tCell = miFaceItemPag[tIndex];
    tCell.get<stage::Button>("backbutton").setEnabled(aiIsEnabled);
    tCell.get<stage::Image>("faceimage").setFile(aiIsEnabled ? tItem.icon : tItem.disableicon);
    tCell.get<stage::Image>("currencyimage")
        .setFile(miThemeTables.Text("USER_STATE_IMAGE",
                                    tItem.currencytype == CURRENCY_TYPE_ENUM_GOLD ? tCoin : tDiamond));
  }
}

}  // namespace tableclient
