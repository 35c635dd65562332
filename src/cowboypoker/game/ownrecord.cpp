// Compares records of the room: what each tells of the own user, and when. UpdateSeats changes them all.
#include "cowboypoker/game/ownrecord.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient::cowboy {

namespace {

using namespace TavorinCowBoy_pb;

// The own record as it stands in a record of the room.
struct Standing {
  explicit Standing(const playercowboy& aiUsers)
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}
  bool IsIn() const { return miOwn != nullptr; }
  Exact GetStakes() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }
  // Within a hand the newer record has more: a bet moves its chips to the stakes, which count twice.
  Exact GetProgress() const { return miOwn ? miOwn->lremainchip() + 2 * GetStakes() : -1; }
  // Who isn't in has no chips by which to tell.
  bool IsBehind(const Standing& aiOther) const { return IsIn() && GetProgress() < aiOther.GetProgress(); }
  // The stretch of the game in which no payout lies: deal and betting are one.
  std::pair<std::int64_t, int> GetStretch() const {
    const int tState = miRoom.egamestate();
    return {miRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
  }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

// An answer that doesn't say when it was written may be as late as this: pushes up to then may be older.
Moment NextDeal(const playercowboy::RoomInfo& aiRoomInfo) {
  return {Amount(Exact{aiRoomInfo.ihandid()} + 1), GAME_STATE_PREFLOP};
}

// Whether the own record of one room may stand in another, too.
bool CanCross(const Standing& aiFrom, const Standing& aiTo) {
  if (aiFrom.GetStretch() == aiTo.GetStretch()) return true;
  const bool tIsPaidBetween = aiFrom.GetStakes() != 0 || aiTo.GetStakes() != 0;
  if (tIsPaidBetween) return false;
  // The next deal may have been written before the answer, and lack the chips that were bought. Later records
  // have them, and what was lost since. (A room from between two hands counts as the earliest.)
  return MomentOf(aiTo.miRoom) <= NextDeal(aiFrom.miRoom);
}

// Makes another record show what is known of him: that he is out, or his seat, if no payout lies between.
void PutInto(playercowboy& aiUsers, const Standing& aiKnown) {
  if (!aiKnown.IsIn()) {
    aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
  } else if (CanCross(aiKnown, Standing(aiUsers))) {
    aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *aiKnown.miOwn);
  }
}

}  // namespace

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());  // the table's or a queued one
  playercowboy tPush(aiPush);
  const Standing tKnown(tNewest), tNews(tPush);
  const bool tIsSurelyNewer = MomentOf(*aiPush) > miMemory.miAnsweredMoment;  // never from between two hands
  bool tIsOlder = false;
  if (tIsSurelyNewer) {
    miMemory.miUnseenMoves = 0;
  } else {
    const bool tShowsLastMove = tNews.IsIn() == tKnown.IsIn();  // but of two, it may be from before both
    if (tShowsLastMove && miMemory.miUnseenMoves == 1) miMemory.miUnseenMoves = 0;
    tIsOlder = miMemory.miUnseenMoves > 0 || tNews.IsBehind(tKnown);
  }
  if (tIsOlder) {
    PutInto(tPush, tKnown);
  } else {
    Spread(tPush);  // into the records before it: it isn't queued yet
  }
  return !tIsOlder;
}

bool ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  playercowboy tRoom(aiRoom);
  const Moment tMoment = MomentOf(*aiRoom).value_or(Moment());
  if (aiAskedAt >= miMemory.miHeardAt) {  // nothing newer is known of him
    miMemory.miHeardAt = aiAskedAt;
    miMemory.miAnsweredMoment = {};  // the room has what they told, and so have the pushes after it
    NoteAnswer(tRoom.GetStateStandby(), tMoment);
    return true;
  }
  // He has been heard of since: what is known of him goes into a room that says otherwise or less.
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  const Standing tKnown(tNewest), tNews(tRoom);
  const bool tIsSure = tNews.IsIn() == tKnown.IsIn();  // else either may be right
  if (!tIsSure || tNews.IsBehind(tKnown)) PutInto(tRoom, tKnown);
  const bool tHandsBeganAnew = aiRoom->ihandid() < tKnown.miRoom.ihandid();  // at the server, from 1
  if (tHandsBeganAnew) miMemory.miAnsweredMoment = {};
  NoteAnswer(tRoom.GetStateStandby(), tMoment);
  return tIsSure;
}

void ownrecord::TakeOlderRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  if (!MomentOf(*aiRoom) || aiAskedAt < miMemory.miHeardAt) return;
  TakeRoom(aiRoom, aiAskedAt);
  Spread(playercowboy(aiRoom));  // the table doesn't take it, but what it tells of him
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer) {
  const playercowboy tAnswer(aiAnswer);
  if (!tAnswer.GetStateStandby()) return false;
  const auto tNewest = miDesk.GetRoomStateMgr()->GetNewestRoomInfo();
  NoteAnswer(true, MomentOf(*aiAnswer).value_or(NextDeal(*tNewest)));
  // One that doesn't say when it was written is put beside the newest record.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tNewest->ihandid());
    aiAnswer->set_egamestate(tNewest->egamestate());
  }
  Spread(tAnswer);
  return true;
}

void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (aiAskedAt < miMemory.miHeardAt || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetStakes() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  NoteAnswer(false, NextDeal(*miDesk.GetRoomStateMgr()->GetNewestRoomInfo()));
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miMemory = {};  // the pushes keep their order: those that follow are newer
  TakeOut();
}

void ownrecord::NoteAnswer(bool aiIsIn, const Moment& aiAt) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  if (tNewest.GetStateStandby() != aiIsIn) ++miMemory.miUnseenMoves;
  miMemory.miAnsweredMoment = std::max(miMemory.miAnsweredMoment, aiAt);
}

void ownrecord::Spread(const playercowboy& aiNews) {
  if (!aiNews.GetStateStandby()) return TakeOut();
  miMemory.miHeardAt = NextOrder();
  miDesk.UpdateSeats([tNews = Standing(aiNews)](playercowboy& aiUsers) {
    if (Standing(aiUsers).GetProgress() <= tNews.GetProgress()) PutInto(aiUsers, tNews);
  });
}

void ownrecord::TakeOut() {
  miMemory.miHeardAt = NextOrder();
  miDesk.GetGameRoom()->miSentBets.Clear();
  miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  miDesk.UpdateSeats([](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(GetSelfUuid()); });
}

}  // namespace tableclient::cowboy
