#include "line/books.h"

#include <algorithm>
#include <set>

#include "proto/TavorinCmd.pb.h"

using namespace TavorinCmd_pb;

namespace {

const std::set<int> PURCHASES = {Cmd_CSBuyChipsInCowBoyGameRoom, Cmd_CSCrbBuyBuyIn, Cmd_CSOfcBuyBuyIn};
// Those that must not go out again before they are answered.
const std::set<int> SINGLE = {
    Cmd_CSBuyChipsInCowBoyGameRoom, Cmd_CSCrbBuyBuyIn,        Cmd_CSOfcBuyBuyIn,
    Cmd_CSJoinCowBoyGame,           Cmd_CSSitDownCrbGameRoom, Cmd_CSSitDownOfcGameRoom};

}  // namespace

std::string NameOfCommand(int aiCommand) {
  const std::string tName = Cmd_IsValid(aiCommand) ? Cmd_Name(static_cast<Cmd>(aiCommand)) : "";
  return tName.empty() ? std::to_string(aiCommand) : tName.substr(tName.find('_') + 1);
}

bool Books::IsPurchaseUnderWay() const {
  return std::ranges::any_of(PURCHASES,
                             [this](int aiCommand) { return miUnanswered.contains(aiCommand + 1); });
}

void Books::OnRequest(const PracticeHost::Request& aiRequest) {
  if (aiRequest.miIsLost || !SINGLE.contains(aiRequest.miCommand)) return;
  if (!miUnanswered.try_emplace(aiRequest.miCommand + 1, miHost.GetLocationMilliTime()).second)
    throw std::runtime_error(NameOfCommand(aiRequest.miCommand) + " goes out again before it is answered");
}

void Books::OnPacket(const TavorinCommon_pb::Package& aiPackage) { miUnanswered.erase(aiPackage.ecmd()); }

void Books::OnScreen(const std::string& aiName) {
  const bool tIsBuyIn = aiName.find("sitdownbuy") != aiName.npos || aiName.find("popbuy") != aiName.npos;
  if (tIsBuyIn && IsPurchaseUnderWay())
    throw std::runtime_error(aiName + " opens while a purchase is under way");
}
