// A host whose answers the tests set.
#pragma once

#include <map>

#include "host/cclientplatform.h"

// Stands in as the host from its construction to its destruction, so the code under test reaches
// it without being handed it. The destructor installs null and not the host that was there before:
// of two that overlap, the first one to go leaves none installed.
struct FakeHost : CClientPlatform {
  FakeHost() { Install(this); }
  ~FakeHost() override { Install(nullptr); }

  // These three start as empty objects, not as default records, so that a test can add single
  // fields to them.
  HostRecord miChatData = HostRecord::object();
  HostRecord miSettings = HostRecord::object();
  HostRecord miConfig = HostRecord::object();
  std::map<std::int64_t, HostRecord> miUsers;
  // Counts calls, not users: asking twice for the same one adds two.
  int miAskedForUsers = 0;
  int miSoundOn = 1;
  int miCommentsOn = 0;
  double miLeagueCoin = 0;

  HostRecord GetChatData() override { return miChatData; }
  HostRecord GetGameGlobalSetting() override { return miSettings; }
  HostRecord GetDynamicConfig(double) override { return miConfig; }
  HostRecord GetUserBaseInfoData(std::int64_t aiUuid) override {
    ++miAskedForUsers;
    // An id that no test has set gets a default record, which the lookup also adds to the map.
    return miUsers[aiUuid];
  }
  int GetSoundEffectOnOff() override { return miSoundOn; }
  int GetCommentOnOff(std::int64_t, std::int64_t) override { return miCommentsOn; }
  double GetLeagueCoin(std::int64_t) override { return miLeagueCoin; }

  // What is sent goes nowhere, and the sequence of calls isn't kept.
  std::int64_t SendPacket(int, const std::string&) override { return 0; }
  std::int64_t SendHttpPacket(int, const std::string&) override { return 0; }
  // Bodies pass through unchanged, so tests can hand in and compare plain ones.
  std::string TeadeCode(const std::string& aiBody) override { return aiBody; }
  std::string StaticTeadeCode(const std::string& aiBody) override { return aiBody; }
  int ExecuteSpecialHandling() override { return 0; }
  void ExecuteCachedPackages() override {}
  void SetBingscrphandler(const std::string&, HostHandler) override {}
  std::int64_t GetUuid() override { return 1; }
  HostRecord GetFriendUserData(std::int64_t, int, int) override { return {}; }
  std::vector<std::string> GetAllUserSoundOnOff(std::int64_t) override { return {}; }
  void ChangeGameRoomId(std::int64_t, std::int64_t) override {}
  // The clock stands still at 0.
  std::int64_t GetLocationMilliTime() override { return 0; }
  std::string GetTimeZoneId() override { return {}; }
  int GetIsIphoneX() override { return 0; }
  std::string GetCurDeviceModel() override { return {}; }
  HostRecord GetBatteryLevelAndCharge() override { return {}; }
  stage::Frame GetHeadTexture(std::int64_t, const std::string&, int, float, float) override { return {}; }
  void SetOrientation(int) override {}
  void CancelQueue() override {}
  void SetEnableVoice(bool) override {}
  void CloseComment() override {}
  void GoToShop(int) override {}
  void StopGame(int, const std::string&) override {}
  Platform GetPlatform() override { return Platform::Other; }
};
