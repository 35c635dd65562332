// What must hold of every request and answer on the line: what may cost something isn't asked for twice, a
// purchase is what the player tapped, it is never followed by a stand-up that nobody tapped, a refusal is
// told, and a win is the dealer's.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "line/answers.h"
#include "support/practicetable.h"

namespace tableclient {

class Books {
 public:
  explicit Books(PracticeHost& aiHost) : miHost(aiHost) {}

  // The visit (line/visit.cpp) calls these as things happen. Each ends with a std::runtime_error when a rule
  // is broken, which the visit notes.
  void OnRequest(const PracticeHost::Request& aiRequest);
  void OnPacket(const TavorinCommon_pb::Package& aiPackage);
  void OnScreen(const std::string& aiName);
  void OnLog(std::string_view aiLine);
  void OnTouch();  // a finger is about to lift
  void OnFrame();

  // The server will never send this answer.
  void OnKeptBack(int aiCommand) { miUnanswered.erase(RequestOf(aiCommand)); }

  // The connection was lost, or the table is opened anew: the client knows no more than we do of what was
  // under way.
  void OnLoss() {
    miUnanswered.clear();
    miUnansweredBets.clear();
    miRefusalTime.reset();
  }

  bool IsPurchaseUnderWay() const;

 private:
  bool IsSeated() const;  // as the client knows
  bool IsRefusalToTell(const TavorinCommon_pb::Package& aiPackage) const;
  bool HasBought() const;
  void CheckPrice(const PracticeHost::Request& aiRequest) const;
  void CheckStandUp(int aiCommand) const;
  void CheckBet(const PracticeHost::Request& aiRequest);
  void CheckWin(std::int64_t aiHandId, std::int64_t aiWin) const;

  PracticeHost& miHost;
  std::map<int, std::int64_t> miUnanswered;   // since when, by command
  std::set<std::int64_t> miUnansweredBets;    // by sequence number
  std::optional<std::int64_t> miRefusalTime;  // of a purchase or an ante, which the player hasn't read yet
  std::optional<double> miPrice;              // that the open dialog showed when it was last touched
  bool miIsFirstPurchase = false;             // the seat had no chips yet when the last one went out
  std::int64_t miPaidStack = -1;              // what the seat has with those that it buys
  std::int64_t miSeatTime = 0;                // when a seat was last asked for
  std::int64_t miLeaveTime = 0;               // when the menu's row for it was last tapped
};

}  // namespace tableclient
