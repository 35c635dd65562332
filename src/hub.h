// The central object, G_Hub: it owns what lives as long as the client, runs the frame, and answers the host.
// An open table is a desk, which owns the room model, the events and the screens of that table.
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <utility>

#include "comm/event/eventmgr.h"
#include "host/cclientplatform.h"
#include "stage/types.h"
#include "startedtables.h"

namespace tableclient {

class GameDeskMgr;
class GameMain;
class PlayAnimationMgr;
class gamedeskbase;
class gameglobal;
class protocolcenter;
class timemgr;
struct OpenedDesk;

class Hub {
 public:
  Hub();
  ~Hub();
  void Init();
  void Start() { InitCBinding(); }  // registers the named callbacks with the host: hubcallbacks.cpp
  void Run(float aiSeconds);
  // Runs a callback or a frame. If an error ends it while a started table opens or turns, that opens anew.
  void Protect(const char* aiName, const std::function<void()>& aiRun);

  EventMgr& GetHubEvent() { return *miEventMgr; }
  GameDeskMgr& GetGameDeskMgr() { return *miGameDeskMgr; }
  gamedeskbase* GetGameDesk(std::int64_t aiRoomId);
  void SendEventToAllGameDesk(Event aiEvent);
  void SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent);
  void RemoveGameDesk(std::int64_t aiRoomId);
  // The device's clock, for times of day and what the server counts; and one for durations, never set back.
  static std::int64_t GetLocationMilliTime() { return Host().GetLocationMilliTime(); }
  static std::int64_t GetSteadyMilliTime() { return Host().GetSteadyMilliTime(); }
  static std::string GetTestShowTime();  // for the log: "11-31-6-123" in the 11th hour's 31st minute
  GameMain* GetGameMain() { return miGameMain.get(); }  // dormant: none before the first table

  // The road of a table: the host starts it as it asks the server to enter, whose answer brings the desk.
  void SetPokerGame(const HostArguments& aiArguments);
  const startedtables::Table* GetAwaitedTable() const { return miTables.GetAwaited(); }
  // The game's centre calls it once for each entry, also where the table was open before. OnOpenDesk hears of
  // every new desk, also of one that is only made anew, as when the table turns.
  void OnTableEntered(std::int64_t aiRoomId);
  void OnRoomRefused(int aiErrCode);  // the awaited table, by the answer to asking for its room
  void OnEntryRefused();              // a started table: the answer to entering doesn't say which
  void OnSetClearGameScrpHandler();   // closes every table; what is loaded stays
  // That game's centre hears the packets from now on, as when a tournament takes the player over to hold'em.
  void SetPokerTypeFromOtherGame(int aiGameType);

  void TurnView(int aiViewRotate);  // a phone turns some frames later
  void OnResize();                  // lays the open tables out anew

  // Created by Init in this order. The packet entry comes last: its centres listen on the bus.
  std::unique_ptr<GameDeskMgr> miGameDeskMgr;
  std::unique_ptr<gameglobal> GamegLobal;
  std::unique_ptr<timemgr> TimemgrLobal;
  std::unique_ptr<PlayAnimationMgr> miPlayAnimateMgr;
  std::unique_ptr<EventMgr> miEventMgr;
  std::unique_ptr<protocolcenter> miNetMgr;
  std::int64_t miClubId = 0;  // that SetPokerGame was given; GetCurClubId() is from the host's GetChatData

 private:
  void InitCBinding();
  void OnExistStagekit(const EventData& aiData);  // closes every table, and the app has the screen again
  void RunHeldBackPackets();
  int ChooseViewRotate(int aiGameType) const;
  void FitView();
  // miTables says which table is current: the one that was started last, or else the open one.
  void TakeUpCurrent();  // its game takes the packets, in its view
  void ClearStage();     // for the current table, whose room then opens there
  void OpenAgain();      // the current table, after an error in its opening
  void GoBack();         // to the table that is current after a refusal
  void OnOpenDesk(const OpenedDesk& aiOpened);

  std::unique_ptr<GameMain> miGameMain;  // made by the first table start, when the view is known
  startedtables miTables;
  bool miIsOpening = false;            // a table opens or turns: after an error Protect opens it anew
  std::pair<stage::Size, int> miView;  // for which all is laid out: the frame, and how the table lies
  // Android: the answer to entering a cowboy table has come, and the packets that were held back may follow.
  bool miIsEnterPackageHandled = false;

  // What the host's callbacks ask before they reach the hub. They hold it, because they outlive the hub.
  struct Door {
    bool LetsIn(const char* aiCallback);           // false: from another thread, or the hub has gone
    std::atomic<std::thread::id> miThread;         // that steps; none once the hub has gone
    std::atomic<const char*> miRefused = nullptr;  // came from another thread; the next frame logs it
  };
  const std::shared_ptr<Door> miDoor = std::make_shared<Door>();
};

inline Hub* G_Hub = nullptr;

}  // namespace tableclient
