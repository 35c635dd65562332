// What all seats of the table read alike from the room model.
#include "crbpoker/game/player/playernode.h"

namespace tableclient::crb {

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

// Called before each redraw, also for the same user. The first states of a hand clear the seat; where a
// reconnection has skipped them, it is cleared here.
void playernode::SetPlayerUuid(std::int64_t aiUuid) {
  seatnode::SetPlayerUuid(aiUuid);
  const std::int64_t tLastHandId = std::exchange(miHandId, miGameRoom.GetGameHandId());
  if (miHandId == tLastHandId) return;
  if (miGameRoom.GetGameRoomState() > CRB_ROOM_GAME_STATE_GAME_START) ForgetHand();
}

}  // namespace tableclient::crb
