// The hand state machine of a cowboy table. It plays a push after those that wait, and shows a whole room at
// once. But pushes and web answers overtake each other, so what has come may be old. Two questions tell:
//
//   IsAheadOf       Does the table show, or will it play, a later moment than this push has? The centre
//                   drops such a push, so it doesn't count as news here, and asks for a whole room.
//   IsPassedRoom    Have news since the client asked for this whole room led the table past it? Then only
//                   what the room tells of the own user counts.
//
// A moment (moment.h) is the hand, its state, and the sum of all bets. A record from between two hands has
// none, as servers count that time to either hand. In doubt such a record gives way: a push isn't queued
// behind others, and a whole room counts as old after any news.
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

  // Queues a push, unless it names no hand, has come before, or is from between hands while others wait.
  void AddGameRoomStateChange(const cowboy::StateChange& aiStateChange);
  // A whole room, which was asked for at aiAskedAt: shows it in the place of all that plays or waits.
  void ShowRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  bool IsAheadOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRecord) const;
  bool IsPassedRoom(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom, Order aiAskedAt) const;
  bool HasToPlayOut() const;  // a result plays, or pushes wait: a room that is over closes only after them
  // Of the records on show, being played and waiting, the one with the latest moment.
  RoomInfo GetNewestRoomInfo() const;
  void GoOnFrom(const roomstatemgr& aiOld) {  // as the player turns the table
    miNewsAt = aiOld.miNewsAt;
    miLastBegun = aiOld.miLastBegun;
  }

 private:
  // In roomstates.cpp: the state that plays this record.
  std::shared_ptr<roomstatebase> CreateGameStateObj(const RoomInfo& aiRoomInfo) const;
  bool IsToQueue(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiPush) const;

  gamedeskcowboy& miGameDesk;
  Order miNewsAt = 0;  // a whole room that was asked for before this may lack news that the table has
  std::pair<std::int64_t, int> miLastBegun;  // hand and state of the last push that began a state
};

}  // namespace cowboy
}  // namespace tableclient
