// A playercowboy is a view of a record that others hold, too: what changes here changes for the table. Two
// helpers read it. ownstanding is the own user in one record: a.IsBehind(b) says that a lacks a bet or bought
// chips that b has, and a.PutInto(b) lets b show him as a does, where no payout may lie between. answersahead
// counts how often answers have let him join or leave, until a push confirms that.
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
  const bool tAgrees = tPushed.IsIn() == tKnown.IsIn();
  const bool tCounts = miAhead.AddPush(MomentOf(*aiPush), tAgrees, tPushed.IsBehind(tKnown));
  if (tCounts) {
    Spread(tPush, NextOrder());
  } else {
    tKnown.PutInto(tPush);
  }
  return tCounts;
}

void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  playercowboy tRoom(aiRoom);
  const bool tHasAllNews = HasAllNews(aiAskedAt);
  if (!tHasAllNews) Correct(tRoom);
  if (tHasAllNews) miHeardAt = aiAskedAt;
  miAhead.AddRoom(tRoom, tHasAllNews, GetNewest());  // a switch counts as Correct has left it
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
  if (tIsBetweenHands || !HasAllNews(aiAskedAt)) return;
  const playercowboy tRoom(aiRoom);
  miAhead.AddRoom(tRoom, /*aiHasAllNews=*/true, GetNewest());
  Spread(tRoom, aiAskedAt);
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
  const playercowboy tAnswer(aiAnswer), tNewest = GetNewest();
  miAhead.AddAnswer(tAnswer, tNewest);  // first, as the steps below change both records
  // An answer without its hand or state gets the newest record's: so PutInto sees no payout between the two.
  if (!aiAnswer->has_ihandid() || !aiAnswer->has_egamestate()) {
    aiAnswer->set_ihandid(tNewest.GetSeatsOf()->ihandid());
    aiAnswer->set_egamestate(tNewest.GetSeatsOf()->egamestate());
  }
  Spread(tAnswer, NextOrder());
}

void ownrecord::LeaveByPush() {
  miAhead = {};  // pushes come in the order in which they were written: those that follow are newer
  Spread(playercowboy(std::make_shared<playercowboy::RoomInfo>()), NextOrder());  // a record without him
}

// The list doesn't name its hand, so a payout may lie between the list and a record of the room. But who has
// no bets in either is paid nothing.
void ownrecord::TakeBankers(const playercowboy::Seat& aiOwn, Order aiAskedAt) {
  if (!HasAllNews(aiAskedAt) || playercowboy::GetSum(aiOwn.stcowboybetinfos()) != 0) return;
  miHeardAt = aiAskedAt;
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const ownstanding tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::Spread(const playercowboy& aiNews, Order aiHeardAt) {
  miHeardAt = aiHeardAt;
  const ownstanding tNews(aiNews);
  if (!tNews.IsIn()) {
    miDesk.GetGameRoom()->miSentBets.Clear();
    miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  }
  miDesk.UpdateSeats([&](playercowboy& aiUsers) {
    if (!tNews.IsBehind(ownstanding(aiUsers))) tNews.PutInto(aiUsers);
  });
}

}  // namespace tableclient::cowboy
