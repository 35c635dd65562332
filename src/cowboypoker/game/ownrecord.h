// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets. Every record
// of the room holds one: that on show, and those of the pushes that wait to be played. What the server has
// written of him last goes into all of them, so the table shows it at once. For that all that tells of him
// comes through here.
//
// But what comes last need not have been written last. Answers come over the web, and may overtake pushes:
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and a bet of 100
//   the client gets      the answer: 900          the push: 1000, which mustn't undo the bet
//
// So for two seconds after an answer, what pushes tell of him is checked, and corrected if it is older. So is
// a whole room, if news of him have come since the client asked for it.
#pragma once

#include "cowboypoker/game/playercowboy.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

class ownrecord {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;
  using Order = std::int64_t;  // numbers all that goes out and comes in: the higher, the later

  explicit ownrecord(gamedeskcowboy& aiDesk) : miDesk(aiDesk) {}
  void GoOnFrom(const ownrecord& aiOld);  // as the player turns the table

  // Call these before the table takes a push or a whole room: they correct what is outdated in it.
  bool TakePush(const RoomInfo& aiPush);  // false: it was outdated
  void TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  // For a whole room that the table doesn't take, as pushes have led further: it may still have news of him.
  void TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  bool TakeAnswer(const RoomInfo& aiAnswer);  // to joining, buying or betting; false: it lacks his record
  void TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt);  // from an answer about the bank
  void LeaveByAnswer();                                                // he has asked to stand up
  void LeaveByPush();                                                  // the server has made him stand up

 private:
  playercowboy GetNewest() const;  // the newest record of the room, on show or waiting
  bool HasAllNews(Order aiAskedAt) const { return aiAskedAt >= miHeardAt; }
  void NoteAnswer(const playercowboy& aiAnswer, Order aiHeardAt);
  void SpreadAnswer(const RoomInfo& aiAnswer);  // without his record: he has left
  void Spread(const playercowboy& aiNews) const;

  gamedeskcowboy& miDesk;
  Order miHeardAt = 0;  // the last news of him: an answer to what was asked for before that may lack them
  // By the steady clock, two seconds after an answer: what pushes tell of him until then
  std::int64_t miChecksUntil = 0;   // doesn't count if it is older than what the table knows
  std::int64_t miIgnoresUntil = 0;  // never counts, as he has joined or left by that answer
};

}  // namespace cowboy
}  // namespace tableclient
