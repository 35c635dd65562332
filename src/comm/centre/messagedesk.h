// For the protocol centres: finds the desk that a message is about, and tells it what to show.
#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "comm/centre/commandtable.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/roomrequests.h"

namespace tableclient {

// The open desk of a room; null, and a line in the log, when there is none of this kind.
template <class Desk = tabledesk>
Desk* FindDesk(std::int64_t aiRoomId) {
  auto* tDesk = dynamic_cast<Desk*>(G_Hub->GetGameDesk(aiRoomId));
  if (!tDesk) My_Scrp_log(" file=[protocolcenter] fun=[finddesk]; error no exist, lGameRoomId=", aiRoomId);
  return tDesk;
}
inline tabledesk* CurDesk() { return FindDesk(G_Hub->GetGameDeskMgr().GetCurGameRoomId()); }

// The desk that an answer is about. Where the answer names no room, as a refusal may, its request does.
template <class Desk = tabledesk, class Message>
Desk* FindDesk(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  return FindDesk<Desk>(aiRoomId != 0 ? aiRoomId : aiRsp.miRequest.miRoomId);
}

// The desk of an answer to joining or leaving a seat.
template <class Desk, class Message>
Desk* FindDeskOfSeat(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  if (aiRsp.miRequest.IsAsked()) return FindDesk<Desk>(aiRsp, aiRoomId);
  if (aiRsp.miRequest.miSeqNo != 0) return nullptr;  // asked at a former visit, and forgotten since
  // Without a number the server may have sent it unasked, as news of the open table.
  return FindDesk<Desk>(aiRoomId != 0 ? aiRoomId : G_Hub->GetGameDeskMgr().GetCurGameRoomId());
}

// Whether a whole room is that of the table which the host has started, but which hasn't opened yet. The
// answer to entering it was missed, so GameDeskMgr::GetAllGameRoomInfo asked for the room instead.
template <class Message>
bool IsOfAwaitedTable(const Received<Message>& aiRsp, std::int64_t aiRoomId) {
  const auto* tAwaited = G_Hub->GetAwaitedTable();
  if (!tAwaited) return false;
  if (aiRoomId != 0) return aiRoomId == tAwaited->miRoomId;
  if (aiRsp.miRequest.miRoomId == tAwaited->miRoomId) return true;  // its request names the room
  return G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom();            // no table is open: it can't be another's
}

// A table that the host has started is refused: by the answer to asking for its room, or to entering it.
template <class Message>
void RefuseTable(const Received<Message>& aiRsp) {
  constexpr bool tNamesRoom = requires { aiRsp->lgameroomid(); };  // the answer to entering doesn't
  if constexpr (tNamesRoom) {
    G_Hub->OnRoomRefused(aiRsp->eerrcode());
  } else {
    G_Hub->OnEntryRefused();
  }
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
