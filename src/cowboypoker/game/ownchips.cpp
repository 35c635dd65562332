// Given: a win is by how much the chips have grown. Where others may have come or gone, the odds tell it.
#include "cowboypoker/game/ownchips.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

void ownchips::BeginAnew() {
  miHeldBack = 0;
  miHasOtherChips = false;
}

void ownchips::GoOnFrom(const ownchips& aiOld) {
  miHasOtherChips = aiOld.miHasOtherChips;
  miIsBanker = aiOld.miIsBanker;
}

std::int64_t ownchips::GetShown() const { return Amount(miRoom.GetMyRemainChip() - miHeldBack); }

void ownchips::SetIsBanker(bool aiIsBanker) {
  miIsBanker = aiIsBanker;
  NoteOtherChips();
}

// Whether nothing but the win changes them between the record on show and the result's.
bool ownchips::DoChipsTellWin() const {
  const bool tIsTaken = miRoom.GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  const bool tMayChange = miHasOtherChips || miIsBanker || miRoom.GetIsWaitingBuyinConfirmation() ||
                          IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::Queue);  // for the bank
  return miRoom.GetStateStandby() && !tIsTaken && !tMayChange;
}

std::optional<std::int64_t> ownchips::GetWin(const RoomInfo& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());
  if (tStakes == 0) return 0;
  if (!DoChipsTellWin()) return Amount(miRoom.GetPayout(*tAfter, *aiResult) - tStakes);
  // A bet only moves chips to the stakes, so it doesn't matter whether the record on show holds all of them.
  const playercowboy::Seat& tBefore = *miRoom.GetUserGameInfoByUuid();
  const Exact tOwned = Exact{tBefore.lremainchip()} + playercowboy::GetSum(tBefore.stcowboybetinfos());
  return Amount(tAfter->lremainchip() - tOwned);
}

}  // namespace tableclient::cowboy
