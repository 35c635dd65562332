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

  // Queues what the server pushed, as it is, if that is news.
  void AddGameRoomStateChange(const cowboy::StateChange& aiStateChange);
  bool HoldsRoomOpen() const;  // a result plays, or pushes wait: the room may end only after them
  // Of the room model's record, the one that plays and those that wait, the one that is furthest in the game.
  std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo> GetNewestRoomInfo() const;

 private:
  bool IsNews(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo);

  gamedeskcowboy& miGameDesk;
  std::pair<std::int64_t, int> miLastChange;  // hand and state of the last push that began a state
};

}  // namespace cowboy

}  // namespace tableclient
