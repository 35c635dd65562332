// Keeps the own user up to date at a cowboy table: whether he is in, his chips, and his accepted bets. Every
// record of the room tells that: the one on show, and those of the pushes that wait to be played. So what the
// server has written of him last is put into all of them, and the table shows it at once.
//
// But what comes last need not have been written last. Answers come over the web, and may overtake pushes:
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and a bet of 100
//   the client gets      the answer: 900          the push: 1000, which mustn't undo the bet
//
// So a push is corrected if it is older. One from a later moment of the game (moment.h) than the answers
// never is. Up to that moment his chips and bets tell, as long as no answer has let him join or leave. After
// that they can't, so each such answer is counted, until a push confirms it:
//
//   the client gets                           unconfirmed    the push
//   the answer: he has left                        1
//   a push from before that: he is in              1         is older
//   a push from after it: he is out                0         counts
//
// A whole room is corrected if news of him have come since the client asked for it.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

class ownrecord {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;
  using Order = std::int64_t;  // numbers all that goes out and comes in: the higher, the later

  explicit ownrecord(gamedeskcowboy& aiDesk) : miDesk(aiDesk) {}
  void GoOnFrom(const ownrecord& aiOld);  // as the player turns the table

  // To joining, buying or betting; false: it doesn't tell of him.
  bool TakeAnswer(const RoomInfo& aiAnswer, Order aiAskedAt);
  void LeaveByAnswer(Order aiAskedAt);  // he has asked to stand up
  void LeaveByPush();                   // the server has made him stand up
  void TakeBankAnswer(const playercowboy::Seat& aiOwn, Order aiAskedAt);
  // Call these two before the table takes a push or a whole room: they correct what is older there.
  bool TakePush(const RoomInfo& aiPush);  // false: what it told of him was older
  void TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  // For a whole room that the table doesn't take, as pushes have led further: it may still have news of him.
  void TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt);

 private:
  playercowboy GetNewest() const;  // the newest record of the room, on show or waiting
  bool HasNewsSince(Order aiAskedAt) const { return miNewsAt > aiAskedAt; }
  void NoteAnswer(const playercowboy& aiAnswer, const Moment& aiOvertaken, bool aiIsLatest);
  void NoteRoom(const playercowboy& aiRoom, Order aiAskedAt);
  void Spread(const playercowboy& aiNews) const;                 // into the table's records
  void SpreadAnswer(const RoomInfo& aiAnswer, Order aiAskedAt);  // notes it before

  gamedeskcowboy& miDesk;
  Order miNewsAt = 0;     // the last news of him: an answer to what was asked for before that may lack them
  Moment miOvertaken;     // pushes up to this moment of the game may be older than an answer
  int miUnconfirmed = 0;  // so many answers have let him join or leave, and no push has confirmed it yet
};

}  // namespace cowboy
}  // namespace tableclient
