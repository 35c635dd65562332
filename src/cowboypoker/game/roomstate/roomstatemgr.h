// The hand state machine of a cowboy table. The protocol centre asks it whether a push or a whole room is out
// of date. If not, it plays the push after those that wait, or shows the whole room at once. The newer of
// two records is the one with the later Moment (moment.h): the hand, its state, and the sum of all bets.
#pragma once

#include "comm/room/roomstatemgrbase.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

using StateChange = std::shared_ptr<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>;

class roomstatemgr final : public roomstatemgrbase {
 public:
  using RoomInfo = std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo>;
  using Order = std::int64_t;  // counts up with each request and each news; see openrequests

  explicit roomstatemgr(gamedeskcowboy& aiDesk);

  // A push: queues it, unless it has come before, or shows nothing.
  void AddGameRoomStateChange(const cowboy::StateChange& aiStateChange);
  // A whole room, which was asked for at aiAskedAt: shows it in the place of all that plays or waits.
  void ShowRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  // Whether the table shows, or is about to play, a later moment of the game than this record has.
  bool IsAheadOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRecord) const;
  // Whether pushes may have taken the table past this whole room, since that was asked for.
  bool MayHavePassed(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom, Order aiAskedAt) const;
  bool HoldsRoomOpen() const;  // a result plays, or pushes wait: the room may end only after them
  // Of the records on show, being played and waiting, the one that is furthest in the game.
  RoomInfo GetNewestRoomInfo() const;
  void GoOnFrom(const roomstatemgr& aiOld) {  // as the player turns the table
    miShownAt = aiOld.miShownAt;
    miLastBegun = aiOld.miLastBegun;
  }

 private:
  // In roomstates.cpp: the state that plays this record.
  std::shared_ptr<roomstatebase> CreateGameStateObj(const RoomInfo& aiRoomInfo) const;
  bool IsNews(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiPush) const;

  gamedeskcowboy& miGameDesk;
  Order miShownAt = 0;  // the table's last news: when the push came, or when the whole room was asked for
  std::pair<std::int64_t, int> miLastBegun;  // hand and state of the last push that began a state
};

}  // namespace cowboy
}  // namespace tableclient
