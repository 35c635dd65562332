// A drag needs no care here: the view takes the touch from the cell as soon as it scrolls.
#include "comm/infocard/facestrip.h"

#include "comm/screen/widgets.h"
#include "stage/controls.h"

FaceStrip::FaceStrip(stage::ScrollView& aiView, std::string_view aiCellModule,
                     const ThemeTables& aiThemeTables, const std::function<void(const GameItem&)>& aiOnTap)
    : miThemeTables(aiThemeTables) {
  float tWidth = 0;
  for (const GameItem& tItem : GameItems()) {
    const stage::Layout& tCell = miFaceItemPag.emplace_back(stage::loadLayout(aiCellModule));
    SetText(tCell, "currencynumtext", std::to_string(tItem.currencynum));
    auto& tButton = tCell.get<stage::Button>("backbutton");
    tButton.onTouch(
        [&aiView, &tItem, aiOnTap](stage::Widget& aiCell, stage::Touch aiPhase, stage::Vec2 aiAt) {
          // A cell at the edge reaches beyond what is shown of it.
          if (aiPhase == stage::Touch::Ended && aiCell.hit(aiAt) && aiView.hit(aiAt)) aiOnTap(tItem);
        });
    tCell.root->setPosition({tWidth, aiView.size().height});
    aiView.inner().addChild(tCell.root);
    tWidth += tButton.size().width;
  }
  aiView.setInnerSize({tWidth, aiView.size().height});
}

void FaceStrip::SetEnabled(bool aiIsEnabled) {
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
