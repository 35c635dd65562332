// The header has the rules. UpdateSeats changes the room record on show, and those of the waiting pushes.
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
  Exact GetStakes() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }
  Exact GetProgress() const { return miOwn ? miOwn->lremainchip() + 2 * GetStakes() : -1; }
  // Who isn't in has no chips by which to tell.
  bool IsBehind(const Standing& aiOther) const { return IsIn() && GetProgress() < aiOther.GetProgress(); }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

// Within a stretch of the game there is no payout. A hand has two: deal and betting, and the result.
std::pair<std::int64_t, int> StretchOf(const playercowboy::RoomInfo& aiRoom) {
  const int tState = aiRoom.egamestate();
  return {aiRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
}

// An answer that names no hand may have overtaken some pushes. So it counts as late as the deal after aiRoom.
Moment NextDeal(const playercowboy::RoomInfo& aiRoom) {
  return {Amount(Exact{aiRoom.ihandid()} + 1), GAME_STATE_PREFLOP};
}

// Makes a room record show him as he is known to stand, unless a payout lies between.
void PutInto(playercowboy& aiUsers, const Standing& aiKnown) {
  if (!aiKnown.IsIn()) return aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
  const Standing tOld(aiUsers);
  if (StretchOf(aiKnown.miRoom) != StretchOf(tOld.miRoom)) {
    const bool tIsPaidBetween = aiKnown.GetStakes() != 0 || tOld.GetStakes() != 0;
    // Up to the next deal a push may lack bought chips. Later ones have them, and what he has lost since.
    const bool tHasAllChips = MomentOf(tOld.miRoom) > NextDeal(aiKnown.miRoom);
    if (tIsPaidBetween || tHasAllChips) return;
  }
  aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *aiKnown.miOwn);
}
}  // namespace

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());  // on show, or waiting
  playercowboy tPush(aiPush);
  const Standing tKnown(tNewest), tNews(tPush);
  const bool tIsLater = MomentOf(*aiPush) > miMemory.miAnsweredMoment;  // false between two hands
  // If he has left and joined again, even a push that shows him in may be from before both.
  const bool tShowsTheMove = miMemory.miUnseenMoves == 1 && tNews.IsIn() == tKnown.IsIn();
  if (tIsLater || tShowsTheMove) miMemory.miUnseenMoves = 0;
  const bool tLacksMove = miMemory.miUnseenMoves > 0;
  const bool tIsOlder = !tIsLater && (tLacksMove || tNews.IsBehind(tKnown));
  tIsOlder ? PutInto(tPush, tKnown) : Spread(tPush);  // corrects this push, or the records before it
  return !tIsOlder;
}

void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  if (aiAskedAt >= miMemory.miHeardAt) return BeginFrom(aiRoom, aiAskedAt);
  // He has been heard of since, but the room may have been written after that: only his progress tells.
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  playercowboy tRoom(aiRoom);
  const Standing tKnown(tNewest), tNews(tRoom);
  const bool tIsInDoubt = tNews.IsIn() != tKnown.IsIn();  // then either may be right
  if (tIsInDoubt || tNews.IsBehind(tKnown)) PutInto(tRoom, tKnown);
  const bool tHandsBeganAnew = aiRoom->ihandid() < tKnown.miRoom.ihandid();  // the server was restarted
  if (tHandsBeganAnew) miMemory.miAnsweredMoment = {};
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
  NoteAnswer(true, MomentOf(*aiAnswer).value_or(NextDeal(*tNewest)));
  // Without a hand or a state it counts as written with the newest room record.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tNewest->ihandid());
    aiAnswer->set_egamestate(tNewest->egamestate());
  }
  Spread(tAnswer);
  return true;
}

// The answer doesn't name its hand. But without stakes, in it and in the room, no payout lies between.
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

// The room has all that answers have told: of the moments only its own counts on.
void ownrecord::BeginFrom(const RoomInfo& aiRoom, Order aiAskedAt) {
  miMemory.miHeardAt = aiAskedAt;
  miMemory.miAnsweredMoment = {};
  NoteAnswer(playercowboy(aiRoom).GetStateStandby(), MomentOf(*aiRoom).value_or(Moment()));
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
