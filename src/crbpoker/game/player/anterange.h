// Which antes the own user may place, by the room's range and the own stack. antechoice, the buttons and the
// slider for the ante, makes one whenever it asks. The stack has to cover the ante, a raise of twice its
// size, and the jackpot side bet, chosen or not: 310 chips and a side bet of 10 allow an ante of 100.
// Given: in credit rooms what the stack covers, and what the slider gives, is cut to whole credits; but the
// slider never goes below the room's smallest ante. In a room for antes from 3.1 to 9.5 credits:
//   the stack covers 3.5    Max and Rebet are grey    the slider has 3.1 alone
//   it covers 5.7           Max bets 5                the slider goes from 3.1 to 5
//   it covers 20            Max bets 9.5              the slider goes from 3.1 to 9
#pragma once

#include <cstdint>

#include "crbpoker/game/gameroomcrb.h"

namespace tableclient::crb {

class anterange {
 public:
  explicit anterange(const gameroomcrb& aiGameRoom);

  std::int64_t GetRoomMin() const { return lMinBet; }  // whatever the stack covers
  std::int64_t GetRoomMax() const { return lMaxBet; }
  std::int64_t ChipLimitCheck(std::int64_t aiChip) const;  // what stack and room allow of it; 0: no ante

  // The slider, from the room's smallest ante up.
  std::int64_t GetChipBetMaxChip() const;  // its top; 0 when the stack covers no ante
  std::int64_t NearestOnSlider(std::int64_t aiChip) const;
  std::int64_t ChipAtShare(double aiShare) const;        // 0 is the slider's foot, 1 its top
  double ComputeSliderShare(std::int64_t aiChip) const;  // of an ante on the slider

 private:
  std::int64_t WholeCredits(std::int64_t aiChip) const;

  std::int64_t lMinBet;
  std::int64_t lMaxBet;
  std::int64_t miCovered;  // the highest ante that the stack covers
  bool miIsCreditRoom;
};

}  // namespace tableclient::crb
