// UpdateSeats calls back with each record of the room: that on show, and those of the waiting pushes. The
// other helpers say:
//
//   a.IsBehind(b)   (ownstanding) record a lacks a bet or a purchase that b has, if he wasn't paid between
//   a.PutInto(b)    record b shows him as a does, unless he may have been paid between, or b is surely newer
//   HaveOvertaken   (answersahead) an answer has told more of him than this push
//   Add             an answer tells that he is in, or out. It may have overtaken pushes up to that moment.
//                   If he has switched, they all count as outdated until one agrees
//   ForgetMoments   no push counts as overtaken by an earlier answer any more, but for such a switch
#include "cowboypoker/game/ownrecord.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/ownstanding.h"

namespace tableclient::cowboy {

void ownrecord::GoOnFrom(const ownrecord& aiOld) {
  miHeardAt = aiOld.miHeardAt;
  miAhead = aiOld.miAhead;
}

playercowboy ownrecord::GetNewest() const {
  return playercowboy(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
}

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest = GetNewest();
  playercowboy tPush(aiPush);
  const ownstanding tKnown(tNewest), tPushed(tPush);
  if (miAhead.HaveOvertaken(MomentOf(*aiPush), tPushed.IsIn() == tKnown.IsIn(), tPushed.IsBehind(tKnown))) {
    tKnown.PutInto(tPush);
    return false;
  }
  miHeardAt = NextOrder();
  Spread(tPush);
  return true;
}

void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  playercowboy tRoom(aiRoom);
  const bool tHasAllNews = aiAskedAt >= miHeardAt;
  if (tHasAllNews) {
    miHeardAt = aiAskedAt;
  } else {
    Correct(tRoom);
  }
  NoteRoom(tRoom, tHasAllNews);
}

// There was news of him since the room was asked for, and it may lack that. For example:
//
//   the server writes    the room: he is out                 the answer to joining: he is in
//   the client gets      the answer                          the room, which mustn't take him out again
//
// But the server may also have made him leave since, and then written the room. So if one has him and the
// other hasn't, the table goes on with what it knows, as far as PutInto allows, and asks for the room again.
void ownrecord::Correct(playercowboy& aiRoom) {
  const playercowboy tNewest = GetNewest();
  const ownstanding tKnown(tNewest), tNews(aiRoom);
  const bool tIsInDoubt = tNews.IsIn() != tKnown.IsIn();
  if (tIsInDoubt || tNews.IsBehind(tKnown)) tKnown.PutInto(aiRoom);
  if (tIsInDoubt) miDesk.GetRequests().AskForRoom();
}

void ownrecord::TakePassedRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  const bool tIsBetweenHands = !MomentOf(*aiRoom);  // then nothing tells which pushes are newer
  if (tIsBetweenHands || aiAskedAt < miHeardAt) return;
  miHeardAt = aiAskedAt;
  const playercowboy tRoom(aiRoom);
  NoteRoom(tRoom, /*aiHasAllNews=*/true);
  Spread(tRoom);
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer) {
  const playercowboy tAnswer(aiAnswer);
  if (!tAnswer.GetStateStandby()) return false;
  const playercowboy tNewest = GetNewest();
  const auto& tRoom = *tNewest.GetSeatsOf();
  NoteAnswer(true, MomentOf(*aiAnswer));  // before a missing moment is filled in
  // Without a moment, the answer's chips count as the newest record's, as if no payout lay between.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tRoom.ihandid());
    aiAnswer->set_egamestate(tRoom.egamestate());
  }
  miHeardAt = NextOrder();
  Spread(tAnswer);
  return true;
}

// The list doesn't name its hand. But who has no bets, in it and in the room, is paid nothing between them.
void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (aiAskedAt < miHeardAt || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miHeardAt = aiAskedAt;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const ownstanding tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  NoteAnswer(false, std::nullopt);
  miHeardAt = NextOrder();
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miAhead = {};  // pushes come in the order in which they were written: those that follow are newer
  miHeardAt = NextOrder();
  TakeOut();
}

// Whether he joins or leaves by news of which the table has taken nothing yet.
bool ownrecord::HasSwitched(bool aiIsIn) const { return aiIsIn != GetNewest().GetStateStandby(); }

// An answer that names no moment is from the next hand's deal at the latest: when it comes, the server may
// have dealt, but not begun the betting.
void ownrecord::NoteAnswer(bool aiIsIn, const std::optional<Moment>& aiMoment) {
  miAhead.Add(HasSwitched(aiIsIn), aiMoment.value_or(LastOvertaken(*GetNewest().GetSeatsOf())));
}

// A room that has all news has what earlier answers told: only pushes from before the room itself may be
// older now. One from between two hands has no moment, and then the next push that has one counts as newer.
void ownrecord::NoteRoom(const playercowboy& aiRoom, bool aiHasAllNews) {
  const auto& tRoom = *aiRoom.GetSeatsOf();
  const bool tIsServerRestarted =
      tRoom.ihandid() < GetNewest().GetSeatsOf()->ihandid();  // hands begin with 1
  if (aiHasAllNews || tIsServerRestarted) miAhead.ForgetMoments();
  constexpr Moment tBeforeAnyHand;
  miAhead.Add(HasSwitched(aiRoom.GetStateStandby()), MomentOf(tRoom).value_or(tBeforeAnyHand));
}

void ownrecord::Spread(const playercowboy& aiNews) {
  if (!aiNews.GetStateStandby()) return TakeOut();
  miDesk.UpdateSeats([tNews = ownstanding(aiNews)](playercowboy& aiUsers) {
    if (!tNews.IsBehind(ownstanding(aiUsers))) tNews.PutInto(aiUsers);
  });
}

void ownrecord::TakeOut() {
  miDesk.GetGameRoom()->miSentBets.Clear();
  miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  miDesk.UpdateSeats([](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(GetSelfUuid()); });
}

}  // namespace tableclient::cowboy
