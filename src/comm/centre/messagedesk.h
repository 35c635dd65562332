// For the protocol centres: finds the desk (an open table) of a message, and tells the desk what to show.
#pragma once

#include "comm/centre/commandtable.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {

// The open desk of a room; null, and a line in the log, if there is none, or only one of another game.
template <class Desk = tabledesk>
Desk* FindDesk(std::int64_t aiRoomId) {
  auto* tDesk = dynamic_cast<Desk*>(G_Hub->GetGameDesk(aiRoomId));
  if (!tDesk) My_Scrp_log(" file=[protocolcenter] fun=[finddesk]; error no exist, lGameRoomId=", aiRoomId);
  return tDesk;
}
template <class Desk = tabledesk>
Desk* CurDesk() {  // the open one
  return FindDesk<Desk>(G_Hub->GetGameDeskMgr().GetCurGameRoomId());
}

// The desk that an answer is about. Where the answer names no room, as a refusal may, its request does.
template <class Desk = tabledesk, class Message>
Desk* FindDesk(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  return FindDesk<Desk>(aiRoomId != 0 ? aiRoomId : aiRsp.miRequest.miRoomId);
}

// The desk of an answer to joining or leaving a seat, which may come unasked, as news of the open table.
template <class Desk, class Message>
Desk* FindDeskOfSeat(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  if (aiRsp.miRequest.IsOfFormerVisit()) return nullptr;
  const bool tIsNewsOfOpenTable = !aiRsp.miRequest.IsAsked() && aiRoomId == 0;
  return tIsNewsOfOpenTable ? CurDesk<Desk>() : FindDesk<Desk>(aiRsp, aiRoomId);
}

// Whether a whole room is that of the table which the host has started, but which hasn't opened yet. The
// answer to entering it was missed, so GameDeskMgr::GetAllGameRoomInfo asked for the room instead.
template <class Message>
bool IsOfAwaitedTable(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  const auto* tAwaited = G_Hub->miArrivals.GetAwaited();
  if (!tAwaited) return false;
  if (aiRoomId != 0) return aiRoomId == tAwaited->miRoomId;
  if (aiRsp.miRequest.miRoomId == tAwaited->miRoomId) return true;  // its request names the room
  return G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom();            // no table is open: it can't be another's
}

// The server refuses a table that the host has started: by the answer to entering it, which every game names
// SCEnter..., or, if that was missed, by the answer to asking for the awaited table's room.
template <class Message>
void RefuseTable(const Received<Message>&) {
  const bool tIsAnswerToEntering = Message::descriptor()->name().starts_with("SCEnter");
  if (tIsAnswerToEntering) return G_Hub->miArrivals.OnEntryRefused();
  G_Hub->miArrivals.OnRoomRefused();
}

// What a centre tells a desk: at once, or (Next...) behind the events that wait already.
inline void PopupPag(tabledesk& aiDesk, const std::string& aiPagName, EventData aiData = {}) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
}
inline void ClosePag(tabledesk& aiDesk, const std::string& aiPagName) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, aiPagName});
}
inline void NextPopupPag(tabledesk& aiDesk, const std::string& aiPagName, EventData aiData = {}) {
  aiDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
}
inline void NextClosePag(tabledesk& aiDesk, const std::string& aiPagName) {
  aiDesk.GetEventMgr().NextDispatch({GAME_MSG_CLOSE_PAG, aiPagName});
}
inline void RedrawRoom(tabledesk& aiDesk) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});    // the table scene
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});  // every seat
}
inline void TellOfUser(tabledesk& aiDesk, GAME_MSG_TYPE_ENUM aiEvent, std::int64_t aiUuid) {
  aiDesk.GetEventMgr().Dispatch({aiEvent, {}, ChangedUser{aiUuid}});
}

}  // namespace tableclient
