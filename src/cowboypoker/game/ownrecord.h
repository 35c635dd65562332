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
// that they can't, so each such answer is counted, until a push confirms it. Here is one evening. Each line
// has the next order; his later requests are left out:
//
//       goes out, or comes in                           miNewsAt   miOvertaken       miUnconfirmed
//    1  he asks to enter the room                           0      none              0
//    2  the room: he isn't in                               1      hand 7, betting   0
//    3  the answer to joining: he is in                     3      hand 7, betting   1
//    4  a push from before that: he isn't in                3      hand 7, betting   1   is older
//    5  a push: he is in                                    5      none              0   confirms the answer
//    6  the answer to buying: he has 1000                   6      hand 7, betting   0
//    7  a push from before that: he has nothing             6      hand 7, betting   0   is older
//    8  the answer to betting: 900, and a bet of 100        8      hand 7, betting   0
//    9  a push, hand 7's result: 1100                       9      hand 7, betting   0   is of a later moment
//   10  the answer to leaving, which names no hand         10      hand 8, deal      1
//   11  a push from before that: he is in                  10      hand 8, deal      1   is older
//   12  a push, hand 8's deal: he isn't in                 12      none              0   confirms the answer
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
  // The last news of him: what was asked for before that may lack them. A push, or the answer to what he does
  // (join, leave, buy, bet), dates them by when it comes, as that was done some time before. A whole room, or
  // an answer from the bank, only tells how he stands: of two, the one that was asked for later is newer. So
  // these date the news by their question.
  Order miNewsAt = 0;
  Moment miOvertaken;     // pushes up to this moment of the game may be older than an answer
  int miUnconfirmed = 0;  // so many answers have let him join or leave, and no push has confirmed it yet
};

}  // namespace cowboy
}  // namespace tableclient
