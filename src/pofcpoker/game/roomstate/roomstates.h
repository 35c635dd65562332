// The states of a pineapple hand.
#pragma once

#include <memory>

#include "comm/room/roomstatebase.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

class gamedeskpofc;

namespace pofc {

using StateChange = std::shared_ptr<TavorinOFC_pb::SCOfcGameRoomStateChange>;

// The state that plays this snapshot; null when there is none for it. The room is not copied: it becomes the
// room model's record when the state ends.
std::shared_ptr<roomstatebase> CreateGameStateObj(gamedeskpofc& aiDesk, const StateChange& aiStateChange);

}  // namespace pofc

}  // namespace tableclient
