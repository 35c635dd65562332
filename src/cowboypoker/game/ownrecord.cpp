// UpdateSeats calls back with each record of the room: that on show, and those of the waiting pushes.
#include "cowboypoker/game/ownrecord.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient::cowboy {

namespace {
using namespace TavorinCowBoy_pb;

// How he stands in one room record.
struct Standing {
  explicit Standing(const playercowboy& aiUsers)
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}
  bool IsIn() const { return miOwn != nullptr; }
  Exact GetBets() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }
  // Grows with each purchase and each bet: one of 100 turns 1000 into 900 + 2 * 100. So less of it is older,
  // until the payout. Who isn't in has no chips by which to tell.
  Exact GetProgress() const { return miOwn ? miOwn->lremainchip() + 2 * GetBets() : -1; }
  bool IsBehind(const Standing& aiOther) const { return IsIn() && GetProgress() < aiOther.GetProgress(); }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

// A hand's deal and betting are one stretch of the game, and its result is the next: the payout lies between.
std::pair<std::int64_t, int> StretchOf(const playercowboy::RoomInfo& aiRoom) {
  const int tState = aiRoom.egamestate();
  return {aiRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
}

Moment NextDeal(const playercowboy::RoomInfo& aiRoom) {
  return {Amount(Exact{aiRoom.ihandid()} + 1), GAME_STATE_PREFLOP};
}

// Whether what is known of him may replace what another room record says. Never across a payout: his chips
// would tell the win before the cards do, or lack it afterwards.
bool MayReplace(const Standing& aiKnown, const Standing& aiOld) {
  if (StretchOf(aiOld.miRoom) == StretchOf(aiKnown.miRoom)) return true;
  if (aiOld.GetBets() != 0 || aiKnown.GetBets() != 0) return false;  // who has no bets is paid nothing
  // Room records up to the next deal may lack chips that he has bought. Later ones have them, and his losses.
  return MomentOf(aiOld.miRoom) <= NextDeal(aiKnown.miRoom);
}

// Makes a room record show him as he is known to stand.
void PutInto(playercowboy& aiUsers, const Standing& aiKnown) {
  if (!aiKnown.IsIn()) return aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
  if (MayReplace(aiKnown, Standing(aiUsers)))
    aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *aiKnown.miOwn);
}
}  // namespace

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());  // on show, or waiting
  playercowboy tPush(aiPush);
  const Standing tKnown(tNewest), tPushed(tPush);
  // Of a later hand or state than every answer, or with more bets of all users: it was written after them.
  if (MomentOf(*aiPush) > miMemory.miLatestAnswer) {
    miMemory.miUnconfirmedSwitches = 0;
    Spread(tPush);
    return true;
  }
  // Else an answer may have overtaken the push. Say one has told that he joined: a push without him is older
  // than that answer, and the first push with him confirms it. If he has left again since, a push without him
  // may be older than both answers: then only a later moment, as above, confirms them.
  const bool tConfirms = miMemory.miUnconfirmedSwitches == 1 && tPushed.IsIn() == tKnown.IsIn();
  if (tConfirms) miMemory.miUnconfirmedSwitches = 0;
  const bool tIsOutdated = miMemory.miUnconfirmedSwitches > 0 || tPushed.IsBehind(tKnown);
  tIsOutdated ? PutInto(tPush, tKnown) : Spread(tPush);
  return !tIsOutdated;
}

void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  if (aiAskedAt >= miMemory.miHeardAt) return BeginFrom(aiRoom, aiAskedAt);
  // There was news of him after the room was asked for. The server may have written the room before or after.
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  playercowboy tRoom(aiRoom);
  const Standing tKnown(tNewest), tNews(tRoom);
  const bool tIsInDoubt = tNews.IsIn() != tKnown.IsIn();  // he has joined or left: before the room, or after?
  if (tIsInDoubt || tNews.IsBehind(tKnown)) PutInto(tRoom, tKnown);
  const bool tHandsBeganAnew = aiRoom->ihandid() < tKnown.miRoom.ihandid();  // the server was restarted
  if (tHandsBeganAnew) miMemory.miLatestAnswer = {};
  NoteAnswer(tRoom.GetStateStandby(), MomentOf(*aiRoom).value_or(Moment()));
  if (tIsInDoubt) miDesk.GetRequests().AskForRoom();  // the next room is newer, and tells
}

void ownrecord::TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const bool tIsBetweenHands = !MomentOf(*aiRoom);  // then nothing tells which pushes are newer
  if (tIsBetweenHands || aiAskedAt < miMemory.miHeardAt) return;
  BeginFrom(aiRoom, aiAskedAt);
  Spread(playercowboy(aiRoom));
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer) {
  const playercowboy tAnswer(aiAnswer);
  if (!tAnswer.GetStateStandby()) return false;
  const auto tNewest = miDesk.GetRoomStateMgr()->GetNewestRoomInfo();
  // Without a hand or a state it may have overtaken pushes: only those after the next deal are surely newer.
  NoteAnswer(true, MomentOf(*aiAnswer).value_or(NextDeal(*tNewest)));
  // Its chips then count as those of the newest room record: no payout lies between.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tNewest->ihandid());
    aiAnswer->set_egamestate(tNewest->egamestate());
  }
  Spread(tAnswer);
  return true;
}

// The answer doesn't name its hand. But who has no bets, in it and in the room, is paid nothing between them.
void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (aiAskedAt < miMemory.miHeardAt || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  // The answer names no hand, and may have overtaken pushes, as in TakeAnswer.
  NoteAnswer(false, NextDeal(*miDesk.GetRoomStateMgr()->GetNewestRoomInfo()));
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miMemory = {};  // pushes come in the order in which they were written: those that follow are newer
  TakeOut();
}

void ownrecord::BeginFrom(const RoomInfo& aiRoom, Order aiAskedAt) {
  miMemory.miHeardAt = aiAskedAt;
  // The room has all that answers have told. But switches stay unconfirmed: older pushes may still follow.
  miMemory.miLatestAnswer = {};
  NoteAnswer(playercowboy(aiRoom).GetStateStandby(), MomentOf(*aiRoom).value_or(Moment()));
}

void ownrecord::NoteAnswer(bool aiIsIn, const Moment& aiAt) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  if (tNewest.GetStateStandby() != aiIsIn) ++miMemory.miUnconfirmedSwitches;
  miMemory.miLatestAnswer = std::max(miMemory.miLatestAnswer, aiAt);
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
