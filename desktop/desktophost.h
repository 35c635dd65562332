// The host for a desktop: it holds the player's data and settings, and the practice club stands in for the
// game servers. Packets reach the client between its frames.
#pragma once

#include <map>
#include <optional>

#include "desktop/practicegames.h"
#include "host/cclientplatform.h"

namespace tableclient {

struct DesktopOptions {
  CClientPlatform::Platform miPlatform = CClientPlatform::Platform::Other;
  bool miIsNotched = false;
  TableOptions miTable = {};
  // Loads a head picture from its address. Without it only the club's users have one.
  std::function<std::optional<stage::Frame>(const std::string& aiUrl)> miLoadPicture = {};
};

class DesktopHost : public CClientPlatform {
 public:
  // The stage's writable folder keeps the settings.
  explicit DesktopHost(DesktopOptions aiOptions);
  ~DesktopHost() override;

  // Opens the practice table, as an app does for a chosen room. The client must have started.
  void OpenTable(int aiLanguage);
  bool IsTableOpen() const { return miIsTableOpen; }
  // Hands over what came in until this moment. A frame of the stage follows.
  void Advance(std::int64_t aiClock);
  Club& GetClub() { return miClub; }
  template <class OfGame = Dealer>
  OfGame& GetDealer() {
    return miClub.GetDealer<OfGame>();
  }
  std::unique_ptr<AutoPlayer> MakePlayer();  // that plays this table by itself

  std::int64_t SendPacket(int aiCommand, const std::string& aiBytes) override {
    return Send(aiCommand, aiBytes, /*aiIsHttp=*/false);
  }
  std::int64_t SendHttpPacket(int aiCommand, const std::string& aiBytes) override {
    return Send(aiCommand, aiBytes, /*aiIsHttp=*/true);
  }
  std::string TeadeCode(const std::string& aiBody) override;
  std::string StaticTeadeCode(const std::string& aiBody) override;
  std::vector<std::int64_t> GetHandCardNum(const std::string& aiBytes, int) override;
  std::array<CardTexts, 3> get_OFC_fantasy(const CardTexts& aiDealt, const CardTexts&, int aiJokers) override;
  int ExecuteSpecialHandling() override { return 0; }
  void ExecuteCachedPackages() override {}
  void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override;

  std::int64_t GetUuid() override { return miClub.GetUuid(); }
  HostRecord GetChatData() override;
  HostRecord GetSelfUserData() override;
  HostRecord GetUserBaseInfoData(std::int64_t aiUuid) override;
  HostRecord GetFriendUserData(std::int64_t aiUuid, int aiRoomType, int aiDataType) override;
  double GetLeagueCoin(std::int64_t aiClubId) override;
  int GetCommentOnOff(std::int64_t, std::int64_t) override { return 1; }
  HostRecord GetDynamicConfig(double) override;
  void ChangeGameRoomId(std::int64_t, std::int64_t) override {}

  std::vector<std::string> GetAllUserSoundOnOff(std::int64_t aiRoomId) override;
  void UserSoundOnOff(std::int64_t aiRoomId, std::int64_t aiUuid, int aiIsOff) override;
  int CopyStringToClipBoard(const std::string& aiText) override;
  void PushNotification(const std::string& aiRoomName, int aiFreeSeats) override;

  HostRecord GetFavoriteData() override;
  int IsCollection(std::int64_t aiUuid, std::int64_t aiRoomId, std::int64_t aiHandId) override;
  void Collection(int aiGameType, const std::vector<std::int64_t>& aiHand) override;
  void CancelCollection(int aiGameType, const std::vector<std::int64_t>& aiHand) override;

  HostRecord GetGameGlobalSetting() override;
  int GetSoundEffectOnOff() override;

  std::int64_t GetLocationMilliTime() override { return miClock; }
  std::string GetTimeZoneId() override { return "UTC"; }
  int GetIsIphoneX() override { return miOptions.miIsNotched; }
  std::string GetCurDeviceModel() override { return "desktop"; }
  HostRecord GetBatteryLevelAndCharge() override { return {{"BatteryLevel", 1}, {"Charge", 1}}; }
  stage::Frame GetHeadTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender, float aiWidth,
                              float aiHeight) override;
  void SetOrientation(int aiRotation) override;  // turns the window, as a phone turns itself

  void CancelQueue() override {}
  void SetEnableVoice(bool) override {}
  void OpenComment(bool aiIsFaces, bool, std::int64_t, std::int64_t) override { miCommentWanted = aiIsFaces; }
  void CloseComment() override;
  void SendVoice(double aiSeconds) override;

  int GetSNGControlBuyinMsgNum() override;
  int GetCreditApplyMsgNum() override;
  void GoToSNGControlBuyin() override;
  void GoToCreditApplyPag() override;
  void GoToShop(int aiTab) override;
  void Share(int aiType, const std::vector<std::int64_t>& aiValues) override;
  void GotoRemoteUrl(int aiPage) override;
  void GotoRemoteUrlWithString(const std::string& aiUrl) override;
  void StopGame(int aiType, const std::string& aiRoomName) override;

  void CompareUpdate(const HostRecord&) override {}
  bool IsUpdateProceed() override { return false; }
  Platform GetPlatform() override { return miOptions.miPlatform; }

 protected:
  // A request of the client reaches the club. In tests it may come late, or get lost.
  virtual void Ask(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
    miClub.Request(aiCommand, aiBytes, aiSeqNo);
  }
  // What reaches the client now of what the club has given. In tests packets come late, twice or not at all.
  virtual std::vector<std::string> Carry(std::vector<std::string> aiPackets) { return aiPackets; }
  // Calls the client, by the name that it has bound.
  HostValue Call(const std::string& aiName, const HostArguments& aiArguments = {});

 private:
  std::int64_t Send(int aiCommand, const std::string& aiBytes, bool aiIsHttp);
  void KeepSetting(int aiCommand, const std::string& aiBytes);
  void ShowCommentBox(bool aiIsFaces);

  DesktopOptions miOptions;
  const PracticeGame& miGame;
  Club miClub;
  std::map<std::string, HostHandler> miHandlers;
  std::int64_t miClock;
  std::int64_t miSequence = 0;
  bool miIsTableOpen = false;
  bool miIsInShop = false;              // the next Advance brings the player back
  std::optional<bool> miCommentWanted;  // the next Advance opens the box, with faces or without
  // How many buy-ins and applications wait, as the client last heard; none: the next Advance tells it anew.
  std::optional<std::pair<int, int>> miWaiting = {{0, 0}};
};

}  // namespace tableclient
