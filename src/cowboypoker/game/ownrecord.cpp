// UpdateSeats calls back with each record of the room: that on show, and those of the waiting pushes.
#include "cowboypoker/game/ownrecord.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/ownstanding.h"

namespace tableclient::cowboy {

bool ownrecord::TakePush(const RoomInfo& aiPush) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());  // on show, or waiting
  playercowboy tPush(aiPush);
  const ownstanding tKnown(tNewest), tPushed(tPush);
  const bool tIsSurelyNewer = MomentOf(*aiPush) > miMemory.miLastOvertaken;  // than all answers
  const bool tConfirmsSwitch = miMemory.miUnconfirmedSwitches == 1 && tPushed.IsIn() == tKnown.IsIn();
  if (tIsSurelyNewer || tConfirmsSwitch) miMemory.miUnconfirmedSwitches = 0;
  // If it isn't surely newer, an answer may have overtaken it: one by which he joined or left (push A in the
  // header, while B confirms that), or one to a bet or a purchase, which this push then lacks. (Across a
  // payout it may only seem so. Then PutInto leaves the push as it is.)
  const bool tLacksSwitch = miMemory.miUnconfirmedSwitches > 0, tLacksChips = tPushed.IsBehind(tKnown);
  const bool tIsOutdated = !tIsSurelyNewer && (tLacksSwitch || tLacksChips);
  tIsOutdated ? tKnown.PutInto(tPush) : Spread(tPush);
  return !tIsOutdated;
}

void ownrecord::TakeRoom(const RoomInfo& aiRoom, Order aiAskedAt) {
  if (aiAskedAt >= miMemory.miHeardAt) return BeginFrom(aiRoom, aiAskedAt);
  // There was news of him after the room was asked for. The server may have written the room before or after.
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  playercowboy tRoom(aiRoom);
  const ownstanding tKnown(tNewest), tNews(tRoom);
  const bool tIsInDoubt = tNews.IsIn() != tKnown.IsIn();  // he has joined or left: before the room, or after?
  if (tIsInDoubt || tNews.IsBehind(tKnown)) tKnown.PutInto(tRoom);
  const bool tIsServerRestarted = aiRoom->ihandid() < tNewest.GetSeatsOf()->ihandid();
  if (tIsServerRestarted) miMemory.miLastOvertaken = {};  // hands count from 1 again: none would be later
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
  // No push that the answer has overtaken is later than the answer, or, if that has no moment, the next deal.
  NoteAnswer(true, MomentOf(*aiAnswer).value_or(LastOvertaken(*tNewest)));
  // Without a moment, the answer's chips count as the newest record's, as if no payout lay between.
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
    const ownstanding tOld(aiUsers);
    if (tOld.IsIn() && tOld.GetBets() == 0) aiUsers.UpdateUserInfoByUuidWithAppend(GetSelfUuid(), aiOwn);
  });
}

void ownrecord::LeaveByAnswer() {
  // This answer never says when it was written: at the next hand's deal at the latest.
  NoteAnswer(false, LastOvertaken(*miDesk.GetRoomStateMgr()->GetNewestRoomInfo()));
  TakeOut();
}

void ownrecord::LeaveByPush() {
  miMemory = {};  // pushes come in the order in which they were written: those that follow are newer
  TakeOut();
}

void ownrecord::BeginFrom(const RoomInfo& aiRoom, Order aiAskedAt) {
  miMemory.miHeardAt = aiAskedAt;
  // The room has all that answers have told. But switches stay unconfirmed: older pushes may still follow.
  miMemory.miLastOvertaken = {};
  // A room from between two hands has no moment: then the next push that has one counts as newer.
  NoteAnswer(playercowboy(aiRoom).GetStateStandby(), MomentOf(*aiRoom).value_or(Moment()));
}

void ownrecord::NoteAnswer(bool aiIsIn, const Moment& aiLastOvertaken) {
  const playercowboy tNewest(miDesk.GetRoomStateMgr()->GetNewestRoomInfo());
  if (tNewest.GetStateStandby() != aiIsIn) ++miMemory.miUnconfirmedSwitches;
  miMemory.miLastOvertaken = std::max(miMemory.miLastOvertaken, aiLastOvertaken);
}

void ownrecord::Spread(const playercowboy& aiNews) {
  if (!aiNews.GetStateStandby()) return TakeOut();
  miMemory.miHeardAt = NextOrder();
  miDesk.UpdateSeats([tNews = ownstanding(aiNews)](playercowboy& aiUsers) {
    if (!tNews.IsBehind(ownstanding(aiUsers))) tNews.PutInto(aiUsers);
  });
}

void ownrecord::TakeOut() {
  miMemory.miHeardAt = NextOrder();
  miDesk.GetGameRoom()->miSentBets.Clear();
  miDesk.GetGameRoom()->miOwnWin.BeginAnew();
  miDesk.UpdateSeats([](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(GetSelfUuid()); });
}

}  // namespace tableclient::cowboy
