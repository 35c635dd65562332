// The hand state machine of a cowboy table. It plays a push after those that wait, and shows a whole room at
// once, unless what has come is old. For a push the protocol centre asks that, for a room the desk:
//
//                  old if                                         then
//   a push         the table shows or will play a later moment    the client asks for a whole room instead
//   a whole room   the same, and the table has had news since     only what it tells of the own user counts
//                  the client asked for this room
//
// A moment (moment.h) is the hand, its state, and the sum of all bets. A record from between two hands has
// none, as servers count that time to either hand. In doubt such a record gives way: a push isn't queued
// behind others, and a whole room counts as old after any news.
//
// For a whole room the request counts too, because a restarted server begins with hand 1 again:
//
//   the table shows hand 50
//   a push comes: the deal of hand 1    IsAheadOf: it is dropped, and the client asks for the whole room
//   the whole room comes: hand 1        not IsPassedRoom, as there was no news since: the table shows hand 1
//   a push comes: the bets of hand 1    it plays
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
  // Whether a push is old.
  bool IsAheadOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRecord) const;
  // Whether a whole room is old: the table may have passed it since it was asked for.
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
  Order miNewsAt = 0;  // the table's last news: when the push came, or when the whole room was asked for
  std::pair<std::int64_t, int> miLastBegun;  // hand and state of the last push that began a state
};

}  // namespace cowboy
}  // namespace tableclient
