// What all seats of the table read alike from the room model.
#include "crbpoker/game/player/playernode.h"

namespace crb {

using namespace TavorinCRB_pb;

BetBadge BadgeOf(int aiUserState) {
  switch (aiUserState) {
    case CRB_USER_GAME_STATE_READY: return {"STR_PLAYER_OTHER_READY_TEXT"};
    case CRB_USER_GAME_STATE_BETTING: return {"STR_PLAYER_OTHER_BETTING_TEXT"};
    case CRB_USER_GAME_STATE_BETED: return {"STR_PLAYER_OTHER_BETTED_TEXT"};
    case CRB_USER_GAME_STATE_CHECK: return {"STR_PLAYER_OTHER_CHECK_TEXT"};
    case CRB_USER_GAME_STATE_RAISE: return {"STR_PLAYER_OTHER_RAISE_TEXT", "STR_TEXT_BET_INFO_RAISE"};
    case CRB_USER_GAME_STATE_FOLD: return {"STR_PLAYER_OTHER_FOLD_TEXT", "STR_TEXT_BET_INFO_QUIT"};
    default: return {};
  }
}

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
