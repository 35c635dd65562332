// The states of a pineapple hand, which the state machine (roomstatemgrbase.h) plays one after the other.
#pragma once

#include "comm/room/roomstatebase.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

class gamedeskpofc;

namespace pofc {

using StateChange = std::shared_ptr<TavorinOFC_pb::SCOfcGameRoomStateChange>;

// The state that plays this push, or null. It keeps the push's record; after it the room model may, too.
std::shared_ptr<roomstatebase> CreateGameStateObj(gamedeskpofc& aiDesk, const StateChange& aiStateChange);

}  // namespace pofc
}  // namespace tableclient
