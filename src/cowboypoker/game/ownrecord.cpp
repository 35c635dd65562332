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

// Whether the own record of one room may stand in another, too. Within one part of a hand: always. Beyond it
// a payout may lie between, so only if nothing is at stake in either; and only up to the next deal, which may
// have been written before the answer. (Chips that were bought in hand 5 count in hand 6 too, though its deal
// was written before, and lacks them. A room from between two hands counts as the earliest.)
bool CanCross(const Standing& aiFrom, const Standing& aiTo) {
  return aiFrom.GetPart() == aiTo.GetPart() || (aiFrom.GetStakes() == 0 && aiTo.GetStakes() == 0 &&
                                                MomentOf(aiTo.miRoom) <= NextDeal(aiFrom.miRoom));
}

void Put(playercowboy& aiUsers, const playercowboy::Seat& aiOwn) {
  aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
}

// Whether the news are older than what is known, which is then put into them. Those of another seat always
// are: its 1000 chips don't outweigh the 300 of this one.
bool CorrectIfOlder(playercowboy& aiNews, const Standing& aiKnown, bool aiIsOtherSeat) {
  const Standing tNews(aiNews);
  const bool tIsOlder = aiIsOtherSeat || (tNews.miOwn && tNews.GetProgress() < aiKnown.GetProgress());
  if (tIsOlder && !aiKnown.miOwn) aiNews.RemoveUserInfoByUuid(GetSelfUuid());
  if (tIsOlder && aiKnown.miOwn && CanCross(aiKnown, tNews)) Put(aiNews, *aiKnown.miOwn);
  return tIsOlder;
}

}  // namespace

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());  // the table's or a queued one
  const Standing tKnown(tNewest);
  playercowboy tPush(aiPush);
  const bool tMayBeOlder = MomentOf(*aiPush) <= miMemory.miAnsweredMoment;  // always, from between two hands
  // Each unseen move took him in or out. A push that doesn't tell what was before them shows the first.
  const bool tWasIn = tKnown.IsIn() != (miMemory.miUnseenMoves % 2 == 1);
  if (miMemory.miUnseenMoves > 0 && tPush.GetStateStandby() != tWasIn) --miMemory.miUnseenMoves;
  if (!tMayBeOlder) miMemory.miUnseenMoves = 0;  // it is newer than the last answer, and shows them all
  const bool tIsOtherSeat = miMemory.miUnseenMoves > 0;  // the push is from before his last move
  const bool tIsOlder = tMayBeOlder && CorrectIfOlder(tPush, tKnown, tIsOtherSeat);
  miMemory.miHeardAt = NextOrder();
  // The push isn't queued yet: what is new in it goes into the records before it, too.
  if (Standing(tPush).GetProgress() != tKnown.GetProgress()) Spread(tPush);
  return !tIsOlder;
}

bool ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  const Standing tKnown(tNewest);
  playercowboy tRoom(aiRoom);
  // News have come since it was asked for. If the two disagree on whether he is in, either may be right.
  const bool tIsInDoubt = !IsNewest(aiAskedAt) && tRoom.GetStateStandby() != tKnown.IsIn();
  if (!IsNewest(aiAskedAt)) CorrectIfOlder(tRoom, tKnown, tIsInDoubt);
  // The server has begun anew, or the table wouldn't take the room.
  if (aiRoom->ihandid() < tKnown.miRoom.ihandid()) miMemory.miAnsweredMoment = {};
  NoteAnswer(MomentOf(*aiRoom).value_or(Moment()), aiAskedAt);
  NoteMove(tRoom.GetStateStandby());
  if (tIsInDoubt) miMemory.miUnseenMoves = 0;  // the next push decides
  miMemory.miHeardAt = std::max(miMemory.miHeardAt, aiAskedAt);
  return !tIsInDoubt;
}

void ownrecord::TakeOlderRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const auto tMoment = MomentOf(*aiRoom);
  // Until a push shows his last move, none is believed about him. This room was asked for after the move.
  const bool tKnowsSeat = miMemory.miUnseenMoves > 0 && aiAskedAt >= miMemory.miMovedAt;
  if (!tMoment || !tKnowsSeat) return;
  miMemory.miAnsweredMoment = *tMoment;  // it knows the move: only pushes from before it may lack that
  NoteMove(playercowboy(aiRoom).GetStateStandby());
  Spread(playercowboy(aiRoom));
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
  if (!IsNewest(aiAskedAt) || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.miOwn && tOld.GetStakes() == 0) Put(aiUsers, aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  NoteMove(false);
  miMemory.miAnsweredMoment = NextDeal(*miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  Spread({});  // without a record: he is out
}

void ownrecord::LeaveByPush() {
  miMemory = {};  // the pushes keep their order: those that follow are newer
  Spread({});
}

bool ownrecord::IsNewest(Order aiAskedAt) const { return aiAskedAt >= miMemory.miHeardAt; }

void ownrecord::NoteAnswer(const Moment& aiAt, Order aiAskedAt) {
  miMemory.miAnsweredMoment = IsNewest(aiAskedAt) ? aiAt : std::max(miMemory.miAnsweredMoment, aiAt);
}

void ownrecord::NoteMove(bool aiIsIn) {
  if (playercowboy(miDesk.GetRoomStateMgr()->GetNewestRoomInfo()).GetStateStandby() == aiIsIn) return;
  ++miMemory.miUnseenMoves;
  miMemory.miMovedAt = NextOrder();
}

void ownrecord::Spread(const playercowboy& aiNews) {
  miMemory.miHeardAt = NextOrder();
  if (!aiNews.GetStateStandby()) {
    miDesk.GetGameRoom()->miOwnChips.BeginHand();  // forgets bets under way, and an unpaid win
    return miDesk.UpdateSeats([](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(GetSelfUuid()); });
  }
  miDesk.UpdateSeats([tNews = Standing(aiNews)](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (CanCross(tNews, tOld) && tOld.GetProgress() <= tNews.GetProgress()) Put(aiUsers, *tNews.miOwn);
  });
}

}  // namespace tableclient::cowboy
