// The times that all seats of the table count down.
#include "crbpoker/game/player/playernode.h"

namespace crb {

seatnode::BuyinTimes playernode::GetBuyinTimes() const {
  BuyinTimes tTimes;
  if (const int tApproval = miGameRoom.GetGameBuyInInterval().value_or(0); tApproval > 0) {
    tTimes.miApproval = tApproval;
  }
  if (const int tForced = miGameRoom.GetGameForcedBuyInInterval().value_or(0); tForced > 0) {
    tTimes.miForced = tForced;
  }
  return tTimes;
}

TurnTime playernode::GetTurnTime() const {
  return {.miIsPause = miGameRoom.GetIsGamePause(),
          .miInterval = miGameRoom.GetGameActInterval(),
          .miActionTime = miGameRoom.GetUserActionTime(miUuid),
          .miDelayTime = miGameRoom.GetUserDelayTime(miUuid),
          .miDifference = miGameRoom.GetTimeDifference(),
          .miPauseTime = miGameRoom.GetGamePauseTime().value_or(0)};
}

}  // namespace crb
