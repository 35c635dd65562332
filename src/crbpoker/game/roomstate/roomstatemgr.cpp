/*
 * Turns each pushed room change into a state object and queues it; a push that yields none is only
 * logged, so no null state enters the queue.
 */
#include "crbpoker/game/roomstate/roomstatemgr.h"

#include "crbpoker/game/gamedeskcrb.h"
#include "log.h"

namespace tableclient::crb {

roomstatemgr::roomstatemgr(gamedeskcrb& aiDesk) : roomstatemgrbase(aiDesk), miGameDesk(aiDesk) {}

void roomstatemgr::AddGameRoomStateChange(const crb::StateChange& aiStateChange) {
  if (auto tState = CreateGameStateObj(aiStateChange)) {
    AddGameRoomState(std::move(tState));
  } else {
    My_Scrp_log(" file=[roomstatemgr] fun=[AddGameRoomStateChange]; no room, or in no state of the game");
  }
}

}  // namespace tableclient::crb
