// The central object: it owns what lives as long as the client, runs the frame, and answers the host.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "comm/eventmgr.h"
#include "host/cclientplatform.h"

class GameDeskMgr;
class gameglobal;
class PlayAnimationMgr;
class gamedeskbase;
class gamehub;
class multideskscene;
class protocolcenter;
class timemgr;

class Hub {
 public:
  Hub();
  ~Hub();
  void Init();
  void Start();  // registers the named callbacks with the host
  void Run(float aiSeconds);

  EventMgr& GetHubEvent() { return *miEventMgr; }
  GameDeskMgr& GetGameDeskMgr() { return *miGameDeskMgr; }
  gamedeskbase* GetGameDesk(std::int64_t aiRoomId);
  void SendEventToAllGameDesk(Event aiEvent);
  void SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent);
  void RemoveGameDesk(std::int64_t aiRoomId);
  static std::int64_t GetLocationMilliTime() {
    return CClientPlatform::sharedClientPlatform().GetLocationMilliTime();
  }
  static std::string GetTestShowTime();

  // Table start and stop.
  void SetPokerGame(int aiGameType, int aiLanguage, std::int64_t aiRoomId, std::int64_t aiClubId);
  void SetPokerTypeFromOtherGame(int aiGameType);

  std::unique_ptr<GameDeskMgr> miGameDeskMgr;
  std::unique_ptr<gameglobal> GamegLobal;
  std::unique_ptr<timemgr> TimemgrLobal;
  std::unique_ptr<PlayAnimationMgr> miPlayAnimateMgr;
  std::unique_ptr<EventMgr> miEventMgr;
  std::vector<std::unique_ptr<gamehub>> miGameHubs;
  std::unique_ptr<protocolcenter> miNetMgr;
  std::int64_t miClubId = 0;  // as the host gave it at the last table start
};

inline Hub* G_Hub = nullptr;
