// The event bus. One belongs to the whole client, one to each desk; modules talk through them.
#pragma once

#include <any>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "comm/event/events.h"

namespace tableclient {

// What an event is sent and heard as: a number of its own, or the name that the games share for it.
struct EventType {
  EventType(int aiNumber) : miNumber(aiNumber) {}
  EventType(GAME_MSG_TYPE_ENUM aiName) : miNumber(static_cast<int>(aiName)), miIsShared(true) {}

  int miNumber;
  bool miIsShared = false;  // then the bus adds the base of its game
};

// What an event carries: the plain struct that events.h names beside its number, or nothing.
class EventData {
 public:
  EventData() = default;
  template <class Data>
  requires(!std::is_same_v<std::remove_cvref_t<Data>, EventData>) EventData(Data&& aiData)
      : miData(std::forward<Data>(aiData)) {}  // any struct serves as data
  // The struct, or null when the sender gave another one or none.
  template <class Data>
  const Data* as() const {
    return std::any_cast<Data>(&miData);
  }

 private:
  std::any miData;
};

struct Event {
  EventType type = 0;
  std::string miPagName = {};  // the screen that an open, close or loading event is about
  EventData miData = {};
};

class EventMgr {
 public:
  static constexpr int StopDelivery = -1;  // answered by a level's last handler: later levels hear nothing
  using Handler = std::function<int(Event& aiEvent)>;  // answers 0, in src/ always, or StopDelivery

  // The numbers of the desk's game begin at its base.
  explicit EventMgr(int aiGameBase = 0) : miGameBase(aiGameBase) {}

  // Given: levels run from 1 to 6, smaller first. The client uses 5 alone. The owner is only compared.
  int AddListen(EventType aiType, Handler aiHandler, int aiPriority = 5, const void* aiOwner = nullptr,
                bool aiOnce = false);
  template <class Owner>
  void Listen(EventType aiType, Owner* aiOwner, void (Owner::*aiHandler)(const EventData&)) {
    AddListen(
        aiType, [=](Event& aiEvent) { return (aiOwner->*aiHandler)(aiEvent.miData), 0; }, 5, aiOwner);
  }
  template <class Owner>
  void Listen(EventType aiType, Owner* aiOwner, void (Owner::*aiHandler)(Event&)) {
    AddListen(
        aiType, [=](Event& aiEvent) { return (aiOwner->*aiHandler)(aiEvent), 0; }, 5, aiOwner);
  }
  // A handler that needs the event's struct takes that, and doesn't hear of an event without it.
  template <class Owner, class Data>
  void Listen(EventType aiType, Owner* aiOwner, void (Owner::*aiHandler)(const Data&)) {
    const auto tHandler = [=](Event& aiEvent) {
      if (const Data* tData = aiEvent.miData.as<Data>()) (aiOwner->*aiHandler)(*tData);
      return 0;
    };
    AddListen(aiType, tHandler, 5, aiOwner);
  }
  void RemoveListen(int aiId);
  void RemoveListenFromObj(const void* aiOwner);

  void Dispatch(Event& aiEvent);
  void Dispatch(Event&& aiEvent) { Dispatch(aiEvent); }
  // Dormant: under each type in turn.
  void DispatchMultiple(Event& aiEvent, const std::vector<EventType>& aiTypeList);
  // Queued behind what waits already: for the next Update, or the one that is under way.
  void NextDispatch(Event aiEvent) { miNextEventList.push_back({std::move(aiEvent), miQueueOwner}); }
  // Runs aiWork. What that queues is dropped by RemoveQueued if its owner, a state of the hand, is dropped.
  void QueueFor(const void* aiOwner, const std::function<void()>& aiWork);
  void RemoveQueued(const void* aiOwner);
  bool HasQueued() const { return !miNextEventList.empty(); }
  void Update();  // delivers what is queued, first in, first out, for at most 300 ms a frame
  // Its desk has gone: nothing is delivered any more, not even the rest of a delivery that is under way.
  void Close() { miIsClosed = true; }
  bool IsClosed() const { return miIsClosed; }

 private:
  struct Listener {
    int miId;
    int miPriority;
    const void* miObj;
    bool miOnce;
    bool miRemoved;
    Handler miHandler;
  };
  using ListenerList = std::vector<std::shared_ptr<Listener>>;  // by level, then in order of registration
  int NumberOf(EventType aiType) const { return aiType.miNumber + (aiType.miIsShared ? miGameBase : 0); }
  void Remove(const std::function<bool(const Listener&)>& aiWhich);

  struct Queued {
    Event miEvent;
    const void* miOwner;
  };
  const int miGameBase;
  std::deque<Queued> miNextEventList;
  const void* miQueueOwner = nullptr;                                  // whose work runs in QueueFor
  std::map<int, std::shared_ptr<const ListenerList>> miTypeListeners;  // replaced, never changed
  int miIndext = 0;                                                    // the last listener's id
  bool miIsClosed = false;
};

}  // namespace tableclient
