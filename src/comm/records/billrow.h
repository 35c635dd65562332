// A row of a bill in the standings or the final statistics: a player's, or the jackpot's. Its layout has a
// `nametext`, a `totalbuystackstext`, a `wintext`, and for the own row a `selfimage` and a light, `Image_1`.
#pragma once

#include "comm/records/bill.h"
#include "stage/layout.h"

namespace tableclient {

// How a screen writes its amounts. Gains are red and losses green.
struct BillStyle {
  bool miIsCredit = false;
  stage::Color Self_Standby_Color;  // of no gain or loss, and of what is greyed

  std::string Text(std::int64_t aiAmount) const;
  stage::Color GetColorByData(std::int64_t aiAmount) const;
};

class billrow {
 public:
  billrow(std::string_view aiModule, const BillStyle& aiStyle);

  void ShowPlayer(const BillEntry& aiEntry, bool aiIsOwn) const;  // all but the name
  void SetName(std::string_view aiName) const;
  void SetGrey() const;  // name and buy-in: of who has no seat now, and of all in the final statistics
  void SetUserWinText(std::int64_t aiProfit) const;  // with its sign, in its colour
  void SetAmount(std::int64_t aiAmount) const;       // the jackpot's, without plus and colour

  const stage::Layout& GetLayout() const { return miLayout; }

 private:
  stage::Layout miLayout;
  BillStyle miStyle;
};

}  // namespace tableclient
