// A text that would push the strip off an upright screen wraps.
#include "cowboypoker/game/tips/cowboyweaktipspag.h"

#include <algorithm>

namespace tableclient {

// Fits the strip to its text and centres the text in it.
constexpr float Local_LeastWidth = 872;
constexpr float Local_WidestLine = 940;
constexpr stage::Size Local_Margins{100, 40};

void cowboyweaktipspag::Show(const WeakTips& aiTips) {
  auto& tText = miPagObj.get<stage::Text>("tipstext");
  // Without this an earlier text's box would still wrap the new one, and size() would not give its
  // full width.
  tText.setBox({});
  tText.setText(aiTips.miStr);
  if (tText.size().width > Local_WidestLine) tText.setBox({Local_WidestLine, 0});
  // A text 900 wide makes a strip of 1000; one of 700 gets 872, not 800.
  const stage::Size tStrip{std::max(tText.size().width + Local_Margins.width, Local_LeastWidth),
                           tText.size().height + Local_Margins.height};
  miPagObj.get("Image_1").setSize(tStrip);
  tText.setPosition({tStrip.width / 2, tStrip.height / 2});
}

}  // namespace tableclient
