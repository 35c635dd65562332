// The user's favourite hands. They go with the table: the next one counts its hands from 1 again.
#pragma once

#include <set>

#include "desktop/club/service.h"

namespace tableclient {

class Favorites : public Service {
 public:
  static constexpr int MOST = 10;

  Favorites(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {}
  void Save(int aiGameType, std::int64_t aiHandId);
  void Remove(int aiGameType, std::int64_t aiHandId);
  const std::set<std::int64_t>& GetHands() const { return miHands; }

 private:
  Dealer& miDealer;
  std::set<std::int64_t> miHands;
};

}  // namespace tableclient
