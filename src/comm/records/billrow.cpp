// Writes a bill's amounts. Credit rooms cut those above 9999 short, as "12.3K", but never a loss: given.
#include "comm/records/billrow.h"

#include "comm/screen/widgets.h"
#include "numbertexts.h"

namespace tableclient {

constexpr stage::Color Self_Standby_Win_Color{205, 73, 73};
constexpr stage::Color Self_Standby_Lose_Color{35, 189, 115};

// Credit amounts are divided as doubles, since whole numbers would lose the hundredths: 12345
// stands for 123.45. Other amounts are written as they are.
std::string BillStyle::Text(std::int64_t aiAmount) const {
  return miIsCredit ? GetPreciseDecimal(static_cast<double>(aiAmount) / 100, 2) : std::to_string(aiAmount);
}

// Zero is neither gain nor loss and takes the style's own colour.
stage::Color BillStyle::GetColorByData(std::int64_t aiAmount) const {
  return aiAmount > 0 ? Self_Standby_Win_Color : aiAmount < 0 ? Self_Standby_Lose_Color : Self_Standby_Color;
}

billrow::billrow(std::string_view aiModule, const BillStyle& aiStyle)
    : miLayout(stage::loadLayout(aiModule)), miStyle(aiStyle) {}

// The name is left to SetName, as it can arrive or change later than the bill. Both marks are set
// for other players' rows too, so these don't depend on what the layout shows.
void billrow::ShowPlayer(const BillEntry& aiEntry, bool aiIsOwn) const {
  SetText(miLayout, "totalbuystackstext", miStyle.Text(aiEntry.miBought));
  SetUserWinText(aiEntry.miProfit);
  for (const char* tMark : {"selfimage", "Image_1"}) miLayout.get(tMark).setVisible(aiIsOwn);
}

void billrow::SetName(std::string_view aiName) const { SetText(miLayout, "nametext", aiName); }

// The result is left out and keeps the colour that SetUserWinText gave it.
void billrow::SetGrey() const {
  for (const char* tText : {"nametext", "totalbuystackstext"})
    miLayout.get(tText).setColor(miStyle.Self_Standby_Color);
}

void billrow::SetUserWinText(std::int64_t aiProfit) const {
  // Only a gain needs a sign added, as a loss brings its minus along: 250 becomes "+250", -250
  // stays "-250" and 0 stays "0".
  SetText(miLayout, "wintext", (aiProfit > 0 ? "+" : "") + miStyle.Text(aiProfit));
  miLayout.get("wintext").setColor(miStyle.GetColorByData(aiProfit));
}

void billrow::SetAmount(std::int64_t aiAmount) const { SetText(miLayout, "wintext", miStyle.Text(aiAmount)); }

}  // namespace tableclient
