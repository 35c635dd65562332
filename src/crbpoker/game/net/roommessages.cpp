// News for everybody in a room of Caribbean stud, as who has sat down. What the games with seats share is in
// comm/centre/roomnews.h: above all TakeSeat, which gives the room model the seat that a message is about.
#include <algorithm>

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/protocolcentercrb.h"

namespace tableclient {

void protocolcentercrb::SCSystemCrbGameRoomMsg(
    const Received<TavorinCRB_pb::SCSystemCrbGameRoomMsg>& aiPush) {
  ForEachRoomMsg(aiPush, [this](gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg, bool aiIsOpenRoom) {
    if (aiIsOpenRoom) return SystemGameRoomMsgCurGameRoomDispose(aiDesk, aiMsg);
    SystemGameRoomMsgOtherGameRoomDispose(aiDesk, aiMsg);
  });
}

void protocolcentercrb::SystemGameRoomMsgCurGameRoomDispose(gamedeskcrb& aiDesk,
                                                            const Received<RoomMsg>& aiMsg) {
  const auto& tKicked = aiMsg->stcrbgameroominfo().vkickeduserids();
  aiDesk.GetGameRoom()->SetKickOutIDList({tKicked.begin(), tKicked.end()});  // what reads it is dormant
  switch (aiMsg->egamemessagetype()) {
    case Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN: return SystemGameRoomMsgSitDown(aiDesk, aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP: return SystemGameRoomMsgStandup(aiDesk, aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_BUYIN: return SystemGameRoomMsgBuyin(aiDesk, aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_START: return SystemGameRoomMsgStart(aiDesk, aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE:
    case Tavorin_pb::GAME_ROOM_MESSAGE_RESUME: return SystemGameRoomMsgPauseAndResume(aiDesk, aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP: return SystemGameRoomMsgForceStandup(aiDesk, *aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_KICK:
      if (aiMsg->stfromuser().stuserinfo().uuid() == aiDesk.GetGameRoom()->GetUuid()) LeaveAsKicked(aiDesk);
      return;
    // A player is back at the table. Nothing redraws, as stud shows nobody as away.
    case Tavorin_pb::GAME_ROOM_MESSAGE_RETURNGAME: TakeSeat(aiDesk, aiMsg); return;
    case Tavorin_pb::GAME_ROOM_MESSAGE_OVER: return SystemGameRoomMsgOver(aiDesk);
    case Tavorin_pb::GAME_ROOM_MESSAGE_DELAY: return SystemGameRoomMsgDelayTime(aiDesk, aiMsg);
    // A dismissed room needs nothing here: the message that it is over follows.
    default: return SystemGameRoomMsgOtherGameRoomDispose(aiDesk, aiMsg);
  }
}

// What the player is told of every room, the open one too.
void protocolcentercrb::SystemGameRoomMsgOtherGameRoomDispose(gamedeskcrb& aiDesk,
                                                              const Received<RoomMsg>& aiMsg) {
  switch (aiMsg->egamemessagetype()) {
    case Tavorin_pb::GAME_ROOM_MESSAGE_FULL_TABLE: return SystemGameRoomMsgFullTable(aiMsg);
    case Tavorin_pb::GAME_ROOM_MESSAGE_WIN_POT: return SystemGameRoomMsgWinJackpot(aiDesk, *aiMsg);
    default: return;
  }
}

void protocolcentercrb::SystemGameRoomMsgSitDown(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg) {
  const Seat* tSeat = TakeNewcomer(aiDesk, aiMsg);  // null also for late news of the own seat
  if (!tSeat) return;
  TellOfUser(aiDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tSeat->stuserinfo().uuid());
  NextClosePag(aiDesk, "waitingotherpag");  // given, though nothing opens it at this game
}

void protocolcentercrb::SystemGameRoomMsgStandup(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg) {
  const std::int64_t tWhoLeft = aiDesk.GetGameRoom()->GetUserUuidByPos(aiMsg->ipos());
  if (!TakeSeat(aiDesk, aiMsg)) return;  // stores the seat as it is now
  TellOfUser(aiDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tWhoLeft);
  if (aiDesk.GetGameRoom()->GetStateStandby()) return;  // the own user holds a seat
  aiDesk.NextOpenBuyin(BUY_TYPE_CLOSE_ALL);             // opens none, and closes those that are open
  aiDesk.GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG});
}

void protocolcentercrb::SystemGameRoomMsgForceStandup(gamedeskcrb& aiDesk, const RoomMsg& aiMsg) {
  const TavorinCommon_pb::UserBaseInfoNet& tUser = aiMsg.stfromuser().stuserinfo();
  if (tUser.uuid() != aiDesk.GetGameRoom()->GetUuid()) return TellOfForcedStandup(aiDesk, tUser);
  const char* tWhy = "FORCE_STANDUP_TEXT";
  switch (aiMsg.bcheat()) {  // the reason, despite its name
    case 1: tWhy = "FORCE_STANDUP_TEXT_CHEAT"; break;
    case 2: tWhy = "FORCE_STANDUP_TEXT_LOCK"; break;
    case 3:
    case 4: tWhy = "FORCE_STANDUP_TEXT_BEAN_FROZEN"; break;
  }
  TellOfOwnForcedStandup(aiDesk, tWhy);
  aiDesk.GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG});  // redraws the own seat
}

// Tells who won this table's jackpot, at whichever table. A pool's uuid is the id of its club or league.
void protocolcentercrb::SystemGameRoomMsgWinJackpot(gamedeskcrb& aiDesk, const RoomMsg& aiMsg) {
  const TavorinCRB_pb::CrbPoolInfo* tPool = aiDesk.GetGameRoom()->GetCrbPoolInfo();
  if (!tPool) return;
  crb::WinJackpot tWin;
  std::ranges::copy_if(
      aiMsg.vpoolwinners(), std::back_inserter(tWin.miWinnerList), [=](const auto& aiWinner) {
        return aiWinner.lclubid() == tPool->uuid() && aiWinner.ipottype() == tPool->ipottype();
      });
  if (tWin.miWinnerList.empty()) return;
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG, {}, std::move(tWin)});
}

}  // namespace tableclient
