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
  std::pair<std::int64_t, int> GetPart() const {  // of the hand: no payout lies within one
    const int tState = miRoom.egamestate();
    return {miRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
  }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};

// An answer that doesn't say when it was written may be as late as this.
Moment NextDeal(const playercowboy::RoomInfo& aiRoomInfo) {
  return {Amount(Exact{aiRoomInfo.ihandid()} + 1), GAME_STATE_PREFLOP};
}

// Whether the own record of one room may stand in another, too: whether no payout lies between them.
bool CanCross(const Standing& aiFrom, const Standing& aiTo) {
  if (aiFrom.GetPart() == aiTo.GetPart()) return true;
  if (aiFrom.GetStakes() != 0 || aiTo.GetStakes() != 0) return false;
  // The next deal may have been written before the answer, and lack the chips that were bought. Later records
  // have them, and what was lost since. (A room from between two hands counts as the earliest.)
  return MomentOf(aiTo.miRoom) <= NextDeal(aiFrom.miRoom);
}

// What is known of him goes into a record that is older, or lacks him.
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
  const bool tIsNewer = MomentOf(*aiPush) > miMemory.miAnsweredMoment;  // never, from between two hands
  const bool tShowsMove = miMemory.miUnseenMoves == 1 && tNews.IsIn() == tKnown.IsIn();
  if (tIsNewer || tShowsMove) miMemory.miUnseenMoves = 0;
  const bool tHasLess = tNews.IsIn() && tNews.GetProgress() < tKnown.GetProgress();
  const bool tIsOlder = !tIsNewer && (miMemory.miUnseenMoves > 0 || tHasLess);
  miMemory.miHeardAt = NextOrder();
  if (tIsOlder) {
    PutInto(tPush, tKnown);
  } else if (tNews.GetProgress() != tKnown.GetProgress()) {
    Spread(tPush);  // into the records before it: it isn't queued yet
  }
  return !tIsOlder;
}

bool ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  playercowboy tRoom(aiRoom);
  const Standing tKnown(tNewest), tNews(tRoom);
  // If it and the news that have overtaken it disagree on whether he is in, either may be right.
  const bool tIsInDoubt = IsOvertaken(aiAskedAt) && tNews.IsIn() != tKnown.IsIn();
  if (IsOvertaken(aiAskedAt) && (tIsInDoubt || tNews.GetProgress() < tKnown.GetProgress()))
    PutInto(tRoom, tKnown);
  // The server has begun anew, or the table wouldn't take the room.
  if (aiRoom->ihandid() < tNewest.GetSeatsOf()->ihandid()) miMemory.miAnsweredMoment = {};
  NoteAnswer(MomentOf(*aiRoom).value_or(Moment()), aiAskedAt);
  NoteMove(tRoom.GetStateStandby());
  miMemory.miHeardAt = std::max(miMemory.miHeardAt, aiAskedAt);
  return !tIsInDoubt;
}

void ownrecord::TakeOlderRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const auto tMoment = MomentOf(*aiRoom);
  // Until a push shows his last move, none is believed about him. This room was asked for after the move.
  const bool tKnowsMove = miMemory.miUnseenMoves > 0 && aiAskedAt >= miMemory.miMovedAt;
  if (!tMoment || !tKnowsMove) return;
  miMemory.miAnsweredMoment = *tMoment;  // only pushes from before it may lack the move
  const playercowboy tRoom(aiRoom);
  NoteMove(tRoom.GetStateStandby());
  Spread(tRoom);
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer, Order aiAskedAt) {
  const playercowboy tAnswer(aiAnswer);
  if (!tAnswer.GetStateStandby()) return false;
  NoteMove(true);
  const auto tNewest = miDesk.GetRoomStateMgr()->GetNewestRoomInfo();
  NoteAnswer(MomentOf(*aiAnswer).value_or(NextDeal(*tNewest)), aiAskedAt);
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {  // then it counts as of the newest record
    aiAnswer->set_ihandid(tNewest->ihandid());
    aiAnswer->set_egamestate(tNewest->egamestate());
  }
  Spread(tAnswer);
  return true;
}

void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (IsOvertaken(aiAskedAt) || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetStakes() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  NoteMove(false);
  miMemory.miAnsweredMoment = NextDeal(*miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miMemory = {};  // the pushes keep their order: those that follow are newer
  TakeOut();
}

bool ownrecord::IsOvertaken(Order aiAskedAt) const { return aiAskedAt < miMemory.miHeardAt; }

void ownrecord::NoteAnswer(const Moment& aiAt, Order aiAskedAt) {
  miMemory.miAnsweredMoment = IsOvertaken(aiAskedAt) ? std::max(miMemory.miAnsweredMoment, aiAt) : aiAt;
}

void ownrecord::NoteMove(bool aiIsIn) {
  if (playercowboy(miDesk.GetRoomStateMgr()->GetNewestRoomInfo()).GetStateStandby() == aiIsIn) return;
  ++miMemory.miUnseenMoves;
  miMemory.miMovedAt = NextOrder();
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
  miDesk.GetGameRoom()->miOwnChips.BeginAnew();
  miDesk.UpdateSeats([](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(GetSelfUuid()); });
}

}  // namespace tableclient::cowboy
