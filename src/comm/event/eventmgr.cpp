// Delivery walks a snapshot of a type's listeners, so handlers may register, remove and dispatch freely.
#include "comm/event/eventmgr.h"

#include <algorithm>

#include "hub.h"
#include "log.h"

namespace tableclient {

// Keeps the listeners of each event type in order of priority, and calls them at once through
// Dispatch or later from the queue that Update works off. AddListen and Remove put a changed copy
// of a list in place of the old one, while a delivery under way keeps the old list and learns of
// removals from the shared miRemoved flag. Queued events carry an owner, by which RemoveQueued
// drops them.
constexpr std::int64_t LOCAL_DISPOSE_TIME_LENGTH = 300;  // milliseconds

int EventMgr::AddListen(EventType aiType, Handler aiHandler, int aiPriority, const void* aiOwner,
                        bool aiOnce) {
  auto tListener = std::make_shared<Listener>(
      Listener{++miIndext, aiPriority, aiOwner, aiOnce, false, std::move(aiHandler)});
  auto tList = std::make_shared<ListenerList>();
  auto& tOld = miTypeListeners[NumberOf(aiType)];
  if (tOld) *tList = *tOld;
  // Equal priorities keep the order of registration: among 1, 3, 3 a new 3 goes last and a new 2
  // second.
  tList->insert(std::ranges::upper_bound(*tList, aiPriority, {}, [](const auto& l) { return l->miPriority; }),
                std::move(tListener));
  tOld = std::move(tList);
  return miIndext;
}

void EventMgr::Remove(const std::function<bool(const Listener&)>& aiWhich) {
  for (auto& [tType, tOld] : miTypeListeners) {
    if (std::ranges::none_of(*tOld, [&](const auto& l) { return aiWhich(*l); })) continue;
    auto tList = std::make_shared<ListenerList>(*tOld);
    std::erase_if(*tList, [&](const auto& l) {
      l->miRemoved = aiWhich(*l);  // for a delivery that is under way, which has the old list
      return l->miRemoved;
    });
    tOld = std::move(tList);
  }
}

void EventMgr::RemoveListen(int aiId) {
  Remove([=](const Listener& aiListener) { return aiListener.miId == aiId; });
}

void EventMgr::RemoveListenFromObj(const void* aiOwner) {
  Remove([=](const Listener& aiListener) { return aiListener.miObj == aiOwner; });
}

void EventMgr::Dispatch(Event& aiEvent) {
  const auto tFound = miTypeListeners.find(NumberOf(aiEvent.type));
  if (tFound == miTypeListeners.end()) return;
  const auto tList = tFound->second;
  int tResult = 0;
  int tLevel = 0;
  for (const auto& tListener : *tList) {
    // Asked before each listener, since a handler may have closed the bus.
    if (miIsClosed) return;
    if (tListener->miPriority < 1 || tListener->miPriority > 6 || tListener->miRemoved) continue;
    // A stop takes effect only between priorities, and the last result counts: with 1, 1, 2 the
    // second 1 still runs, and its result decides about the 2.
    if (tListener->miPriority != tLevel && tResult == StopDelivery) return;
    tLevel = tListener->miPriority;
    My_Scrp_log("=====file=[eventmgr] fun=[Dispatch];tListener.miEventType:", tFound->first);
    tResult = tListener->miHandler(aiEvent);
    if (tListener->miOnce) RemoveListen(tListener->miId);
  }
}

void EventMgr::DispatchMultiple(Event& aiEvent, const std::vector<EventType>& aiTypeList) {
  for (const EventType tType : aiTypeList) {
    // Overwrites the caller's event, which keeps the last type of the list.
    aiEvent.type = tType;
    Dispatch(aiEvent);
  }
}

void EventMgr::QueueFor(const void* aiOwner, const std::function<void()>& aiWork) {
  const struct Restorer {  // brings the outer work's owner back, also if this work throws
    const void*& miOwner;
    const void* miOuter;
    ~Restorer() { miOwner = miOuter; }
  } tRestorer{miQueueOwner, std::exchange(miQueueOwner, aiOwner)};
  aiWork();
}

void EventMgr::RemoveQueued(const void* aiOwner) {
  std::erase_if(miNextEventList, [=](const Queued& aiQueued) { return aiQueued.miOwner == aiOwner; });
}

void EventMgr::Update() {
  if (miNextEventList.empty()) return;
  const std::int64_t tBegin = Hub::GetSteadyMilliTime();
  while (!miNextEventList.empty()) {
    Event tEvent = std::move(miNextEventList.front().miEvent);
    // Taken off before delivery, because handlers may change the queue.
    miNextEventList.pop_front();
    Dispatch(tEvent);
    // Checked after delivery, so each call delivers at least one event. If each takes 200 ms, two
    // are delivered and the rest wait for the next call.
    if (Hub::GetSteadyMilliTime() - tBegin > LOCAL_DISPOSE_TIME_LENGTH) return;
  }
}

}  // namespace tableclient
