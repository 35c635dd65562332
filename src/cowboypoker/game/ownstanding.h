// How the own user stands in one record of the room: whether he is in, his chips and his bets. ownrecord
// compares news of him, which may be outdated, with the table's records: the newer goes into the older.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient::cowboy {

class ownstanding {
 public:
  explicit ownstanding(const playercowboy& aiUsers)  // of a record that has to live as long as this
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}

  bool IsIn() const { return miOwn != nullptr; }
  Exact GetBets() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }
  // With no payout between the two records: whether he is in, but lacks a bet or bought chips of the other.
  bool IsBehind(const ownstanding& aiOther) const { return IsIn() && GetProgress() < aiOther.GetProgress(); }
  // Makes another record of the room show him as this one does. But if he is in by this record, that one is
  // left alone in two cases: he may have been paid between the two, or that one is surely newer.
  void PutInto(playercowboy& aiUsers) const {
    if (!IsIn()) return aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
    const ownstanding tOther(aiUsers);
    if (MayBePaidBetween(tOther) || IsSurelyOlderThan(tOther)) return;
    aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *miOwn);
  }

 private:
  // Grows with each purchase and each bet: a bet of 100 turns 1000 into 900 + 2 * 100. So of two records
  // between which no payout lies, the one with less is older. -1: who isn't in has no chips by which to tell.
  Exact GetProgress() const { return miOwn ? miOwn->lremainchip() + 2 * GetBets() : -1; }

  // A hand's deal and betting are one stretch of the game, its result is the next. Between those he is paid.
  std::pair<std::int64_t, int> GetStretch() const {
    using namespace TavorinCowBoy_pb;
    const int tState = miRoom.egamestate();
    return {miRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
  }

  // Who has no bets is paid nothing. Else his chips of one record would be wrong in the other:
  //
  //   the betting: 900, and 100 on a cell    the result: the cell has won, and he has 1100
  bool MayBePaidBetween(const ownstanding& aiOther) const {
    const bool tHasBets = GetBets() != 0 || aiOther.GetBets() != 0;
    return tHasBets && GetStretch() != aiOther.GetStretch();
  }
  // ownrecord writes answers into older records, too. So this one may know more of him than a later one, up
  // to LastOvertaken, the next hand's deal. But a record from after that has every such answer already.
  bool IsSurelyOlderThan(const ownstanding& aiOther) const {
    return MomentOf(aiOther.miRoom) > LastOvertaken(miRoom);
  }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

}  // namespace tableclient::cowboy
