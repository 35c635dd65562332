// The own user's record at a cowboy table: whether he is in, his chips, and his stakes (the accepted bets).
// Every room record has one: that on show, and those of the pushes that wait to be played. The newest that is
// known of him goes into all of them at once, so he needn't wait until those pushes have played.
//
// Which is the newest? Pushes come in the order in which they were written, but an answer overtakes some:
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and 100 at stake
//   the client gets      the answer: 900          the push: 1000, which is older and mustn't undo the bet
//
// So TakePush asks three questions, and the first "yes" decides. Without one the push is newer.
//
//   Is it later?          Newer: it is from a later hand or state than every answer, or has more bets.
//   Does it lack a move?  Older: by an answer he has joined or left, and the push doesn't show that yet.
//   Is he behind in it?   Older: his chips + 2 * stakes are less than is known. Until the payout that sum
//                         only grows: a bet of 100 turns 1000 into 900 + 2 * 100 = 1100.
//
// A whole room is newer if nothing has been heard of him since it was asked for. No record of his goes across
// a payout, or the chips would tell the win before the cards do.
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

  // Before the table takes a push or a whole room: if that is older, what is known of him is put into it.
  bool TakePush(const RoomInfo& aiPush);  // false: it is older
  void TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  // The table has passed this whole room, and doesn't take it. Of him it may still tell the newest.
  void TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  bool TakeAnswer(const RoomInfo& aiAnswer);  // to joining, buying or betting; false: it lacks his record
  void TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt);  // from an answer about the bank
  void LeaveByAnswer();                                                // he has asked to stand up
  void LeaveByPush();                                                  // the server has made him stand up

 private:
  void BeginFrom(const RoomInfo& aiRoom, Order aiAskedAt);  // which is newer than all answers
  void NoteAnswer(bool aiIsIn, const Moment& aiAt);         // call it before Spread, which hides a move
  void Spread(const playercowboy& aiNews);                  // into all room records, unless one has more
  void TakeOut();                                           // of all room records

  gamedeskcowboy& miDesk;
  struct Memory {
    Order miHeardAt = 0;      // the last news of him; of a whole room, when it was asked for
    Moment miAnsweredMoment;  // the latest of all answers
    int miUnseenMoves = 0;    // how often he has joined or left by answers and whole rooms, but no push yet
  };
  Memory miMemory;
};

}  // namespace cowboy

}  // namespace tableclient
