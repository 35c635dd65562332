// Given: a win is by how much the chips have grown. Where others may have come or gone, the odds tell it.
#include "cowboypoker/game/ownwin.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

void ownwin::BeginAnew() {
  miHeldBack = 0;
  miHasOtherChips = miIsBanker;  // his stake may come back
}

void ownwin::SetIsBanker(bool aiIsBanker) {
  miIsBanker = aiIsBanker;
  NoteOtherChips();
}

// Whether the room has the chips from before the result, and nothing but the win changes them until then.
bool ownwin::DoChipsTell(const gameroomcowboy& aiRoom) const {
  const bool tIsBefore = aiRoom.GetGameRoomState() != TavorinCowBoy_pb::GAME_STATE_RESULT;
  const bool tMayChange = miHasOtherChips || aiRoom.GetIsWaitingBuyinConfirmation() ||
                          IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::Queue);  // for the bank
  return aiRoom.GetStateStandby() && tIsBefore && !tMayChange;
}

std::optional<std::int64_t> ownwin::GetWin(const gameroomcowboy& aiRoom, const RoomInfo& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());
  if (tStakes == 0) return 0;
  if (!DoChipsTell(aiRoom)) return Amount(aiRoom.GetPayout(*tAfter, *aiResult) - tStakes);
  // With the stakes: a bet that the record from before may lack only moves chips there.
  const playercowboy::Seat& tBefore = *aiRoom.GetUserGameInfoByUuid();
  const Exact tOwned = Exact{tBefore.lremainchip()} + playercowboy::GetSum(tBefore.stcowboybetinfos());
  return Amount(tAfter->lremainchip() - tOwned);
}

}  // namespace tableclient::cowboy
