// The players who ask the user, as the room's creator, to approve a buy-in. An app lists them on a page of
// its own. The desktop has no such page: when the table asks for the page, all are approved.
#pragma once

#include <cstdint>
#include <set>

#include "desktop/club/service.h"

namespace tableclient {

class Petitions : public Service {
 public:
  Petitions(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {}

  void LetAskForBuyIn();    // called often; once a minute, whoever has the fewest chips asks
  int CountBuyIns() const;  // that wait for the user, of players who are still at the table
  void ApproveBuyIns();

 private:
  Dealer& miDealer;
  std::set<std::int64_t> miAsking;
  std::int64_t miNext = 0;  // when the next player asks
};

}  // namespace tableclient
