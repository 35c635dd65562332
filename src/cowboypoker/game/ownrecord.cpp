// A playercowboy is a view of a record that others hold, too: what changes here changes for the table.
#include "cowboypoker/game/ownrecord.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "hub.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;

constexpr int Local_LatePush = 2000;  // so many milliseconds after an answer, pushes from before it may come

// How the own user stands in one record of the room.
class Standing {
 public:
  explicit Standing(const playercowboy& aiUsers)  // of a record that has to live as long as this
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}

  bool IsIn() const { return miOwn != nullptr; }
  Exact GetBets() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }

  // Whether he is in by both, but this record lacks a bet or bought chips of the other. The sum grows with
  // each: a bet of 100 turns 1000 into 900 + 2 * 100. Only a stake for the bank lowers it, and so shows up to
  // two seconds late after an answer.
  bool HasLess(const Standing& aiOther) const {
    return IsIn() && aiOther.IsIn() &&
           miOwn->lremainchip() + 2 * GetBets() < aiOther.miOwn->lremainchip() + 2 * aiOther.GetBets();
  }

  // Whether he is in by this record, and may have been paid between the two. Then each is right for its time,
  // and neither tells anything of the other:
  //
  //   the betting: 900, and 100 on a cell    the result: the cell has won, and he has 1100
  bool MayBePaidBetween(const Standing& aiOther) const {
    const bool tHasBets = GetBets() != 0 || aiOther.GetBets() != 0;
    return IsIn() && tHasBets && GetStretch() != aiOther.GetStretch();
  }

  std::int64_t GetHandId() const { return miRoom.ihandid(); }

  void PutInto(playercowboy& aiUsers) const {  // makes another record show him as this one does
    IsIn() ? aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *miOwn)
           : aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
  }

 private:
  // Nobody is paid within a stretch of the game: a hand's deal and betting are one, its result is the next.
  std::pair<std::int64_t, int> GetStretch() const {
    const int tState = miRoom.egamestate();
    return {miRoom.ihandid(), tState == GAME_STATE_PREFLOP ? GAME_STATE_BETTING : tState};
  }

  const playercowboy::RoomInfo& miRoom;
  const playercowboy::Seat* miOwn;
};
}  // namespace

void ownrecord::GoOnFrom(const ownrecord& aiOld) {
  miHeardAt = aiOld.miHeardAt;
  miChecksUntil = aiOld.miChecksUntil;
  miIgnoresUntil = aiOld.miIgnoresUntil;
}

playercowboy ownrecord::GetNewest() const {
  return playercowboy(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
}

// After a bet or a purchase, his chips tell whether a push is from before that. After he has joined or left,
// nothing tells: he may have left, and joined again.
bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest = GetNewest();
  playercowboy tPush(aiPush);
  const Standing tKnown(tNewest), tPushed(tPush);
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  const bool tMayBeOlder = tNow < miIgnoresUntil || (tNow < miChecksUntil && tPushed.HasLess(tKnown));
  const bool tIsOutdated = tMayBeOlder && !tKnown.MayBePaidBetween(tPushed);
  if (tIsOutdated) {
    tKnown.PutInto(tPush);
  } else {
    miHeardAt = NextOrder();
    Spread(tPush);
  }
  return !tIsOutdated;
}

// There may have been news of him since the room was asked for, which it lacks. For example:
//
//   the server writes    the room: he is out                 the answer to joining: he is in
//   the client gets      the answer                          the room, which mustn't take him out again
//
// But the server may also have made him leave since, and then written the room. So if one has him and the
// other hasn't, the table goes on with what it knows until it has asked for the room again.
void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  playercowboy tRoom(aiRoom);
  if (HasAllNews(aiAskedAt)) return NoteAnswer(tRoom, aiAskedAt);
  const playercowboy tNewest = GetNewest();
  const Standing tKnown(tNewest), tNews(tRoom);
  const bool tIsInDoubt = tNews.IsIn() != tKnown.IsIn();
  const bool tIsOutdated = (tIsInDoubt || tNews.HasLess(tKnown)) && !tKnown.MayBePaidBetween(tNews);
  if (tIsOutdated) tKnown.PutInto(tRoom);
  if (tIsInDoubt) miDesk.GetRequests().AskForRoom();
}

void ownrecord::TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const bool tIsBetweenHands = !MomentOf(*aiRoom);  // then nothing tells which pushes are newer
  if (tIsBetweenHands || !HasAllNews(aiAskedAt)) return;
  const playercowboy tRoom(aiRoom);
  NoteAnswer(tRoom, aiAskedAt);
  Spread(tRoom);
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer) {
  if (!playercowboy(aiAnswer).GetStateStandby()) return false;
  SpreadAnswer(aiAnswer);
  return true;
}

void ownrecord::LeaveByAnswer() {
  SpreadAnswer(std::make_shared<playercowboy::RoomInfo>());  // a record without him
}

void ownrecord::SpreadAnswer(const RoomInfo& aiAnswer) {
  const playercowboy tAnswer(aiAnswer);
  NoteAnswer(tAnswer, NextOrder());
  // Spread compares hands and states. An answer that lacks them counts as written with the newest record.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    const auto& tNewest = *GetNewest().GetSeatsOf();
    aiAnswer->set_ihandid(tNewest.ihandid());
    aiAnswer->set_egamestate(tNewest.egamestate());
  }
  Spread(tAnswer);
}

// For an answer, or a whole room with all news, before the table's records change by it: they tell whether he
// has joined or left.
void ownrecord::NoteAnswer(const playercowboy& aiAnswer, Order aiHeardAt) {
  miHeardAt = aiHeardAt;
  miChecksUntil = Hub::GetSteadyMilliTime() + Local_LatePush;
  if (aiAnswer.GetStateStandby() != GetNewest().GetStateStandby()) miIgnoresUntil = miChecksUntil;
}

void ownrecord::LeaveByPush() {
  miHeardAt = NextOrder();
  miChecksUntil = miIgnoresUntil = 0;  // pushes keep their order: those that follow are newer
  Spread(playercowboy(std::make_shared<playercowboy::RoomInfo>()));  // a record without him
}

// The list doesn't name its hand, so a payout may lie between the list and a record of the room. But who has
// no bets in either is paid nothing.
void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (!HasAllNews(aiAskedAt) || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miHeardAt = aiAskedAt;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

// Puts news of him into all records of the room to which they are news: an answer may come late.
void ownrecord::Spread(const playercowboy& aiNews) const {
  const Standing tNews(aiNews);
  if (!tNews.IsIn()) {  // he has left
    miDesk.GetGameRoom()->miSentBets.Clear();
    miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  }
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tRecorded(aiUsers);
    const bool tIsOfLaterHand = tNews.IsIn() && tRecorded.GetHandId() > tNews.GetHandId();
    const bool tKnowsMore = tIsOfLaterHand || tNews.HasLess(tRecorded) || tNews.MayBePaidBetween(tRecorded);
    if (!tKnowsMore) tNews.PutInto(aiUsers);
  });
}

}  // namespace tableclient::cowboy
