// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets.
//
// It lives where everybody's does, in the room's records: the one on show, and those of the pushes that wait
// to be played. Every push of the room brings it, and most answers do. The newest goes into all of them.
//
// Pushes keep their order, but an answer may overtake them, or another answer. So a push that was written up
// to the moment of an answer may be older than that. Two rules tell, and a third keeps the win a secret:
//
//   Chips    From a deal to its payout nobody takes back bets or chips, so the newer record is that with more
//            chips + 2 * stakes. (A purchase adds to the chips. A bet of 100 makes 900 and 100 of 1000: that
//            is 1100.)
//   In, out  Once an answer has told that he has joined or left, such pushes don't count until one shows it.
//            If he has done both at once, that one may be from before both: only a later moment tells.
//   Payouts  No record goes across one, or the chips would tell the win before the cards do. Who has nothing
//            at stake has no payout to wait for.
//
// If a server numbers its hands from 1 again, the centre asks for the whole room, which counts nonetheless.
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
  // been heard of since it was asked for. (A push that didn't count told nothing.)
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
    Moment miAnsweredMoment;  // the latest that an answer was from: a push from up to then may be older
    int miUnseenMoves = 0;    // in and out, that answers have told and no push has shown
  };
  Memory miMemory;
};

}  // namespace cowboy

}  // namespace tableclient
