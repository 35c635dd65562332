// The central object, G_Hub: it owns what lives as long as the client, runs the frame, and answers the host.
// An open table is a desk, which owns the room model, the events and the screens of that table.
#pragma once

#include <atomic>
#include <thread>
#include <utility>

#include "arrivals.h"
#include "comm/event/eventmgr.h"
#include "gameglobal.h"
#include "host/cclientplatform.h"
#include "stage/types.h"

namespace tableclient {

class GameDeskMgr;
class GameMain;
class PlayAnimationMgr;
class gamedeskbase;
class protocolcenter;
class timemgr;

class Hub {
 public:
  Hub();
  ~Hub();
  void Init();
  void Start() { InitCBinding(); }  // registers the named callbacks with the host: hubcallbacks.cpp
  void Run(float aiSeconds);
  // Runs a callback or a frame. If an error ends it while a table opens or turns, that table is opened anew.
  void Protect(const char* aiName, const std::function<void()>& aiRun);

  EventMgr& GetHubEvent() { return *miEventMgr; }
  GameDeskMgr& GetGameDeskMgr() { return *miGameDeskMgr; }
  gamedeskbase* GetGameDesk(std::int64_t aiRoomId);
  void SendEventToAllGameDesk(Event&& aiEvent);
  void SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent);
  void RemoveGameDesk(std::int64_t aiRoomId);
  // The device's clock, for times of day and what the server counts; and one for durations, never set back.
  static std::int64_t GetLocationMilliTime() { return Host().GetLocationMilliTime(); }
  static std::int64_t GetSteadyMilliTime() { return Host().GetSteadyMilliTime(); }
  static std::string GetTestShowTime();  // for a dormant seat: "11-31-6-123" in the 11th hour's 31st minute
  GameMain* GetGameMain() { return miGameMain.get(); }  // null before the first table

  // The host starts a table. Its game hears the packets from now on, the view turns as that game needs, and
  // the player's settings are read. The table opens later, when the server lets the player in: arrivals.h.
  void SetPokerGame(const HostArguments& aiArguments);
  void OnSetClearGameScrpHandler();  // closes every table; what is loaded stays
  // That game's centre hears the packets from now on: at every start, and on the way to a hold'em table.
  void SetPokerTypeFromOtherGame(int aiGameType);

  void TurnView(int aiViewRotate);  // to a VIEW_ROTATE; a phone turns some frames later
  void OnResize();                  // lays the open tables out anew

  // Created by Init in this order. miNetMgr, which takes the packets, is the last: it listens on miEventMgr.
  std::unique_ptr<GameDeskMgr> miGameDeskMgr;
  std::unique_ptr<gameglobal> GamegLobal;
  std::unique_ptr<timemgr> TimemgrLobal;
  std::unique_ptr<PlayAnimationMgr> miPlayAnimateMgr;
  std::unique_ptr<EventMgr> miEventMgr;
  std::unique_ptr<protocolcenter> miNetMgr;

  arrivals miArrivals;  // starts the tables, and knows which is open and which are awaited
  // The club that SetPokerGame was told. Given: only a table's start and a player's card take this one.
  // All else takes GamegLobal->GetCurClubId(), which the host's GetChatData tells.
  std::int64_t miClubId = 0;

 private:
  void InitCBinding();
  void OnExistStagekit(const EventData& aiData);  // closes every table, and the app has the screen again
  void RunHeldBackPackets();                      // on Android
  void FitView();  // lays all out anew if the window's size or the table's direction has changed

  std::unique_ptr<GameMain> miGameMain;  // made by FitView at the first table start, when the view is known
  std::pair<stage::Size, int> miView;    // for which all is laid out: the frame, and how the table lies
  // Android: the app has handed over the answer to entering a cowboy table, and may still hold other packets.
  // Given: it stays true if the app itself closes that table.
  bool miIsEnterPackageHandled = false;

  // Each of the host's callbacks asks the Door before the hub, and keeps it alive: the hub may go first.
  struct Door {
    bool LetsIn(const char* aiCallback);           // false: on another thread, or the hub has gone
    std::atomic<std::thread::id> miThread;         // the one that steps the stage; none: the hub has gone
    std::atomic<const char*> miRefused = nullptr;  // a callback from another thread: the next frame logs it
  };
  const std::shared_ptr<Door> miDoor = std::make_shared<Door>();
};

inline Hub* G_Hub = nullptr;

}  // namespace tableclient
