// The hand state machine of a Caribbean stud table.
#pragma once

#include "comm/room/roomstatemgrbase.h"
#include "proto/TavorinCRB.pb.h"

namespace tableclient {

class gamedeskcrb;

namespace crb {

using StateChange = std::shared_ptr<TavorinCRB_pb::SCCrbGameRoomStateChange>;

class roomstatemgr final : public roomstatemgrbase {
 public:
  explicit roomstatemgr(gamedeskcrb& aiDesk);

  // Queues what the server pushed. Its room is not copied, and becomes the room model's record when
  // its state ends. A push without a room, or with one in no state of the game, is dropped.
  void AddGameRoomStateChange(const crb::StateChange& aiStateChange);

 private:
  // The state that plays this push; null when there is none for it. See roomstates.cpp.
  std::shared_ptr<roomstatebase> CreateGameStateObj(const crb::StateChange& aiStateChange) const;

  gamedeskcrb& miGameDesk;
};

}  // namespace crb
}  // namespace tableclient
