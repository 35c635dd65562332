// The own user's record at a cowboy table: whether he is in, his chips, and his accepted bets. Every record
// of the room holds one: that on show, and those of the pushes that wait to be played. What the server has
// written of him last goes into all of them, so the table shows it at once. For that the protocol centre
// brings here all that tells of him. What comes last need not have been written last:
//
//   news of him               is outdated if                              then
//   a push                    an answer has overtaken it                  it is corrected by what is known
//   a whole room              he was heard of since it was asked for      the same
//   a room passed by pushes   that, or it is from between two hands       it is ignored
//   a list of the bankers     he was heard of since it was asked for      it is ignored
//   an answer to him          never: the protocol centre drops outdated ones before
#pragma once

#include "cowboypoker/game/answersahead.h"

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
  bool TakePush(const RoomInfo& aiPush);                   // false: it was outdated, and settles no sent bets
  void TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt);  // the table then begins anew from that room
  // For a whole room that the table doesn't take, as pushes have led further: it may still have news of him.
  void TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt);
  bool TakeAnswer(const RoomInfo& aiAnswer);  // to joining, buying or betting; false: it lacks his record
  void TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt);  // his record from their list
  void LeaveByAnswer();                                                // he has asked to stand up
  void LeaveByPush();                                                  // the server has made him stand up

 private:
  playercowboy GetNewest() const;  // the newest record of the room, on show or waiting
  bool HasAllNews(Order aiAskedAt) const { return aiAskedAt >= miHeardAt; }  // he wasn't heard of since
  void Correct(playercowboy& aiRoom);
  void SpreadAnswer(const RoomInfo& aiAnswer);  // a record without him: he has left
  // Puts news that aren't outdated into all room records but those that have more. If he has left by them,
  // his bets on their way are forgotten, too.
  void Spread(const playercowboy& aiNews, Order aiHeardAt);

  gamedeskcowboy& miDesk;
  Order miHeardAt = 0;   // the last news of him: what was asked for before that may lack them
  answersahead miAhead;  // is told of each answer and whole room, and tells which pushes they have overtaken
};

}  // namespace cowboy
}  // namespace tableclient
