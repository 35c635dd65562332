// The trend dialog's second tab: how often each side and each cell has won, as the server has counted.
#pragma once

#include "cowboypoker/cowboypag.h"

namespace tableclient::cowboy {

class cowboystatisticspag final : public cowboypag {
 public:
  using cowboypag::cowboypag;
  void Init() override;
  void UpdateStatisticsData(const TavorinCowBoy_pb::CowBoyCensus& aiCensus);

 private:
  void OnInitText();
  void ShowTotal(int aiHands);
  void ShowShare(const std::string& aiSide, int aiHundredthsOfPercent);
  void SetDotPosition(std::string_view aiDot, std::string_view aiCaption);
  std::string GetRowLabel(int aiRow) const;  // as the review has it, but "Cowboy" for "Cowboy wins"
};

}  // namespace tableclient::cowboy
