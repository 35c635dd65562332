// Which antes the own user may place, by the room's range and the own stack. antechoice, the buttons and the
// slider for the ante, makes one whenever it asks. The stack has to cover the ante, a raise of twice its
// size, and the jackpot side bet, chosen or not: 310 chips and a side bet of 10 allow an ante of 100.
#pragma once

#include <cstdint>

#include "crbpoker/game/gameroomcrb.h"

namespace tableclient::crb {

class anterange {
 public:
  explicit anterange(const gameroomcrb& aiGameRoom);

  std::int64_t GetMin() const { return lMinBet; }          // the room's, whatever the stack covers
  std::int64_t GetMax() const { return lMaxBet; }          // likewise
  std::int64_t ChipLimitCheck(std::int64_t aiChip) const;  // cut to what stack and room allow; 0: no ante

  // The slider, from the room's smallest ante up.
  std::int64_t GetChipBetMaxChip() const;           // its top; 0 when the stack covers no ante
  std::int64_t InRange(std::int64_t aiChip) const;  // the nearest ante on it
  // 0 is the foot, 1 the top. Given: a credit room's are cut to whole credits, so a top of 3.1 gives 3.
  std::int64_t ChipAt(double aiShare) const;
  double ComputeSliderShare(std::int64_t aiChip) const;  // of an ante in range

 private:
  std::int64_t WholeCredits(std::int64_t aiChip) const;

  std::int64_t lMinBet;
  std::int64_t lMaxBet;
  std::int64_t miCovered;  // the highest ante that the stack covers
  bool miIsCreditRoom;
};

}  // namespace tableclient::crb
