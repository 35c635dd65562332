// The hand state machine of a cowboy table.
#pragma once

#include <memory>

#include "comm/room/roomstatemgrbase.h"
#include "proto/TavorinCowBoy.pb.h"

class gamedeskcowboy;

namespace cowboy {

using StateChange = std::shared_ptr<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>;

class roomstatemgr final : public roomstatemgrbase {
 public:
  explicit roomstatemgr(gamedeskcowboy& aiDesk);

  // Queues what the server pushed, as it is. A push of a hand that the table has left behind is dropped.
  void AddGameRoomStateChange(const cowboy::StateChange& aiStateChange);

 private:
  gamedeskcowboy& miGameDesk;
};

}  // namespace cowboy
