// What must hold of every request and answer on the line: nothing is asked for twice, and nobody loses a seat
// to a dialog that is left over.
#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "support/practicetable.h"

std::string NameOfCommand(int aiCommand);  // "CSCrbBuyBuyIn"

class Books {
 public:
  explicit Books(PracticeHost& aiHost) : miHost(aiHost) {}

  // Each ends with a std::runtime_error when the rule is broken.
  void OnRequest(const PracticeHost::Request& aiRequest);
  void OnPacket(const TavorinCommon_pb::Package& aiPackage);
  void OnScreen(const std::string& aiName);
  void OnLoss() { miUnanswered.clear(); }  // the client knows no more than we do of what was under way

 private:
  bool IsPurchaseUnderWay() const;

  PracticeHost& miHost;
  std::map<int, std::int64_t> miUnanswered;  // since when, by the answer's command
};
