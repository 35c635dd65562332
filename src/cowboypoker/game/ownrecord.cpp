// A playercowboy is a view of a record that others hold, too: what changes here changes for the table.
#include "cowboypoker/game/ownrecord.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;

// An answer that names no hand may have overtaken pushes up to here: the next hand's deal. It can't have
// overtaken that hand's betting, as a deal lasts seconds.
Moment NextDeal(const playercowboy::RoomInfo& aiNewest) {
  return {Amount(Exact{aiNewest.ihandid()} + 1), GAME_STATE_PREFLOP};
}

// What one record of the room tells of the own user. Which of two records does he stand by?
//   one is past the deal of a later hand                by that one
//   he has bets, and may have been paid between them    each is right for its time: neither changes the other
//   else                                                by that in which he has bet and bought more
class Standing {
 public:
  explicit Standing(const playercowboy& aiUsers)  // of a record that has to live as long as this
      : miRoom(*aiUsers.GetSeatsOf()), miOwn(aiUsers.GetUserGameInfoByUuid()) {}

  bool IsIn() const { return miOwn != nullptr; }
  Exact GetBets() const { return miOwn ? playercowboy::GetSum(miOwn->stcowboybetinfos()) : 0; }

  // Whether another record knows more of him: it is of a later hand, or has a bet or bought chips that this
  // one lacks. A record without him never knows less, as he may just have left. The next hand's deal doesn't
  // count as later: he may have joined or paid while it was written.
  bool KnowsLessThan(const Standing& aiOther) const {
    if (!IsIn()) return false;
    if (NextDeal(miRoom) < MomentOf(aiOther.miRoom)) return true;
    return aiOther.IsIn() && !MayBePaidBetween(aiOther) && GetSum() < aiOther.GetSum();
  }

  bool IsSameAs(const Standing& aiOther) const {
    if (!IsIn() || !aiOther.IsIn()) return IsIn() == aiOther.IsIn();
    return miOwn->SerializeAsString() == aiOther.miOwn->SerializeAsString();
  }

  // Makes another record tell the same of him, unless he may have been paid between the two.
  void PutInto(playercowboy& aiUsers) const {
    if (!IsIn()) return aiUsers.RemoveUserInfoByUuid(GetSelfUuid());
    if (!MayBePaidBetween(Standing(aiUsers))) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), *miOwn);
  }

 private:
  // Grows with each bet and each purchase: a bet of 100 turns 1000 into 900 + 2 * 100.
  Exact GetSum() const { return miOwn->lremainchip() + 2 * GetBets(); }

  // Then the chips of both are right, each for its time, and can't be compared:
  //
  //   the betting: 900, and 100 on a cell    the result: the cell has won, and he has 1100
  bool MayBePaidBetween(const Standing& aiOther) const {
    const bool tHasBets = GetBets() != 0 || aiOther.GetBets() != 0;
    return tHasBets && GetStretch() != aiOther.GetStretch();
  }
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
  miNewsAt = aiOld.miNewsAt;
  miOvertaken = aiOld.miOvertaken;
  miUnconfirmed = aiOld.miUnconfirmed;
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer, Order aiAskedAt) {
  const bool tHasRecord = playercowboy(aiAnswer).GetStateStandby();
  // The next push that has him in brings the chips that this answer lacks. While two answers are unconfirmed,
  // it wouldn't count: see TakePush.
  if (!tHasRecord) miUnconfirmed = std::min(miUnconfirmed, 1);
  if (tHasRecord) SpreadAnswer(aiAnswer, aiAskedAt);
  return tHasRecord;
}

void ownrecord::LeaveByAnswer(Order aiAskedAt) {
  SpreadAnswer(std::make_shared<playercowboy::RoomInfo>(), aiAskedAt);  // a record without him
}

void ownrecord::LeaveByPush() {
  miNewsAt = NextOrder();
  miOvertaken = {};  // pushes keep their order: those that follow are newer
  miUnconfirmed = 0;
  Spread(playercowboy(std::make_shared<playercowboy::RoomInfo>()));  // a record without him
}

// An answer about the bank doesn't name its hand, so he may have been paid between the answer and a record of
// the room. But who has no bets in either is paid nothing.
void ownrecord::TakeBankAnswer(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (HasNewsSince(aiAskedAt) || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miNewsAt = aiAskedAt;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const Standing tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest = GetNewest();
  playercowboy tPush(aiPush);
  const Standing tKnown(tNewest), tPushed(tPush);
  const bool tIsSurelyNewer = MomentOf(*aiPush) > miOvertaken;
  // After two changes, a push that agrees with the last answer may be from before both.
  const bool tConfirms = miUnconfirmed == 1 && tPushed.IsIn() == tKnown.IsIn();
  if (tIsSurelyNewer || tConfirms) miUnconfirmed = 0;
  const bool tIsOlder = !tIsSurelyNewer && (miUnconfirmed > 0 || tPushed.KnowsLessThan(tKnown));
  if (tIsOlder) {
    tKnown.PutInto(tPush);
  } else {
    miNewsAt = NextOrder();
    if (tPushed.IsSameAs(tKnown)) {
      miOvertaken = {};  // it has all that the answers told, and pushes keep their order
    } else {
      Spread(tPush);  // into as many records as wait: perhaps a thousand
    }
  }
  return !tIsOlder;
}

// A room may lack news of him that have come since it was asked for. For example:
//
//   the server writes    the room: he is out                 the answer to joining: he is in
//   the client gets      the answer                          the room, which mustn't take him out again
//
// But he may also have been made to leave since. So if only one of the two has him in, the client asks again.
void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  playercowboy tRoom(aiRoom);
  const playercowboy tNewest = GetNewest();
  const Standing tKnown(tNewest);
  if (HasNewsSince(aiAskedAt)) {
    const bool tIsInDoubt = tRoom.GetStateStandby() != tKnown.IsIn();
    if (tIsInDoubt || Standing(tRoom).KnowsLessThan(tKnown)) tKnown.PutInto(tRoom);
    if (tIsInDoubt) miDesk.GetRequests().AskForRoom();
  }
  NoteRoom(tRoom, aiAskedAt);
}

void ownrecord::TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const bool tIsBetweenHands = !MomentOf(*aiRoom);  // then nothing tells which pushes are newer
  if (tIsBetweenHands || HasNewsSince(aiAskedAt)) return;
  const playercowboy tRoom(aiRoom);
  NoteRoom(tRoom, aiAskedAt);
  Spread(tRoom);
}

playercowboy ownrecord::GetNewest() const {
  return playercowboy(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
}

void ownrecord::SpreadAnswer(const RoomInfo& aiAnswer, Order aiAskedAt) {
  const playercowboy tAnswer(aiAnswer);
  const auto& tNewest = *GetNewest().GetSeatsOf();
  NoteAnswer(tAnswer, MomentOf(*aiAnswer).value_or(NextDeal(tNewest)), !HasNewsSince(aiAskedAt));
  miNewsAt = NextOrder();
  // Spread compares hands and states. An answer that lacks them counts as written with the newest record.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tNewest.ihandid());
    aiAnswer->set_egamestate(tNewest.egamestate());
  }
  Spread(tAnswer);
}

void ownrecord::NoteRoom(const playercowboy& aiRoom, Order aiAskedAt) {
  const auto& tRoom = *aiRoom.GetSeatsOf();
  const bool tIsRestarted =
      tRoom.ihandid() < GetNewest().GetSeatsOf()->ihandid();  // hands begin with 1 again
  NoteAnswer(aiRoom, MomentOf(tRoom).value_or(Moment()), !HasNewsSince(aiAskedAt) || tIsRestarted);
  miNewsAt = std::max(miNewsAt, aiAskedAt);
}

// Pushes up to aiOvertaken may still follow that are older. aiIsLatest: it was written after all earlier
// answers, and takes their place. Call this before the table's records change, as they tell whether he has
// joined or left by it.
void ownrecord::NoteAnswer(const playercowboy& aiAnswer, const Moment& aiOvertaken, bool aiIsLatest) {
  if (aiAnswer.GetStateStandby() != GetNewest().GetStateStandby()) ++miUnconfirmed;
  miOvertaken = aiIsLatest ? aiOvertaken : std::max(miOvertaken, aiOvertaken);
}

// Puts news of him into all records of the room, but for those that know more: an answer may come late.
void ownrecord::Spread(const playercowboy& aiNews) const {
  const Standing tNews(aiNews);
  if (!tNews.IsIn()) {  // he has left
    miDesk.GetGameRoom()->miSentBets.Clear();
    miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  }
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    if (!tNews.KnowsLessThan(Standing(aiUsers))) tNews.PutInto(aiUsers);
  });
}

}  // namespace tableclient::cowboy
