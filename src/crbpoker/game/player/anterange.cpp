/*
 * Fixes, from the room's bet range and the own stack as they stand at construction, which antes a
 * request or a slider position may yield.
 */
#include "crbpoker/game/player/anterange.h"

#include <cmath>

#include "comm/room/amount.h"

namespace tableclient::crb {

constexpr int Local_HundredthsOfCredit = 100;  // in which credit rooms count

anterange::anterange(const gameroomcrb& aiGameRoom)
    : lMinBet(aiGameRoom.GetRoomBetRange().first),
      lMaxBet(aiGameRoom.GetRoomBetRange().second),
      miCovered(Amount((Exact{aiGameRoom.GetRemainStackByUuid()} - aiGameRoom.GetPotAnte()) / 3)),
      miIsCreditRoom(aiGameRoom.IsCreditRoom()) {}

std::int64_t anterange::WholeCredits(std::int64_t aiChip) const {
  return miIsCreditRoom ? aiChip - aiChip % Local_HundredthsOfCredit : aiChip;
}

std::int64_t anterange::ChipLimitCheck(std::int64_t aiChip) const {
  // Only the covered amount is cut to whole credits, not the request: in a credit room with 570
  // covered and antes from 310 to 950, 420 stays 420, but 600 becomes 500.
  const std::int64_t tChip = std::min(WholeCredits(miCovered), aiChip);
  return tChip < std::max<std::int64_t>(lMinBet, 1) ? 0 : std::min(tChip, lMaxBet);
}

std::int64_t anterange::GetChipBetMaxChip() const {
  if (miCovered < std::max<std::int64_t>(lMinBet, 1)) return 0;
  return std::max(std::min(WholeCredits(miCovered), lMaxBet), lMinBet);
}

std::int64_t anterange::NearestOnSlider(std::int64_t aiChip) const {
  // The inner max keeps the bounds in order when the top is 0; std::clamp is undefined if they
  // cross.
  return std::clamp(aiChip, lMinBet, std::max(lMinBet, GetChipBetMaxChip()));
}

std::int64_t anterange::ChipAtShare(double aiShare) const {
  const auto tWay = static_cast<double>(Amount(Exact{GetChipBetMaxChip()} - lMinBet));
  const double tPart = std::min(std::floor(tWay * aiShare), 9e18);  // fits into 64 bits
  // In a credit room with a slider from 310 to 500, a share of 0.5 gives 310 + 95 = 405, cut to
  // 400.
  return NearestOnSlider(WholeCredits(Amount(Exact{lMinBet} + static_cast<std::int64_t>(tPart))));
}

double anterange::ComputeSliderShare(std::int64_t aiChip) const {
  const std::int64_t tWay = Amount(Exact{GetChipBetMaxChip()} - lMinBet);
  return tWay > 0 ? static_cast<double>(Amount(Exact{aiChip} - lMinBet)) / static_cast<double>(tWay) : 1;
}

}  // namespace tableclient::crb
