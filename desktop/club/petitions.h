// The club's players who wait for the user's word on a buy-in. The host has no page for them: opening it
// approves them all.
#pragma once

#include <cstdint>
#include <set>

#include "desktop/club/service.h"

namespace tableclient {

class Petitions : public Service {
 public:
  Petitions(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {}

  void LetAskForBuyIn();    // called often; once a minute one does
  int CountBuyIns() const;  // of those who are still there
  void ApproveBuyIns();

 private:
  Dealer& miDealer;
  std::set<std::int64_t> miAsking;
  std::int64_t miNext = 0;
};

}  // namespace tableclient
