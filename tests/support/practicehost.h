// The desktop's host for tests: they watch what passes between the client and the practice club, cut the
// line, and let the club behave as another server would.
#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include <google/protobuf/message_lite.h>

#include "desktop/desktophost.h"
#include "support/badline.h"

namespace tableclient {

class PracticeHost : public DesktopHost {
 public:
  using DesktopHost::Call;
  using DesktopHost::DesktopHost;

  struct Request {
    int miCommand;
    const std::string& miBytes;
    std::int64_t miSeqNo;
    bool miIsLost = false;
  };
  // For whoever watches: each request as it goes out, and each packet as it arrives.
  std::function<void(const Request&)> miOnRequest;
  std::function<void(const TavorinCommon_pb::Package&)> miOnPacket;

  // --- The line

  bool miIsConnected = true;      // otherwise all that is said and asked is lost
  std::optional<BadLine> miLine;  // none: packets come at once

  // --- The server, where it is not as the practice club

  // A packet that answers in the club's place, which then doesn't hear of the request; or none.
  std::function<std::optional<std::string>(const Request&)> miAnswerFirst;
  std::function<int(const Request&)> miThink;  // so many milliseconds, before it does what is asked
  // Says otherwise what the club says.
  std::function<std::vector<std::string>(std::vector<std::string>)> miTranslate;
  bool miNumbersSocket = false;                // the answers over the socket, too, name their requests
  std::int64_t miClockLead = 0;                // by which its clock is ahead of the device's
  std::optional<std::int64_t> miDealersClock;  // where it stands still, it answers, but no hand goes on

  // --- The device

  // The heads' pictures; none: the desktop's.
  std::function<stage::Frame(int aiWidth, int aiHeight)> miMakeHead;

  void Proceed(std::int64_t aiClock) {
    miNow = aiClock;
    while (!miLateRequests.empty() && miLateRequests.begin()->first <= miNow)
      miLateRequests.extract(miLateRequests.begin()).mapped()();
    if (!miIsConnected) {
      GetClub().Update(aiClock);
      return LoseAll();
    }
    Advance(miDealersClock.value_or(aiClock));
    if (aiClock % 1000 == 0) Call("SingnalValueScrphandler", {std::string("100")});  // the network's signal
  }
  void LoseAll() {  // that is on its way to the client
    miFirstAnswers.clear();
    if (miLine) miLine->LoseAll();
  }
  bool IsThinking() const { return !miLateRequests.empty(); }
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

 protected:
  void Ask(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) override {
    if (aiSeqNo == 0 && miNumbersSocket) aiSeqNo = BadLine::FIRST_SOCKET_NUMBER + miSocketRequests++;
    const int tDelay = miThink ? miThink({aiCommand, aiBytes, aiSeqNo}) : 0;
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
    auto tAnswer = miAnswerFirst ? miAnswerFirst({aiCommand, aiBytes, aiSeqNo}) : std::nullopt;
    if (!tAnswer) return DesktopHost::Ask(aiCommand, aiBytes, aiSeqNo);
    miFirstAnswers.push_back(std::move(*tAnswer));
  }
  std::int64_t Watch(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
    if (miOnRequest) miOnRequest({aiCommand, aiBytes, aiSeqNo, !miIsConnected});
    return aiSeqNo;
  }

  std::vector<std::string> miFirstAnswers;
  std::multimap<std::int64_t, std::function<void()>> miLateRequests;  // by when the club hears of them
  std::int64_t miSocketRequests = 0;
  std::int64_t miNow = 0;
};

}  // namespace tableclient
