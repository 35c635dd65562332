// The states of a Caribbean stud hand.
#pragma once

#include <memory>

#include "comm/room/roomstatebase.h"
#include "crbpoker/game/roomstate/roomstatemgr.h"

namespace tableclient::crb {

// The state that plays this snapshot; null when there is none for it.
std::shared_ptr<roomstatebase> CreateGameStateObj(gamedeskcrb& aiDesk, const StateChange& aiStateChange);

}  // namespace tableclient::crb
