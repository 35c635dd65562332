// Between the practice club and the line: makes another kind of server of it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "line/dialect.h"
#include "support/dice.h"
#include "support/practicetable.h"

namespace tableclient {

class Interpreter {
 public:
  Interpreter(PracticeHost& aiHost, const Dialect& aiDialect, std::uint32_t aiSeed);

  // Whether it is as slow as its dialect says, or as quick as the club.
  void SetBusy(bool aiIsBusy) { miIsBusy = aiIsBusy; }
  // It has yet to say that the own seat is free, or has chips, or that its hands have begun anew.
  bool IsWithholding() const {
    return miHidesNews || !miWaiting.empty() || miHost.GetLocationMilliTime() < miDoubtEnd;
  }
  std::function<void(int aiCommand)> miOnKeptBack;  // it won't ever say that

 private:
  using Packets = std::vector<std::string>;
  enum class Kind { Answer, News, Other };  // an answer and news beside it may cross

  int Think(const PracticeHost::Request& aiRequest);
  Packets Translate(Packets aiPackets);
  void Say(const TavorinCommon_pb::Package& aiPackage);
  bool IsKeptBack(int aiCommand, const google::protobuf::Message& aiMessage);
  bool WaitsForNews(int aiCommand, const google::protobuf::Message& aiMessage) const;
  void Rephrase(google::protobuf::Message& aiMessage) const;
  void OnCowboyResult();
  void TellHost(const google::protobuf::Message& aiNews);
  void SayAt(std::int64_t aiTime, std::string aiPacket) { miLate.emplace(aiTime, std::move(aiPacket)); }
  void Send(std::string aiPacket, Kind aiKind);
  void SendWhatWaits();

  PracticeHost& miHost;
  Dialect miDialect;
  Dice miDice;
  bool miIsBusy = true;
  bool miHasBought = false;
  bool miHidesNews = false;  // something has happened of which the next state of the room tells first
  Dealer::Progress miProgress;
  std::int64_t miDoubtEnd = 0;

  Packets miSent;
  Kind miLastSent = Kind::Other;
  std::map<std::int64_t, std::int64_t> miWebTimes;  // when HTTP answers are due, by their numbers
  std::multimap<std::int64_t, std::string> miLate;  // HTTP answers, and a late start, by when they are due
  std::string miWaiting;                            // for the next news of the room
  std::int64_t miBuyinTime = 0;                     // of the purchase that it decides; 0: it is a room
  std::int64_t miWaitingEnd = 0;                    // when it has waited long enough
};

}  // namespace tableclient
