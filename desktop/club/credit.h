// The user's league coins. An application for more is granted after two seconds, or by GrantAll.
#pragma once

#include <cstdint>
#include <deque>

#include "desktop/club/service.h"

namespace TavorinHttpClub_pb {
class CSGetUserLeagueCreditInfo;
class CSUserApplyLeagueCreditCoin;
}  // namespace TavorinHttpClub_pb

namespace tableclient {

class Credit : public Service {
 public:
  Credit(Club& aiClub, Dealer&);
  void Update() override;

  int CountApplications() const { return static_cast<int>(miApplications.size()); }
  void GrantAll();  // the user has opened the app's page of applications

 private:
  struct Application {
    std::int64_t miClubId, miAmount, miTime;  // the amount in hundredths
  };
  void GetInfo(const TavorinHttpClub_pb::CSGetUserLeagueCreditInfo& aiRequest);
  void Apply(const TavorinHttpClub_pb::CSUserApplyLeagueCreditCoin& aiRequest);
  void GrantFirst();

  std::deque<Application> miApplications;
};

}  // namespace tableclient
