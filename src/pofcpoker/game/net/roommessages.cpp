// What everybody in a room is told, as that somebody has sat down. All games with seats share the rest: which
// room a message is for is found out in comm/centre/protocolcenterrooms.h, and functions as TakeSeat or
// SystemGameRoomMsgBuyin, which change its model, are in comm/centre/roomnews.h.
#include "pofcpoker/game/net/protocolcenterpofc.h"

namespace tableclient {

void protocolcenterpofc::SCSystemOfcGameRoomMsg(
    const Received<TavorinOFC_pb::SCSystemOfcGameRoomMsg>& aiPush) {
  ForEachRoomMsg(aiPush, [this](gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg, bool aiIsOpenRoom) {
    if (aiMsg->egamemessagetype() == Tavorin_pb::GAME_ROOM_MESSAGE_FULL_TABLE)
      return SystemGameRoomMsgFullTable(aiMsg);  // a notice with a button to that room, open or not
    if (aiIsOpenRoom) SystemGameRoomMsgCurGameRoomDispose(aiDesk, aiMsg);
  });
}

void protocolcenterpofc::SystemGameRoomMsgCurGameRoomDispose(gamedeskpofc& aiDesk,
                                                             const Received<RoomMsg>& aiMsg) {
  using namespace Tavorin_pb;
  Deciphered(aiDesk, aiMsg);  // makes the own cards readable in the message, from which seats are taken below
  switch (aiMsg->egamemessagetype()) {
    case GAME_ROOM_MESSAGE_SITDOWN: return SystemGameRoomMsgSitDown(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_STANDUP: return SystemGameRoomMsgStandup(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_BUYIN: return SystemGameRoomMsgBuyin(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_START: return SystemGameRoomMsgStart(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_PAUSE:
    case GAME_ROOM_MESSAGE_RESUME: return SystemGameRoomMsgPauseAndResume(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_FORCE_STANDUP: return SystemGameRoomMsgForceStandup(aiDesk, *aiMsg);
    case GAME_ROOM_MESSAGE_RETURNGAME: return SystemGameRoomMsgReturnGame(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_OVER: return SystemGameRoomMsgOver(aiDesk);
    case GAME_ROOM_MESSAGE_DELAY: return SystemGameRoomMsgDelayTime(aiDesk, aiMsg);
    default: return;  // a dismissed room ends with the message that it is over
  }
}

void protocolcenterpofc::SystemGameRoomMsgSitDown(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg) {
  if (!TakeNewcomer(aiDesk, aiMsg)) return;  // it names no seat, or is late news of the own one
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  // The page says that the table waits for players who are away.
  if (aiDesk.GetGameRoom()->GetLeaveTableUserNums() <= 0) NextClosePag(aiDesk, "waitingotherpag");
}

void protocolcenterpofc::SystemGameRoomMsgStandup(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg) {
  if (!TakeSeat(aiDesk, aiMsg)) return;  // the message's seat takes the place of the stored one
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  if (aiDesk.GetGameRoom()->GetStateStandby()) return;  // the own user holds a seat
  aiDesk.NextOpenBuyin(BUY_TYPE_CLOSE_ALL);             // closes the buy-in dialogs
}

void protocolcenterpofc::SystemGameRoomMsgPauseAndResume(gamedeskpofc& aiDesk,
                                                         const Received<RoomMsg>& aiMsg) {
  tableclient::SystemGameRoomMsgPauseAndResume(aiDesk, aiMsg);
  gameroompofc& tRoom = *aiDesk.GetGameRoom();
  // Dormant: nothing reads the pauses.
  tRoom.GetIsGamePause() ? tRoom.AddPause(tRoom.GetGamePauseTime().value_or(0)) : tRoom.EndPause();
}

void protocolcenterpofc::SystemGameRoomMsgForceStandup(gamedeskpofc& aiDesk, const RoomMsg& aiMsg) {
  const TavorinCommon_pb::UserBaseInfoNet& tUser = aiMsg.stfromuser().stuserinfo();  // whom it befell
  if (tUser.uuid() != aiDesk.GetGameRoom()->GetUuid()) return TellOfForcedStandup(aiDesk, tUser);
  TellOfOwnForcedStandup(aiDesk, "FORCE_STANDUP_TEXT");
}

// A player takes back the hand that the server played for him. He may have been away, too.
void protocolcenterpofc::SystemGameRoomMsgReturnGame(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg) {
  const Seats tTold(RoomOf(aiMsg));
  const std::int64_t tUuid = tTold.GetUserUuidByPos(aiMsg->ipos());
  if (tUuid <= 0) return;
  bool tIsBack = false;
  aiDesk.UpdateSeats([&](Seats& aiSeats) {  // the room model's, and those of each record that waits
    aiSeats.UpdateCancelDelegateByUuid(tUuid);
    tIsBack |= aiSeats.TakeAbsence(tUuid, tTold);  // true: it has changed
  });
  if (tIsBack) TellOfUser(aiDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tUuid);
  const ChangedUser tSender{aiMsg->stfromuser().stuserinfo().uuid()};  // given, even if he isn't at ipos
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_POFC_ACTION_GAME_DELEGATE_OR_CANCEL_MSG, {}, tSender});
}

// Another player has bought time for his turn.
void protocolcenterpofc::SystemGameRoomMsgDelayTime(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg) {
  const Seat* tSeat = Seats(RoomOf(aiMsg)).GetUserGameInfoByPos(aiMsg->ipos());
  if (!tSeat) return;
  const bool tIsPlacing = tSeat->eofcusergamestate() == TavorinOFC_pb::OFC_USER_GAME_STATE_PLACING;
  const bool tIsKnown = aiDesk.GetGameRoom()->GetStateStandby(tSeat->stuserinfo().uuid());
  if (tIsKnown && !tIsPlacing) return;  // his turn is over. Given: the seat of an unknown player redraws
  tableclient::SystemGameRoomMsgDelayTime(aiDesk, aiMsg);  // stores the time, and redraws the seat
}

}  // namespace tableclient
