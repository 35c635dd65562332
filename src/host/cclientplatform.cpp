/*
 * Keeps the one pointer through which the client reaches its shell, and falls back to an object
 * that does nothing while that pointer is null. Install sets the pointer, and the destructor of
 * the installed shell clears it. As each call of sharedClientPlatform looks at it afresh, callers
 * should ask again rather than keep the reference. The web page check and the steady clock are
 * shared by all shells and build on the virtual functions that each one supplies.
 */
#include "host/cclientplatform.h"

#include <algorithm>

#include "log.h"

namespace tableclient {
namespace {
// Stands in where there is no shell: a client whose host went first still takes its screens down.
class NoHost final : public CClientPlatform {
  std::int64_t SendPacket(int, const std::string&) override { return 0; }
  std::int64_t SendHttpPacket(int, const std::string&) override { return 0; }
  std::string TeadeCode(const std::string&) override { return {}; }
  std::string StaticTeadeCode(const std::string&) override { return {}; }
  int ExecuteSpecialHandling() override { return 0; }
  void ExecuteCachedPackages() override {}
  void SetBingscrphandler(const std::string&, HostHandler) override {}
  std::int64_t GetUuid() override { return 0; }
  HostRecord GetChatData() override { return {}; }
  HostRecord GetUserBaseInfoData(std::int64_t) override { return {}; }
  HostRecord GetFriendUserData(std::int64_t, int, int) override { return {}; }
  double GetLeagueCoin(std::int64_t) override { return 0; }
  int GetCommentOnOff(std::int64_t, std::int64_t) override { return 0; }
  std::vector<std::string> GetAllUserSoundOnOff(std::int64_t) override { return {}; }
  HostRecord GetDynamicConfig(double) override { return {}; }
  void ChangeGameRoomId(std::int64_t, std::int64_t) override {}
  HostRecord GetGameGlobalSetting() override { return {}; }
  int GetSoundEffectOnOff() override { return 0; }
  // The clock stands at 0, so GetSteadyMilliTime gives 0 here as well.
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
  int GetSNGControlBuyinMsgNum() override { return 0; }
  int GetCreditApplyMsgNum() override { return 0; }
  void GoToSNGControlBuyin() override {}
  void GoToCreditApplyPag() override {}
  void GoToShop(int) override {}
  void StopGame(int, const std::string&) override {}
  void CompareUpdate(const HostRecord&) override {}
  bool IsUpdateProceed() override { return false; }
  Platform GetPlatform() override { return Platform::Other; }
};

// Not owned: replacing it deletes nothing, and whoever made the shell also destroys it.
CClientPlatform* tInstalled = nullptr;
}  // namespace

CClientPlatform& CClientPlatform::sharedClientPlatform() {
  static NoHost tNone;
  return tInstalled ? *tInstalled : tNone;
}

void CClientPlatform::Install(CClientPlatform* aiPlatform) { tInstalled = aiPlatform; }
bool CClientPlatform::IsInstalled() { return tInstalled != nullptr; }

CClientPlatform::~CClientPlatform() {
  // A shell that was replaced before it is destroyed must leave its successor installed, hence the
  // comparison.
  if (tInstalled == this) tInstalled = nullptr;
}

void CClientPlatform::OpenWebPage(const std::string& aiUrl) {
  // The scheme must be there in lower case. Anything else, an empty text too, reaches only the
  // log.
  if (aiUrl.starts_with("https://") || aiUrl.starts_with("http://")) return GotoRemoteUrlWithString(aiUrl);
  My_Scrp_log(" file=[cclientplatform] fun=[OpenWebPage]; no page of the web:", aiUrl);
}

std::int64_t CClientPlatform::GetSteadyMilliTime() {
  const std::int64_t tNow = GetLocationMilliTime();
  // Adds up each step backwards, before miLastTime is overwritten. Readings of 1000, 400 and 500
  // give 1000, 1000 and 1100: the second adds 600, the third nothing. A clock set forward passes
  // through as a jump. The sums belong to this object, so times from two shells can't be compared.
  miSetBack += std::max<std::int64_t>(miLastTime - tNow, 0);
  miLastTime = tNow;
  return tNow + miSetBack;
}

}  // namespace tableclient
