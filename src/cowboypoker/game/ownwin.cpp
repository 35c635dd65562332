#include "cowboypoker/game/ownwin.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

void ownwin::BeginAnew() {
  miHeldBack = 0;
  miHasOtherChips = miIsBanker;  // a banker's stake may come back in any hand
}

void ownwin::SetIsBanker(bool aiIsBanker) {
  miIsBanker = aiIsBanker;
  NoteOtherChips();
}

// Whether his chips have grown by the win alone since the record that the room model has.
bool ownwin::DoChipsTellWin(const gameroomcowboy& aiRoom) const {
  const bool tIsRecordFromBefore = aiRoom.GetGameRoomState() != TavorinCowBoy_pb::GAME_STATE_RESULT;
  const bool tMayOtherChipsMove = miHasOtherChips || aiRoom.GetIsWaitingBuyinConfirmation() ||
                                  IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::Queue);  // for the bank
  return aiRoom.GetStateStandby() && tIsRecordFromBefore && !tMayOtherChipsMove;
}

std::optional<ownwin::Win> ownwin::GetWin(const gameroomcowboy& aiRoom, const RoomInfo& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());  // all his bets of the hand
  if (tStakes == 0) return Win{};
  // Given: the odds tell the win only where his chips can't.
  if (!DoChipsTellWin(aiRoom)) return Win{Amount(aiRoom.GetPayout(*tAfter, *aiResult) - tStakes), tStakes};
  // What he had before his first bet. If the room model lacks a bet, its chips are still on the stack there.
  const playercowboy::Seat& tBefore = *aiRoom.GetUserGameInfoByUuid();
  const Exact tOwned = Exact{tBefore.lremainchip()} + playercowboy::GetSum(tBefore.stcowboybetinfos());
  return Win{Amount(tAfter->lremainchip() - tOwned), tStakes};
}

}  // namespace tableclient::cowboy
