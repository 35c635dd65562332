// The user's friends among the club's players, who accept every request after a moment.
#pragma once

#include <map>
#include <set>
#include <utility>
#include <vector>

#include "desktop/club/service.h"

namespace tableclient {

class Friends : public Service {
 public:
  Friends(Club& aiClub, Dealer&);
  void Update() override;

  bool IsFriend(std::int64_t aiUuid) const { return miFriends.contains(aiUuid); }
  std::vector<std::int64_t> TakeNew() { return std::exchange(miNew, {}); }  // since the last time

 private:
  std::map<std::int64_t, std::int64_t> miAsked;  // when each will accept
  std::set<std::int64_t> miFriends;
  std::vector<std::int64_t> miNew;
};

}  // namespace tableclient
