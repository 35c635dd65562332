// A host for the tests: it records what the client asks of it, and answers with what a test has set.
#pragma once

#include <deque>
#include <map>
#include <set>

#include <fmt/ranges.h>

#include "host/cclientplatform.h"

namespace tableclient {

// Keeps the client running without an app or a server behind it. Packets over the socket and over
// HTTP end up in one queue with rising sequence numbers, and calls that act on the app become
// lines of text. Questions are answered from public fields, which a test may change between two
// calls. Handlers that the client registers are kept by name, so a test can call back into it. No
// request is answered by itself: a reply reaches the client when the test hands it one.
class RecordingHost : public CClientPlatform {
 public:
  RecordingHost() { Install(this); }

  // The bytes stay serialized until Take parses them. miSeqNo is the number that the client got
  // back from the send, so a test can name the request in its answer.
  struct Request {
    int miCommand = 0;
    std::string miBytes;
    bool miIsHttp = false;
    std::int64_t miSeqNo = 0;
  };
  std::deque<Request> miRequests;    // in the order in which they were sent
  // A few questions leave a line as well: GetHandCardNum, GetUserBaseInfoData and GetLeagueCoin. A
  // test that compares the whole list has to reckon with them.
  std::vector<std::string> miCalls;  // all other calls that change something, as "SetOrientation 2"

  // The next request of a command, as its message; what was sent before it is dropped. Empty when there is
  // none.
  template <class Message>
  std::optional<Message> Take(int aiCommand) {
    // With commands 5, 7 and 5 waiting, Take(7) throws away the first 5, returns the 7 and leaves
    // the last 5. Asking for a command that isn't there therefore empties the queue.
    while (!miRequests.empty()) {
      // Moved out first, since pop_front destroys the element.
      const Request tRequest = std::move(miRequests.front());
      miRequests.pop_front();
      Message tMessage;
      // A request of the right command whose bytes don't parse as Message is dropped too, and the
      // search goes on.
      if (tRequest.miCommand == aiCommand && tMessage.ParseFromString(tRequest.miBytes)) return tMessage;
    }
    return std::nullopt;
  }

  // The sequence numbers of the requests of a command that are still here.
  std::vector<std::int64_t> SeqNosOf(int aiCommand) const {
    // Looks without removing, so it must be called before a Take that would drop these requests.
    // The bytes aren't parsed here.
    std::vector<std::int64_t> tNumbers;
    for (const Request& tRequest : miRequests) {
      if (tRequest.miCommand == aiCommand) tNumbers.push_back(tRequest.miSeqNo);
    }
    return tNumbers;
  }

  // Calls a registered callback, as the app would.
  HostValue Callback(const std::string& aiName, const HostArguments& aiArguments = {}) {
    // A name that the client hasn't registered makes at() throw std::out_of_range.
    return miHandlers.at(aiName)(aiArguments);
  }

  // What the answers are made of.
  std::int64_t miUuid = 1001;
  std::int64_t miClock = 1'800'000'000'000;  // milliseconds
  Platform miPlatform = Platform::Iphone;
  bool miIsNotched = false;
  bool miIsOpenGPS = false;
  std::string miModel;
  int miSoundOn = 1;
  int miCommentsOn = 0;
  double miVoiceVolume = 0;
  // Numbers are text in this record. timeDifference is the server's lead over the device in
  // milliseconds, as PracticeHost fills it, so here both clocks agree.
  HostRecord miChatData = {{"clubId", "7"},  {"clubName", "Club"}, {"Popularity", "5000"},
                           {"lCoin", "100"}, {"luckyCoin", "0"},   {"timeDifference", "0"}};
  int miChatDataUntilError = -1;  // how many more calls get it before one fails; none does
  HostRecord miSettings = {{"TableTheme", 1}, {"EnableChattingMute", 0}};
  std::map<std::int64_t, HostRecord> miUsers;
  std::map<std::int64_t, double> miLeagueCoins;
  int miWaitingBuyins = 0;
  int miWaitingApplications = 0;
  std::vector<std::string> miMutedUsers;
  std::set<std::int64_t> miFriends;
  std::set<std::int64_t> miRecordedUsers;  // whose voice can be played again
  std::optional<int> miRemarksWidth;       // of every text
  int miCopyResult = 1;
  std::set<std::int64_t> miFavorites;  // hands of any room
  int miMaxFavorites = 30;
  stage::Frame miHead;                                           // everybody's
  std::map<std::string, std::vector<std::int64_t>> miHandCards;  // by the bytes that carry them
  std::string miPublicKey;
  std::string miOfficialDomains;
  HostRecord miSelf = HostRecord::object();
  HostRecord miBattery = {{"BatteryLevel", 0.8}, {"Charge", 0}};
  int miSpecialHandling = 0;
  std::set<std::pair<std::int64_t, std::int64_t>> miKickRights;  // whom the user may kick: club and target
  std::vector<std::string> miHandlerNames;                       // in the order of registration

  std::int64_t SendPacket(int aiCommand, const std::string& aiBytes) override {
    return Keep(aiCommand, aiBytes, false);
  }
  std::int64_t SendHttpPacket(int aiCommand, const std::string& aiBytes) override {
    return Keep(aiCommand, aiBytes, true);
  }
  std::string TeadeCode(const std::string& aiBody) override { return aiBody; }
  std::string StaticTeadeCode(const std::string& aiBody) override { return aiBody; }
  std::vector<std::int64_t> GetHandCardNum(const std::string& aiBytes, int) override {
    // The key is the whole byte string, so a test must store the cards under exactly the bytes
    // that the client will pass. Bytes without an entry give an empty list, not an error.
    Note("GetHandCardNum", aiBytes);
    const auto tAt = miHandCards.find(aiBytes);
    return tAt == miHandCards.end() ? std::vector<std::int64_t>() : tAt->second;
  }
  std::string GetPublicKey() override { return miPublicKey; }
  std::string GetOfficialDomainsString() override { return miOfficialDomains; }
  HostRecord GetSelfUserData() override { return miSelf; }
  int ExecuteSpecialHandling() override { return Note("ExecuteSpecialHandling"), miSpecialHandling; }
  void ExecuteCachedPackages() override { Note("ExecuteCachedPackages"); }
  void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
    // A name registered twice is listed twice, while the map keeps the later handler, which is the
    // one that Callback runs.
    miHandlerNames.push_back(aiName);
    miHandlers[aiName] = std::move(aiHandler);
  }
  std::int64_t GetUuid() override { return miUuid; }
  HostRecord GetChatData() override {
    // The old value is compared and then lowered. Set to 2, two calls succeed, the third throws
    // and leaves -1, and later calls succeed again.
    if (miChatDataUntilError-- == 0) throw std::runtime_error("on purpose");
    return miChatData;
  }
  HostRecord GetUserBaseInfoData(std::int64_t aiUuid) override {
    Note("GetUserBaseInfoData", aiUuid);
    const auto tAt = miUsers.find(aiUuid);
    // An unknown user gets a default-constructed record, not the empty object that
    // GetFriendUserData gives for somebody who isn't a friend.
    return tAt == miUsers.end() ? HostRecord() : tAt->second;
  }
  HostRecord GetFriendUserData(std::int64_t aiUuid, int, int) override {
    return miFriends.contains(aiUuid) ? HostRecord{{"eFriendState", "1"}} : HostRecord::object();
  }
  bool IsHaveRecord(std::int64_t aiUuid) override { return miRecordedUsers.contains(aiUuid); }
  void ReplayDataWithUUID(std::int64_t aiUuid) override { Note("ReplayDataWithUUID", aiUuid); }
  void UserSoundOnOff(std::int64_t aiRoomId, std::int64_t aiUuid, int aiIsOff) override {
    Note("UserSoundOnOff", aiRoomId, aiUuid, aiIsOff);
  }
  std::optional<int> GetRemarksStrLength(const std::string&, int) override { return miRemarksWidth; }
  int CopyStringToClipBoard(const std::string& aiText) override {
    return Note("CopyStringToClipBoard", aiText), miCopyResult;
  }
  void PushNotification(const std::string& aiRoomName, int aiFreeSeats) override {
    Note("PushNotification", aiRoomName, aiFreeSeats);
  }
  HostRecord GetFavoriteData() override {
    // The count is text and the limit a number: two favorites read as "2" and 30.
    return {{"favoritecount", std::to_string(miFavorites.size())}, {"maxfavoritecount", miMaxFavorites}};
  }
  int IsCollection(std::int64_t aiUuid, std::int64_t, std::int64_t aiHandId) override {
    return aiUuid == miUuid && miFavorites.contains(aiHandId);
  }
  void Collection(int aiGameType, const std::vector<std::int64_t>& aiHand) override {
    // miFavorites stays as it is, so IsCollection and the count change when a test edits the set,
    // not through this call.
    Note("Collection", aiGameType, fmt::format("{}", fmt::join(aiHand, " ")));
  }
  void CancelCollection(int aiGameType, const std::vector<std::int64_t>& aiHand) override {
    Note("CancelCollection", aiGameType, fmt::format("{}", fmt::join(aiHand, " ")));
  }
  double GetLeagueCoin(std::int64_t aiClubId) override {
    Note("GetLeagueCoin", aiClubId);
    // The index operator adds a club that isn't there yet with 0 coins, so asking is no error but
    // makes the map grow.
    return miLeagueCoins[aiClubId];
  }
  int GetCommentOnOff(std::int64_t, std::int64_t) override { return miCommentsOn; }
  std::vector<std::string> GetAllUserSoundOnOff(std::int64_t) override { return miMutedUsers; }
  HostRecord GetDynamicConfig(double) override { return {{"ServiceFee", 5}}; }
  void ChangeGameRoomId(std::int64_t aiRoomId, std::int64_t aiClubId) override {
    Note("ChangeGameRoomId", aiRoomId, aiClubId);
  }
  HostRecord GetGameGlobalSetting() override { return miSettings; }
  int GetSoundEffectOnOff() override { return miSoundOn; }
  std::int64_t GetLocationMilliTime() override { return miClock; }
  std::string GetTimeZoneId() override { return "Asia/Shanghai"; }
  bool IsOpenGPS() override { return miIsOpenGPS; }
  int GetIsIphoneX() override { return miIsNotched; }
  std::string GetCurDeviceModel() override { return miModel; }
  HostRecord GetBatteryLevelAndCharge() override { return miBattery; }
  stage::Frame GetHeadTexture(std::int64_t, const std::string&, int, float, float) override { return miHead; }
  void SetOrientation(int aiRotation) override { Note("SetOrientation", aiRotation); }
  void CancelQueue() override { Note("CancelQueue"); }
  void SetEnableVoice(bool aiOn) override { Note("SetEnableVoice", aiOn); }
  void CloseComment() override { Note("CloseComment"); }
  void OpenComment(bool aiIsFaces, bool aiIsComments, std::int64_t aiClubId,
                   std::int64_t aiCreatorUuid) override {
    Note("OpenComment", aiIsFaces, aiIsComments, aiClubId, aiCreatorUuid);
  }
  void StartRecord() override { Note("StartRecord"); }
  double GetRecordingVoiceVolume() override { return miVoiceVolume; }
  // The fraction is cut off, so 2.9 seconds are noted as "SendVoice 2".
  void SendVoice(double aiSeconds) override { Note("SendVoice", static_cast<int>(aiSeconds)); }
  void CanelRecordEvent() override { Note("CanelRecordEvent"); }
  int GetSNGControlBuyinMsgNum() override { return miWaitingBuyins; }
  int GetCreditApplyMsgNum() override { return miWaitingApplications; }
  void GoToSNGControlBuyin() override { Note("GoToSNGControlBuyin"); }
  void GoToCreditApplyPag() override { Note("GoToCreditApplyPag"); }
  int IsCanKick(std::int64_t aiUuid, std::int64_t aiClubId, std::int64_t aiTarget) override {
    // Rights count for the host's own user alone; a question about another aiUuid gives 0 whatever
    // the set holds.
    return aiUuid == miUuid && miKickRights.contains({aiClubId, aiTarget});
  }
  void GoToShop(int aiTab) override { Note("GoToShop", aiTab); }
  void Share(int aiType, const std::vector<std::int64_t>& aiValues) override {
    Note("Share", aiType, fmt::format("{}", fmt::join(aiValues, " ")));
  }
  void GotoRemoteUrl(int aiPage) override { Note("GotoRemoteUrl", aiPage); }
  void GotoRemoteUrlWithString(const std::string& aiUrl) override { Note("GotoRemoteUrlWithString", aiUrl); }
  void StopGame(int aiType, const std::string& aiRoomName) override { Note("StopGame", aiType, aiRoomName); }
  void CompareUpdate(const HostRecord& aiUpdate) override { Note("CompareUpdate", aiUpdate.dump()); }
  bool IsUpdateProceed() override { return false; }
  Platform GetPlatform() override { return miPlatform; }

 private:
  // Adds each value to the name after a space, from left to right: GoToShop(2) becomes "GoToShop
  // 2" and SetEnableVoice(true) "SetEnableVoice true". Texts aren't quoted.
  template <class... Values>
  void Note(std::string aiCall, const Values&... aiValues) {
    ((aiCall += fmt::format(" {}", aiValues)), ...);
    miCalls.push_back(std::move(aiCall));
  }
  std::int64_t Keep(int aiCommand, const std::string& aiBytes, bool aiIsHttp) {
    // Counted up before use, so the first request has number 1 and 0 stays free; PracticeHost
    // returns 0 for what is sent without a connection. Both kinds of request share the count, and
    // it goes on after Take has emptied the queue.
    miRequests.push_back({aiCommand, aiBytes, aiIsHttp, ++miSequence});
    return miSequence;
  }
  std::map<std::string, HostHandler> miHandlers;
  std::int64_t miSequence = 0;
};

}  // namespace tableclient
