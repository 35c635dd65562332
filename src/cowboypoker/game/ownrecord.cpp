// UpdateSeats calls back with each record of the room: that on show, and those of the waiting pushes. The
// other helpers say:
//
//   a.IsBehind(b)   (ownstanding) record a lacks a bet or a purchase that b has, if he wasn't paid between
//   a.PutInto(b)    record b shows him as a does. If he is in by a: unless he may have been paid between, or
//   b
//                   is surely newer
//   miAhead         (answersahead) tells whether a push is outdated. For that it hears of each answer and
//   each
//                   whole room first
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
  miAhead.AddRoom(tRoom, tHasAllNews, GetNewest());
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
  miAhead.AddRoom(tRoom, /*aiHasAllNews=*/true, GetNewest());
  Spread(tRoom);
}

bool ownrecord::TakeAnswer(const RoomInfo& aiAnswer) {
  const playercowboy tAnswer(aiAnswer);
  if (!tAnswer.GetStateStandby()) return false;
  const playercowboy tNewest = GetNewest();
  const auto& tRoom = *tNewest.GetSeatsOf();
  miAhead.AddAnswer(true, MomentOf(*aiAnswer), tNewest);  // before a missing moment is filled in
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
  miAhead.AddAnswer(false, std::nullopt, GetNewest());
  miHeardAt = NextOrder();
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miAhead = {};  // pushes come in the order in which they were written: those that follow are newer
  miHeardAt = NextOrder();
  TakeOut();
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
