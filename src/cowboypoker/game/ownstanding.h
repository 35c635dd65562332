// How the own user stands in one record of the room: whether he is in, his chips and his bets. An answer may
// come before pushes that were written earlier. So when there is news of him, ownrecord compares how he
// stands in that and in the records that the table has, and corrects what is outdated. A playercowboy reads
// and changes the users in a record, which its GetSeatsOf gives.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient::cowboy {

// How far an answer may have overtaken pushes, if it doesn't say when it was written: up to the next deal. A
// deal lasts seconds, and no push is taken to be that late: a later answer would come after the deal's push.
//
//   the server writes    hand 7    the deal of hand 8    the answer            the betting of hand 8
//   the client gets      hand 7    the answer            the deal of hand 8    the betting of hand 8
inline Moment LastOvertaken(const playercowboy::RoomInfo& aiNewest) {
  return {Amount(Exact{aiNewest.ihandid()} + 1), TavorinCowBoy_pb::GAME_STATE_PREFLOP};
}

class ownstanding {
 public:
  explicit ownstanding(const playercowboy& aiUsers)  // of a record that has to live as long as this
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}

  bool IsIn() const { return miOwn != nullptr; }
  Exact GetBets() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }
  // Whether he is in, but lacks a bet or bought chips that the other record has.
  bool IsBehind(const ownstanding& aiOther) const { return IsIn() && GetProgress() < aiOther.GetProgress(); }
  // Makes another record show him as he stands here, unless a payout lies between the two.
  void PutInto(playercowboy& aiUsers) const {
    if (!IsIn()) return aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
    if (MayReplace(ownstanding(aiUsers))) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *miOwn);
  }

 private:
  // Grows with each purchase and each bet: a bet of 100 turns 1000 into 900 + 2 * 100. So of two records
  // between which no payout lies, the one with less is older. -1: who isn't in has no chips by which to tell.
  Exact GetProgress() const { return miOwn ? miOwn->lremainchip() + 2 * GetBets() : -1; }

  // A hand's deal and betting are one stretch of the game, its result is the next: the payout lies between.
  std::pair<std::int64_t, int> GetStretch() const {
    using namespace TavorinCowBoy_pb;
    const int tState = miRoom.egamestate();
    return {miRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
  }

  // Whether the news of him, in this record, may go into the one to correct, aiOther. Never across a payout:
  // his chips would tell the win before the cards do, or lack it afterwards. But who has no bets is paid
  // nothing. Say the news is of hand 7: he has bought chips. Then a record to correct
  //
  //   up to the deal of hand 8         may have been written before the purchase: it gets the chips
  //   from the betting of hand 8 on    was written after it, and has what is left of them: it stays as it is
  bool MayReplace(const ownstanding& aiOther) const {
    if (GetStretch() == aiOther.GetStretch()) return true;
    if (GetBets() != 0 || aiOther.GetBets() != 0) return false;
    return MomentOf(aiOther.miRoom) <= LastOvertaken(miRoom);
  }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

}  // namespace tableclient::cowboy
