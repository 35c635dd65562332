// The own bets that went out, as long as the room's record may lack them. The player bets on without waiting
// for answers: so each counts from its tap on, until the server refuses it.
#pragma once

#include <map>

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gameroomcowboy;

namespace cowboy {

class sentbets {
 public:
  using RoomInfo = playercowboy::RoomInfo;

  explicit sentbets(const gameroomcowboy& aiRoom) : miRoom(aiRoom) {}
  void GoOnFrom(const sentbets& aiOld);  // in a table that is built anew
  void Clear();

  void Add(int aiPosition, std::int64_t aiAmount);
  void Refuse(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets, std::int64_t aiSentAt);
  void Accept(const RoomInfo& aiAnswer);  // which has a hand and a state
  void Settle(const RoomInfo& aiRecord);  // a push or a whole room: it may show what came of all bets

  std::int64_t GetBetOn(int aiPosition) const;  // all own bets on a cell, recorded or not
  Exact GetUnrecorded() const;                  // those that the record lacks, on all cells

 private:
  const gameroomcowboy& miRoom;
  std::map<int, std::int64_t> miBets;  // by the cell's position: the sum there, once all have arrived
  std::int64_t miClearedAt = 0;        // an openrequests::Order: what was sent earlier doesn't count any more
  Moment miSureFrom;                   // a record from then or later is sure to hold every accepted bet
};

}  // namespace cowboy

}  // namespace tableclient
