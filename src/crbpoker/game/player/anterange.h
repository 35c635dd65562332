// Which antes the own user may place, by the room's range and the own stack. An ante asks for two more of its
// size, the raise, and for the jackpot side bet, whether that is chosen or not.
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
  std::int64_t GetChipBetMaxChip() const;                // its top; 0 when the stack covers no ante
  std::int64_t InRange(std::int64_t aiChip) const;       // the nearest ante on it
  std::int64_t ChipAt(double aiShare) const;             // 0 is the foot, 1 the top
  double ComputeSliderShare(std::int64_t aiChip) const;  // of an ante in range

 private:
  std::int64_t WholeCredits(std::int64_t aiChip) const;

  std::int64_t lMinBet;
  std::int64_t lMaxBet;
  std::int64_t miCovered;  // the highest ante that the stack covers
  bool miIsCreditRoom;
};

}  // namespace tableclient::crb
