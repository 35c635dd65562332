// Given: a win is by how much the own chips have grown. Where that may have another cause, the odds tell it.
#include "cowboypoker/game/ownwin.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

void ownwin::BeginAnew() {
  miHeldBack = 0;
  miHasOtherChips = miIsBanker;  // his stake for the bank may come back
}

void ownwin::SetIsBanker(bool aiIsBanker) {
  miIsBanker = aiIsBanker;
  NoteOtherChips();
}

// Whether the growth tells the win: the room still has the chips from before, and nothing else moved any.
bool ownwin::IsWinTheGrowth(const gameroomcowboy& aiRoom) const {
  const bool tIsBefore = aiRoom.GetGameRoomState() != TavorinCowBoy_pb::GAME_STATE_RESULT;
  const bool tMayOtherChipsMove = miHasOtherChips || aiRoom.GetIsWaitingBuyinConfirmation() ||
                                  IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::Queue);  // for the bank
  return aiRoom.GetStateStandby() && tIsBefore && !tMayOtherChipsMove;
}

std::optional<ownwin::Win> ownwin::GetWin(const gameroomcowboy& aiRoom, const RoomInfo& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());
  if (tStakes == 0) return Win{};
  if (!IsWinTheGrowth(aiRoom)) return Win{Amount(aiRoom.GetPayout(*tAfter, *aiResult) - tStakes), tStakes};
  // Stack and stakes together: if the room has yet to hear of a bet, its chips are still on the stack.
  const playercowboy::Seat& tBefore = *aiRoom.GetUserGameInfoByUuid();
  const Exact tOwned = Exact{tBefore.lremainchip()} + playercowboy::GetSum(tBefore.stcowboybetinfos());
  return Win{Amount(tAfter->lremainchip() - tOwned), tStakes};
}

}  // namespace tableclient::cowboy
