// Plays the hand's states in the order in which they came.
#include "comm/room/roomstatemgrbase.h"

#include <utility>

#include "comm/desk/tabledesk.h"

void roomstatemgrbase::Update(float) {
  // What a state raises may reach back here, even to drop it: it is held until it is done.
  if (miRoomStateObj && miRoomStateObj->IsOver()) {
    SetOldGameRoomGameState(miRoomStateObj->GetRoomStateType());
    std::exchange(miRoomStateObj, nullptr)->OnExit();
  }
  if (!miRoomStateObj && !miGameRoomStateChangeList.empty()) {
    if (miGameRoomStateChangeList.size() > miMostWaiting)
      miGameRoomStateChangeList = {miGameRoomStateChangeList.back()};
    const auto tState = std::move(miGameRoomStateChangeList.front());
    miGameRoomStateChangeList.pop_front();
    miRoomStateObj = tState;  // already now, so that what it starts is counted
    miChangeGameState = tState->IsStateChange();
    tState->Enter();
    return;
  }
  if (miGameDesk.GetGameRoom()->miDelayMessageOverPag) miGameDesk.EndGame();
}

void roomstatemgrbase::ReconnectUpdate(const Snapshot& aiRoomInfo) {
  ClearGameRoomStateChangeList();
  miGameDesk.GetGameRoom()->StoreGameRoomInfo(aiRoomInfo);
  EventMgr& tEventMgr = miGameDesk.GetEventMgr();
  tEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_ENTER_GAME_ROOM_MSG)});
  tEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_UPDATE_USER_STATE_MSG)});
  tEventMgr.NextDispatch({miGameDesk.GameEvent(GAME_MSG_RECONNECT_UPDATE_MSG)});
}

void roomstatemgrbase::ClearGameRoomStateChangeList() {
  miGameRoomStateChangeList.clear();
  ClearGameRoomState();
}

void roomstatemgrbase::ForEachSnapshot(const std::function<void(const Snapshot& aiRoomInfo)>& aiWork) const {
  if (miRoomStateObj) aiWork(miRoomStateObj->GetSnapshot());
  for (const auto& tState : miGameRoomStateChangeList) aiWork(tState->GetSnapshot());
}

void roomstatemgrbase::AddAnimationNum(const AnimateData& aiData) {
  if (miRoomStateObj) miRoomStateObj->AddAnimationNum(aiData);
}

void roomstatemgrbase::DelAnimationNum(const AnimateData& aiData) {
  if (miRoomStateObj) miRoomStateObj->DelAnimationNum(aiData);
}
