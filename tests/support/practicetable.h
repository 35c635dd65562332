// A practice table, a frame at a time, on a host whose connection can be cut.
#pragma once

#include <algorithm>
#include <iterator>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>

#include <SDL.h>
#include <google/protobuf/message_lite.h>

#include "desktop/checkout.h"
#include "desktop/desktophost.h"
#include "desktop/options.h"
#include "globaldefine.h"
#include "hub.h"
#include "log.h"
#include "stage/stage.h"
#include "support/badline.h"
#include "tableclient.h"

namespace tableclient {

// The screen of which a line of the log says that it has opened: built anew, or out of the cache.
inline std::optional<std::string> OpenedScreen(std::string_view aiLine) {
  if (!aiLine.ends_with("] initialize") && !aiLine.ends_with("] opened")) return std::nullopt;
  const std::size_t tFrom = aiLine.rfind('[') + 1;
  return std::string(aiLine.substr(tFrom, aiLine.rfind(']') - tFrom));
}

class PracticeHost : public DesktopHost {
 public:
  using DesktopHost::DesktopHost;

  struct Request {
    int miCommand;
    const std::string& miBytes;
    std::int64_t miSeqNo;
    bool miIsLost;
  };
  // For whoever watches the line: each request as it goes out, each packet as it arrives.
  std::function<void(const Request&)> miOnRequest;
  std::function<void(const TavorinCommon_pb::Package&)> miOnPacket;
  // A packet that answers in the dealer's place, who then doesn't hear of the request; or none.
  std::function<std::optional<std::string>(const Request&)> miAnswerFirst;

  // Another server than the practice club: how many milliseconds it thinks before it does what is asked, and
  // how it says what the club says.
  std::function<int(const Request&)> miThink;
  std::function<std::vector<std::string>(std::vector<std::string>)> miTranslate;
  bool IsThinking() const { return !miLateRequests.empty(); }
  bool miNumbersSocket = false;  // the answers over the socket, too, name their requests
  std::int64_t miClockLead = 0;  // by which the server's clock is ahead of the device's

  // What the dealer says and the client asks while there is no connection is lost.
  bool miIsConnected = true;
  std::optional<BadLine> miLine;  // none: packets come at once
  // The heads' pictures; none: the desktop's.
  std::function<stage::Frame(int aiWidth, int aiHeight)> miMakeHead;
  // Where it stands still, requests are answered, and no hand goes on.
  std::optional<std::int64_t> miDealersClock;

  void Proceed(std::int64_t aiClock) {
    miNow = aiClock;
    while (!miLateRequests.empty() && miLateRequests.begin()->first <= miNow)
      miLateRequests.extract(miLateRequests.begin()).mapped()();
    if (!miIsConnected) {
      GetClub().Update(aiClock);
      return LoseAll();
    }
    Advance(miDealersClock.value_or(aiClock));
    if (aiClock % 1000 == 0) Call("SingnalValueScrphandler", {std::string("100")});
  }
  void LoseAll() {
    miFirstAnswers.clear();
    if (miLine) miLine->LoseAll();
  }
  // Calls the client, as the app would.
  void Call(const std::string& aiName, const HostArguments& aiArguments = {}) {
    miHandlers.at(aiName)(aiArguments);
  }
  // Hands the client a packet that the dealer didn't send.
  void Push(int aiCommand, const google::protobuf::MessageLite& aiMessage) {
    Call("Requestscrphandler", {GetClub().Wrap(aiCommand, aiMessage.SerializeAsString())});
  }

  std::int64_t GetLocationMilliTime() override { return miNow - miClockLead; }
  HostRecord GetChatData() override {
    HostRecord tData = DesktopHost::GetChatData();
    tData["timeDifference"] = std::to_string(miClockLead);
    return tData;
  }
  std::int64_t SendPacket(int aiCommand, const std::string& aiBytes) override {
    return Watch(aiCommand, aiBytes, miIsConnected ? DesktopHost::SendPacket(aiCommand, aiBytes) : 0);
  }
  std::int64_t SendHttpPacket(int aiCommand, const std::string& aiBytes) override {
    return Watch(aiCommand, aiBytes, miIsConnected ? DesktopHost::SendHttpPacket(aiCommand, aiBytes) : 0);
  }
  stage::Frame GetHeadTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender, float aiWidth,
                              float aiHeight) override {
    return miMakeHead ? miMakeHead(static_cast<int>(aiWidth), static_cast<int>(aiHeight))
                      : DesktopHost::GetHeadTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
  }
  void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
    miHandlers[aiName] = aiHandler;
    DesktopHost::SetBingscrphandler(aiName, std::move(aiHandler));
  }

 protected:
  void Ask(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) override {
    if (aiSeqNo == 0 && miNumbersSocket) aiSeqNo = BadLine::FIRST_SOCKET_NUMBER + miSocketRequests++;
    const int tDelay = miThink ? miThink({aiCommand, aiBytes, aiSeqNo, false}) : 0;
    if (tDelay == 0) return Do(aiCommand, aiBytes, aiSeqNo);
    miLateRequests.emplace(miNow + tDelay, [=, this] { Do(aiCommand, aiBytes, aiSeqNo); });
  }
  std::vector<std::string> Carry(std::vector<std::string> aiPackets) override {
    std::ranges::move(std::exchange(miFirstAnswers, {}), std::back_inserter(aiPackets));
    if (miTranslate) aiPackets = miTranslate(std::move(aiPackets));
    if (miLine) aiPackets = miLine->Carry(std::move(aiPackets), miNow);
    for (const std::string& tPacket : aiPackets) {
      TavorinCommon_pb::Package tPackage;
      if (miOnPacket && tPackage.ParseFromString(tPacket)) miOnPacket(tPackage);
    }
    return aiPackets;
  }

 private:
  void Do(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
    auto tAnswer = miAnswerFirst ? miAnswerFirst({aiCommand, aiBytes, aiSeqNo, false}) : std::nullopt;
    if (!tAnswer) return DesktopHost::Ask(aiCommand, aiBytes, aiSeqNo);
    miFirstAnswers.push_back(std::move(*tAnswer));
  }
  std::int64_t Watch(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
    if (miOnRequest) miOnRequest({aiCommand, aiBytes, aiSeqNo, !miIsConnected});
    return aiSeqNo;
  }

  std::map<std::string, HostHandler> miHandlers;
  std::vector<std::string> miFirstAnswers;
  std::multimap<std::int64_t, std::function<void()>> miLateRequests;  // by when the club hears of them
  std::int64_t miSocketRequests = 0;
  std::int64_t miNow = 0;
};

class PracticeTable {
 public:
  static constexpr std::int64_t START = 1'800'000'000'000;
  static constexpr int FRAME_MILLISECONDS = 20;

  // PracticeTable tTable({1080, 1920}, {.miGame = "cowboy"});
  explicit PracticeTable(stage::Size aiFrame, TableOptions aiTable = {}, int aiLanguage = G_LANGUAGE_ENGLISH)
      : PracticeTable(DeviceKind{CClientPlatform::Platform::Other, aiFrame}, std::move(aiTable), aiLanguage) {
  }
  PracticeTable(const DeviceKind& aiDevice, TableOptions aiTable, int aiLanguage, logging::Sink aiLog = {},
                bool aiHasWindow = false)
      : miStage({.frame = aiDevice.miFrame, .window = aiHasWindow}),
        miOptions{.miPlatform = aiDevice.miPlatform, .miIsNotched = aiDevice.IsNotched()},
        miHost(MakeHost(std::move(aiTable), START)) {
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 0);
    miClient.emplace(InCheckout(), 1);
    // The client goes on after an error in a frame; a test must not.
    logging::SetSink([this, aiLog](std::string_view aiLine) {
      if (aiLog) aiLog(aiLine);
      if (aiLine.starts_with("SCRP ERROR")) miError = aiLine;
    });
    miHost.Proceed(START);
    miHost.OpenTable(aiLanguage);
  }
  ~PracticeTable() { logging::SetSink({}); }

  // A client that knows nothing of the table opens it, as after a start of the app.
  void OpenAnew(int aiLanguage) {
    miStage.runScene(nullptr);
    miClient.reset();
    miClient.emplace(InCheckout(), 1);
    miHost.OpenTable(aiLanguage);
  }
  // Once the player has left: the same client goes to a room of another club, whose host takes the place of
  // the last one.
  void MoveTo(TableOptions aiTable, int aiLanguage = G_LANGUAGE_ENGLISH) {
    MakeHost(std::move(aiTable), miClock);
    G_Hub->Start();
    miHost.Proceed(miClock);
    miHost.OpenTable(aiLanguage);
  }

  // The app doesn't run while it is asleep; packets and time go on.
  void Frame(bool aiIsAsleep = false) {
    miClock += FRAME_MILLISECONDS;
    miHost.Proceed(miClock);
    if (aiIsAsleep) miHost.LoseAll();
    // In halves, so that what begins in a frame has moved by its end.
    for (int tHalf = 0; !aiIsAsleep && tHalf < 2; ++tHalf) miStage.step(FRAME_MILLISECONDS / 2000.0f);
    if (!miError.empty()) throw std::runtime_error(miError);
  }
  template <class OfGame>
  const auto& GetRoom() {
    return miHost.GetDealer<OfGame>().GetRoom();
  }

  stage::Stage miStage;

 private:
  DesktopOptions miOptions;
  std::optional<PracticeHost> miHostsPlace;

 public:
  PracticeHost& miHost;
  std::optional<TableClient> miClient;
  std::int64_t miClock = START;

 private:
  PracticeHost& MakeHost(TableOptions aiTable, std::int64_t aiClock) {
    miOptions.miTable = std::move(aiTable);
    miOptions.miTable.miClock = aiClock;
    return miHostsPlace.emplace(miOptions);
  }

  std::string miError;
};

}  // namespace tableclient
