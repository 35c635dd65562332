#include "comm/room/roomstatemgrbase.h"

#include "comm/centre/openrequests.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "log.h"
#include "oneline.h"

namespace tableclient {

// A server may send an answer twice. For so long after the client has asked, a second one is reckoned with:
// twice the time after which an answer counts as late.
constexpr std::int64_t Local_SecondAnswer = 2 * openrequests::LONGEST_ANSWER;

bool roomstatemgrbase::IsRoomUnderWay() {
  const openrequests::Request* tRoom = GetOpenRequests().GetLast(Asked::Room);
  if (!tRoom) return false;
  const bool tMayComeTwice = Hub::GetSteadyMilliTime() - tRoom->miTime < Local_SecondAnswer;
  return tRoom->miIsExpected || tMayComeTwice;  // expected: the first answer may still come
}

void roomstatemgrbase::AddGameRoomState(std::shared_ptr<roomstatebase> aiState) {
  if (IsRoomUnderWay()) {
    miPushesSinceAsked.push_back({NextOrder(), aiState});
  } else {
    miPushesSinceAsked.clear();
  }
  miGameRoomStateChangeList.push_back(std::move(aiState));
}

void roomstatemgrbase::PlayAgain(const std::function<bool(const roomstatebase& aiState)>& aiIsAhead) {
  const openrequests::Order tAskedAt = GetOpenRequests().GetRoomOrder();  // for the room that has come
  for (const auto& [tOrder, tState] : miPushesSinceAsked) {
    const bool tIsOlder = tOrder < tAskedAt;  // it came after an earlier question: the room has it
    if (tIsOlder || !aiIsAhead(*tState)) continue;
    tState->ClearAnimationNum();  // it may have begun to play before the room came
    miGameRoomStateChangeList.push_back(tState);
  }
}

void roomstatemgrbase::Update(float) {
  if (miRoomStateObj && miRoomStateObj->IsOver()) LeaveState();
  if (!miRoomStateObj && !miGameRoomStateChangeList.empty()) return BeginNextState();
  // The room has closed, but EndGame was put off until all states have played: now they have.
  if (!miRoomStateObj && miGameDesk.GetGameRoom()->miDelayMessageOverPag) miGameDesk.EndGame();
}

void roomstatemgrbase::LeaveState() {
  SetOldGameRoomGameState(miRoomStateObj->GetRoomStateType());
  logging::Line(" file=[roomstatemgr] fun=[Update]; exit state=[{}]", miOldGameRoomGameState);
  std::exchange(miRoomStateObj, nullptr)->OnExit();  // with seats, the room model takes its record now
}

void roomstatemgrbase::BeginNextState() {
  BlockageDisposal();
  const auto tState = std::move(miGameRoomStateChangeList.front());  // held, as what it starts may drop it
  miGameRoomStateChangeList.pop_front();
  miRoomStateObj = tState;                      // already now, so that animations which it starts are counted
  miChangeGameState = tState->IsStateChange();  // not merely news of who has acted
  // Takes line breaks out of users' names. That is slow, so pushes that are skipped go without it.
  KeepOnOneLine(*tState->GetSnapshot());
  logging::Line(" file=[roomstatemgr] fun=[Update]; enter state=[{}] change=[{}] waiting=[{}]",
                tState->GetRoomStateType(), miChangeGameState, miGameRoomStateChangeList.size());
  // What it queues belongs to it, and goes if the state is dropped.
  miGameDesk.GetEventMgr().QueueFor(tState.get(), [&] { tState->Enter(); });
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
  G_Hub->GamegLobal->OnReconnectUpdate();  // forgets the users' names, to ask the host for them again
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

roomstatemgrbase::Snapshot roomstatemgrbase::GetLastSnapshot() const {
  if (!miGameRoomStateChangeList.empty()) return miGameRoomStateChangeList.back()->GetSnapshot();
  return miRoomStateObj ? miRoomStateObj->GetSnapshot() : nullptr;
}

void roomstatemgrbase::AddAnimationNum(const AnimateData& aiData) {
  if (miRoomStateObj) miRoomStateObj->AddAnimationNum(aiData);
}

void roomstatemgrbase::DelAnimationNum(const AnimateData& aiData) {
  if (miRoomStateObj) miRoomStateObj->DelAnimationNum(aiData);
}

}  // namespace tableclient
