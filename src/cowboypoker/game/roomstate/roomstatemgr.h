// The hand state machine of a cowboy table.
#pragma once

#include <memory>

#include "comm/room/roomstatemgrbase.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

using StateChange = std::shared_ptr<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>;

class roomstatemgr final : public roomstatemgrbase {
 public:
  explicit roomstatemgr(gamedeskcowboy& aiDesk);

  // Queues what the server pushed, as it is. Dropped are: a push that begins the same state as the last such
  // one, one without its hand's number, and one from between two hands while others wait.
  void AddGameRoomStateChange(const cowboy::StateChange& aiStateChange);
  bool HoldsRoomOpen() const;  // a result plays, or pushes wait
  // Of the room model's record, the one that plays and those that wait, the one that is furthest in the game.
  std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo> GetNewestRoomInfo() const;

 private:
  bool IsNews(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo);

  gamedeskcowboy& miGameDesk;
  std::pair<std::int64_t, int> miLastChange;  // the hand and the state that the last push has begun
};

}  // namespace cowboy

}  // namespace tableclient
