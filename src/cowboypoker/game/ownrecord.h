// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets.
//
// It lives where everybody's does, in the room's records: the one on show, and those of the pushes that wait
// to be played. Every push of the room brings it, and most answers do. The newest goes into all of them, so
// that the player needn't wait for those pushes to see it.
//
// Pushes keep their order, but an answer may overtake them, or another answer. So a push is surely newer than
// the answers only if it is from a later moment of the game. Else two signs tell that it is older:
//
//   Chips    It has less of chips + 2 * stakes. From a deal to its payout nobody takes back bets or chips: a
//            bet of 100 makes 900 + 2 * 100 of 1000, and a purchase adds to the chips.
//   In, out  An answer has told that he joined or left, and the push doesn't show it yet. If answers have
//   told
//            of more than one such move, it is taken for older even if it shows the last: it may be from
//            before them all.
//
// And no record goes across a payout, or the chips would tell the win before the cards do. Only who has
// nothing at stake has none to wait for.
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

  // Before the table takes a push or a whole room, which was asked for at aiAskedAt: puts into it what is
  // known of the own user, if newer.
  bool TakePush(const RoomInfo& aiPush);                   // false: what it tells of him is older
  bool TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);  // false: only the next one can tell if he is in
  // The table shows more than this room, and doesn't take it. Of him it tells all the same, unless he has
  // been heard of since it was asked for.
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
    Moment miAnsweredMoment;  // the latest that an answer was from
    int miUnseenMoves = 0;    // how often answers have told that he joined or left, since a push showed it
  };
  Memory miMemory;
};

}  // namespace cowboy

}  // namespace tableclient
