// Plays the hand's states in the order in which they came.
#include "comm/room/roomstatemgrbase.h"

#include <utility>

#include "comm/centre/openrequests.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "oneline.h"

namespace tableclient {

namespace {
constexpr std::int64_t Local_OnceMore = 10'000;  // milliseconds; an answer may come twice
}  // namespace

bool roomstatemgrbase::IsRoomUnderWay() {
  const openrequests::Request* tRoom = GetOpenRequests().GetLast(Asked::Room);
  return tRoom && (tRoom->miIsExpected || Hub::GetSteadyMilliTime() - tRoom->miTime < Local_OnceMore);
}

void roomstatemgrbase::AddGameRoomState(std::shared_ptr<roomstatebase> aiState) {
  if (IsRoomUnderWay()) {
    miPushedMeanwhile.push_back({NextOrder(), aiState});
  } else {
    miPushedMeanwhile.clear();
  }
  miGameRoomStateChangeList.push_back(std::move(aiState));
}

void roomstatemgrbase::PlayAgain(const std::function<bool(const roomstatebase& aiState)>& aiIsAhead) {
  const openrequests::Order tAskedAt = GetOpenRequests().GetRoomOrder();
  for (const auto& [tOrder, tState] : miPushedMeanwhile) {
    tState->ClearAnimationNum();  // it may have begun to play before the room came
    if (tOrder > tAskedAt && aiIsAhead(*tState)) miGameRoomStateChangeList.push_back(tState);
  }
}

void roomstatemgrbase::Update(float) {
  // What a state raises may reach back here, even to drop it: it is held until it is done.
  if (miRoomStateObj && miRoomStateObj->IsOver()) {
    SetOldGameRoomGameState(miRoomStateObj->GetRoomStateType());
    logging::Line(" file=[roomstatemgr] fun=[Update]; exit state=[{}]", miOldGameRoomGameState);
    std::exchange(miRoomStateObj, nullptr)->OnExit();  // with seats, the room model follows now
  }
  if (!miRoomStateObj && !miGameRoomStateChangeList.empty()) {
    BlockageDisposal();
    const auto tState = std::move(miGameRoomStateChangeList.front());
    miGameRoomStateChangeList.pop_front();
    miRoomStateObj = tState;                      // already now, so that what it starts is counted
    miChangeGameState = tState->IsStateChange();  // not merely news of who has acted
    // Cleans users' names. Not as the packet comes: it takes longer than reading that, and some are skipped.
    KeepOnOneLine(*tState->GetSnapshot());
    logging::Line(" file=[roomstatemgr] fun=[Update]; enter state=[{}] change=[{}] waiting=[{}]",
                  tState->GetRoomStateType(), miChangeGameState, miGameRoomStateChangeList.size());
    // Enters it now. What it queues belongs to it, and goes if the state is dropped.
    miGameDesk.GetEventMgr().QueueFor(tState.get(), [&] { tState->Enter(); });
    return;
  }
  // The room has closed while states waited. With seats, this asks for the bill now, while they play. The
  // cowboy table puts its end off until they have played, and is asked again in every frame.
  if (miGameDesk.GetGameRoom()->miDelayMessageOverPag) miGameDesk.EndGame();
}

void roomstatemgrbase::BlockageDisposal() {
  if (miGameRoomStateChangeList.size() <= miMostWaiting) return;
  logging::Line(" file=[roomstatemgr] fun=[BlockageDisposal]; skipped=[{}]",
                miGameRoomStateChangeList.size() - 1);
  miGameRoomStateChangeList = {miGameRoomStateChangeList.back()};
}

void roomstatemgrbase::StateChange(const Snapshot& aiRoomInfo) {
  tableroombase& tRoom = *miGameDesk.GetGameRoom();
  tRoom.StoreGameRoomInfo(aiRoomInfo);
  SetOldGameRoomGameState(tRoom.GetGameRoomState().value_or(-1));
  logging::Line(" file=[roomstatemgr] fun=[StateChange]; state=[{}]", miOldGameRoomGameState);
  miGameDesk.GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
  miGameDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

void roomstatemgrbase::ReconnectUpdate(const Snapshot& aiRoomInfo) {
  G_Hub->GamegLobal->OnReconnectUpdate();
  ClearGameRoomStateChangeList();
  StateChange(aiRoomInfo);
  miGameDesk.GetEventMgr().NextDispatch({GAME_MSG_RECONNECT_UPDATE_MSG});
}

void roomstatemgrbase::ClearGameRoomState() {
  if (miRoomStateObj) miGameDesk.GetEventMgr().RemoveQueued(miRoomStateObj.get());
  miRoomStateObj.reset();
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

}  // namespace tableclient
