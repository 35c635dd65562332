/*
 * Builds a row of cells from GameItems() and later switches them all between enabled and disabled.
 * Cells and items are paired by index alone, so the list must keep its order and length. Build the
 * row just once, before the first switch: a second build would append cells with no item at their
 * index.
 */
#include "comm/infocard/facestrip.h"

#include "comm/screen/callbacks.h"
#include "comm/screen/widgets.h"
#include "stage/controls.h"

namespace tableclient {

void FaceStrip::CreateFaceItemUI(stage::ScrollView& aiView, std::string_view aiCellModule,
                                 const std::function<void(const GameItem&)>& aiOnTap) {
  float tWidth = 0;
  for (const GameItem& tItem : GameItems()) {
    // Runs long after this loop: it refers to the listed item itself, which must outlive the cell,
    // but copies aiOnTap, which may be the caller's temporary.
    const auto tTouch = [&aiView, &tItem, aiOnTap](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiAt) {
      // An item costs money: a tap counts only on the part of the cell that the view shows.
      if (aiPhase == stage::Touch::Ended && aiView.hit(aiAt)) aiOnTap(tItem);
    };
    const stage::Layout& tCell =
        miFaceItemPag.emplace_back(stage::loadLayout(aiCellModule, Provide({{"OnBackButton", tTouch}})));
    SetText(tCell, "currencynumtext", std::to_string(tItem.currencynum));
    tCell.root->setPosition({tWidth, aiView.size().height});
    aiView.inner().addChild(tCell.root);
    // The button's width sets the step: three of 100 stand at 0, 100 and 200, and the view scrolls
    // over 300.
    tWidth += tCell.get("backbutton").size().width;
  }
  aiView.setInnerSize({tWidth, aiView.size().height});
}

void FaceStrip::UpdateFaceBtnState(bool aiIsEnabled) {
  const char* tCoin = aiIsEnabled ? "GOLD_ICON" : "GOLD_DISABLE_ICON";
  const char* tDiamond = aiIsEnabled ? "DIAMOND_ICON" : "DIAMOND_DISABLE_ICON";
  for (std::size_t tIndex = 0; tIndex < miFaceItemPag.size(); ++tIndex) {
    const GameItem& tItem = GameItems()[tIndex];
    const stage::Layout& tCell = miFaceItemPag[tIndex];
    tCell.get<stage::Button>("backbutton").setEnabled(aiIsEnabled);
    tCell.get<stage::Image>("faceimage").setFile(aiIsEnabled ? tItem.icon : tItem.disableicon);
    // Any currency but gold gets the diamond picture.
    tCell.get<stage::Image>("currencyimage")
        .setFile(miThemeTables.Text("USER_STATE_IMAGE",
                                    tItem.currencytype == CURRENCY_TYPE_ENUM_GOLD ? tCoin : tDiamond));
  }
}

}  // namespace tableclient
