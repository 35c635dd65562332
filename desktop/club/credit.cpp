// The user's credit in a league.
#include "desktop/club/club.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

using namespace TavorinCmd_pb;
using namespace TavorinHttpClub_pb;

namespace {

class Credit : public Service {
 public:
  Credit(Club& aiClub, Dealer&) : Service(aiClub) {
    aiClub.On(Cmd_CSGetUserLeagueCreditInfo, this, &Credit::GetInfo);
    aiClub.On(Cmd_CSUserApplyLeagueCreditCoin, this, &Credit::Apply);
  }

 private:
  void GetInfo(const CSGetUserLeagueCreditInfo&) {
    auto tRsp = OfRoom<SCGetUserLeagueCreditInfoRsp>();
    tRsp.mutable_stclubusercrditinfo()->set_lcreditbalance(0);
    miClub.Reply(Cmd_SCGetUserLeagueCreditInfoRsp, tRsp);
  }

  void Apply(const CSUserApplyLeagueCreditCoin&) {
    miClub.Reply(Cmd_SCUserApplyLeagueCreditCoinRsp, OfRoom<SCUserApplyLeagueCreditCoinRsp>());
  }
};

const Offer<Credit> Local_Offer("credit");

}  // namespace
