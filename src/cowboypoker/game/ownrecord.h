// The own user's record at a cowboy table: whether he is in, his chips, and his bets.
//
// It lives where everybody's does: in the room's records, the one on show and those that wait for their turn.
// It comes with every push of the room, and with most answers. The pushes keep their order, but an answer may
// overtake them and other answers. Then the record tells its age: from a deal to its payout nobody takes back
// bets or chips, so of two records the newer one has the larger sum of chips and twice the stakes. It is
// taken whole, and never across a payout, or the chips would tell the win before the cards do.
#pragma once

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gamedeskcowboy;

namespace cowboy {

class ownrecord {
 public:
  using RoomInfo = std::shared_ptr<playercowboy::RoomInfo>;

  explicit ownrecord(gamedeskcowboy& aiDesk) : miDesk(aiDesk) {}

  // News of the whole room, before the table takes them: a push, or the answer at hand. Where they are older
  // than what is known of the own user, that is put into them.
  void TakePush(const RoomInfo& aiPush);
  void TakeRoom(const RoomInfo& aiRoom);
  // An answer that tells of him alone. False: it doesn't.
  bool TakeAnswer(const RoomInfo& aiAnswer);
  void TakeBankers(const playercowboy::Seat& aiOwn);  // which doesn't say when it was written
  void Leave(bool aiIsAnswer);                        // else a push has told it

  bool IsNewest() const;  // the answer at hand was asked for after the last news of him

 private:
  void Spread(const playercowboy& aiNews);  // into all records that are older

  gamedeskcowboy& miDesk;
  openrequests::Order miHeardAt = 0;
  Moment miAnsweredAt;       // up to then, a push may have been written before the last answer
  bool miIsNewSeat = false;  // by that answer; no push has confirmed it yet
};

}  // namespace cowboy

}  // namespace tableclient
