// The own bets that went out, as long as the room's record may lack them. The player bets on without waiting
// for answers, so each bet counts from its tap on, unless the server refuses it. An example for one cell:
//   the record has 100, and he taps for 50   Add: he has 150 there, of which 50 are unrecorded
//   the server accepts the bet               ownrecord.h writes it into the record: nothing is unrecorded
//   a push comes that is sure to have it     Settle: forgets the 150, and only the record counts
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
  void Clear();                          // with a new hand, or when the own user has left the game

  void Add(int aiPosition, std::int64_t aiAmount);
  void Refuse(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets, std::int64_t aiSentAt);
  void Accept(const RoomInfo& aiAnswer);  // has to name its hand and state
  void Settle(const RoomInfo& aiRecord);  // of a push, or a whole room: clears the bets if it shows them all

  std::int64_t GetBetOn(int aiPosition) const;  // all own bets on a cell, recorded or not
  Exact GetUnrecorded() const;                  // those that the record lacks, on all cells

 private:
  const gameroomcowboy& miRoom;
  std::map<int, std::int64_t> miBets;  // by the cell's position: all own bets there, the recorded ones too
  std::int64_t miClearedAt = 0;        // the order of the last Clear, which has forgotten the earlier bets
  Moment miSureFrom;                   // a record from then or later is sure to hold every accepted bet
};

}  // namespace cowboy

}  // namespace tableclient
