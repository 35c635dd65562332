// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets.
//
// It lives where everybody's does, in the room's records: the one on show, and those of the pushes that wait
// to be played. Every push of the room brings it, and most answers do. The newest goes into all of them, so
// that the player sees it before those pushes have played.
//
// Pushes keep their order, but answers overtake them, and each other. So a push is surely newer only if it
// is from a later moment (moment.h) than all answers. Else it is older if it lacks what they have told:
//
//   Chips    Chips + 2 * stakes only grow until the payout, as nobody takes back bets or chips: a bet of 100
//            makes 900 + 2 * 100 of 1000, and a purchase adds to them.
//   In, out  He has joined, or left. If answers have told of both, a push that shows the last may still be
//            from before the first. So it counts as older, too.
//
// No record goes across a payout, or the chips would tell the win before the cards do.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

class ownrecord {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;
  using Order = std::int64_t;  // counts up with each request and each news; see openrequests

  explicit ownrecord(gamedeskcowboy& aiDesk) : miDesk(aiDesk) {}
  void GoOnFrom(const ownrecord& aiOld) { miMemory = aiOld.miMemory; }  // in a table that is built anew

  // Before the table takes a push or a whole room (asked for at aiAskedAt): puts newer news of him into it.
  bool TakePush(const RoomInfo& aiPush);                   // false: what it tells of him is older
  bool TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);  // false: only the next one can tell if he is in
  // The table doesn't take this older room. Of him it tells all the same, unless he has been heard of since.
  void TakeOlderRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  // Any other answer: only the own record counts. False: there is none in it.
  bool TakeAnswer(const RoomInfo& aiAnswer);
  void TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt);  // their answer has no hand or state
  void LeaveByAnswer();
  void LeaveByPush();

 private:
  void NoteAnswer(bool aiIsIn, const Moment& aiAt);  // before the records have what it tells
  void Spread(const playercowboy& aiNews);           // into all records that have an older one
  void TakeOut();                                    // of all records

  gamedeskcowboy& miDesk;
  struct Memory {
    Order miHeardAt = 0;      // the last news of him; of a whole room, when it was asked for
    Moment miAnsweredMoment;  // the latest hand, state and sum of all bets that an answer was from
    int miUnseenMoves = 0;    // how often answers have told that he joined or left, since a push showed it
  };
  Memory miMemory;
};

}  // namespace cowboy

}  // namespace tableclient
