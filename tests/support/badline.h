// A bad connection between the practice club and the client. One seed decides how late each packet comes.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "proto/TavorinCommon.pb.h"
#include "support/dice.h"

namespace tableclient {

class BadLine {
 public:
  static constexpr std::int64_t FIRST_SOCKET_NUMBER = 1'000'000'000;  // those of HTTP lie below it

  explicit BadLine(std::uint32_t aiSeed) : miDice(aiSeed) {}

  // Takes what the club gives, and hands over what is due.
  std::vector<std::string> Carry(std::vector<std::string> aiPackets, std::int64_t aiClock) {
    for (std::string& tPacket : aiPackets) Take(std::move(tPacket), aiClock);
    std::vector<std::string> tDue;
    const auto tEnd = miPackets.upper_bound(aiClock);
    for (auto tAt = miPackets.begin(); tAt != tEnd; ++tAt) tDue.push_back(std::move(tAt->second));
    miPackets.erase(miPackets.begin(), tEnd);
    return tDue;
  }
  void LoseAll() { miPackets.clear(); }  // that is on its way
  void Heal() { miIsHealed = true; }     // from now on no packet gets a delay of its own
  bool IsHealed() const { return miIsHealed; }
  bool IsEmpty() const { return miPackets.empty(); }

 private:
  static constexpr int SLOWEST = 2000;  // milliseconds

  // Only an HTTP answer may overtake others.
  void Take(std::string aiPacket, std::int64_t aiClock) {
    TavorinCommon_pb::Package tPackage;
    const bool tIsHttp = tPackage.ParseFromString(aiPacket) && tPackage.iseqno() > 0 &&
                         tPackage.iseqno() < FIRST_SOCKET_NUMBER;
    const int tTimes = !miIsHealed && miDice.OneIn(15) ? 2 : 1;
    for (int tLeft = tTimes; tLeft > 0; --tLeft) {
      const std::int64_t tTime = aiClock + GetDelay(tIsHttp);
      if (!tIsHttp) miLastPush = std::max(miLastPush, tTime);
      miPackets.emplace(tIsHttp ? tTime : miLastPush, aiPacket);
    }
  }
  int GetDelay(bool aiIsHttp) {
    if (miIsHealed) return 0;
    if (aiIsHttp) return miDice.Roll(miDice.OneIn(2) ? SLOWEST / 5 : SLOWEST);
    return miDice.Roll(miDice.OneIn(8) ? SLOWEST : SLOWEST / 10);
  }

  Dice miDice;
  bool miIsHealed = false;
  std::int64_t miLastPush = 0;
  std::multimap<std::int64_t, std::string> miPackets;  // by when they are due
};

}  // namespace tableclient
