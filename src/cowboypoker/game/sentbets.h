// The own bets that went out, as long as the room's record may lack them. The player bets on without waiting
// for answers, so each bet counts from its tap on, unless the server refuses it. An accepted one is kept
// here, too, as the answer may come without his record. An example for one cell:
//
//                                                  the record has   miExpected   unrecorded
//   he has bet before                                    100            none           0
//   he taps for 50, and for 20: Add                      100            170           70
//   the 20 are refused; the record gets the 50           150            150            0
//   a push comes that surely has all bets: Settle        150            none           0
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
  void GoOnFrom(const sentbets& aiOld);  // as the player turns the table
  void Clear();                          // with a new hand, or when the own user has left the game

  void Add(int aiPosition, std::int64_t aiAmount);
  void Refuse(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets, std::int64_t aiSentAt);
  void Accept(const RoomInfo& aiAnswer);  // has to name its hand and state: records from then on have the bet
  void Settle(const RoomInfo& aiRecord);  // a push or a whole room: if it surely has all bets, forgets them

  std::int64_t GetBetOn(int aiPosition) const;  // all own bets on a cell, recorded or not
  Exact GetUnrecorded() const;                  // those that the record lacks, on all cells

 private:
  const gameroomcowboy& miRoom;
  // By the cell's position: what the record will have there, unless the server refuses a bet.
  std::map<int, std::int64_t> miExpected;
  std::int64_t miClearedAt = 0;  // the order of the last Clear, which has forgotten the earlier bets
  Moment miSureFrom;             // a record from then or later is sure to hold every accepted bet
};

}  // namespace cowboy
}  // namespace tableclient
