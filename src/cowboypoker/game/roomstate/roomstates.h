// The states of a cowboy hand.
#pragma once

#include <memory>

#include "comm/room/roomstatebase.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

// The state that plays this snapshot. One between two hands only holds its place in the queue.
std::shared_ptr<roomstatebase> CreateGameStateObj(
    gamedeskcowboy& aiDesk, const std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo>& aiRoomInfo);

}  // namespace cowboy

}  // namespace tableclient
