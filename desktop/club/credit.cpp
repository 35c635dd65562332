// A push tells of a grant: an open buy-in dialog then reads the balance anew. Pineapple ignores that push.
#include "desktop/club/credit.h"

#include <algorithm>

#include "desktop/club/cashier.h"
#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinHttpClub_pb;

namespace {
constexpr std::int64_t GRANTING = 2000;           // milliseconds
constexpr std::int64_t MOST = 1'000'000'000'000;  // so that no wallet overflows
const Offer<Credit> Local_Offer("credit");        // the club makes one at every table

int ErrorOfClub(std::int64_t aiClubId) {
  return std::ranges::count(Cashier::GetClubs(), aiClubId, &ClubBaseInfo::lclubid)
             ? 0
             : ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
}
}  // namespace

Credit::Credit(Club& aiClub, Dealer&) : Service(aiClub) {
  aiClub.On(Cmd_CSGetUserLeagueCreditInfo, this, &Credit::GetInfo);
  aiClub.On(Cmd_CSUserApplyLeagueCreditCoin, this, &Credit::Apply);
}

void Credit::GetInfo(const CSGetUserLeagueCreditInfo& aiRequest) {
  auto tRsp = OfRoom<SCGetUserLeagueCreditInfoRsp>(ErrorOfClub(aiRequest.lclubid()));
  tRsp.mutable_stclubusercrditinfo()->set_lcreditbalance(miClub.GetWallets().Get(aiRequest.lclubid()));
  miClub.Reply(Cmd_SCGetUserLeagueCreditInfoRsp, tRsp);
}

void Credit::Apply(const CSUserApplyLeagueCreditCoin& aiRequest) {
  const bool tIsAmount = aiRequest.lcreditcoid() > 0 && aiRequest.lcreditcoid() <= MOST;
  const int tError = tIsAmount ? ErrorOfClub(aiRequest.lclubid()) : ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
  if (tError == 0)
    miApplications.push_back({aiRequest.lclubid(), aiRequest.lcreditcoid(), miClub.GetClock()});
  miClub.Reply(Cmd_SCUserApplyLeagueCreditCoinRsp, OfRoom<SCUserApplyLeagueCreditCoinRsp>(tError));
}

void Credit::Update() {
  if (!miApplications.empty() && miClub.GetClock() >= miApplications.front().miTime + GRANTING) GrantFirst();
}

void Credit::GrantAll() {
  while (!miApplications.empty()) GrantFirst();
}

void Credit::GrantFirst() {
  miClub.GetWallets().Add(miApplications.front().miClubId, miApplications.front().miAmount);
  miApplications.pop_front();
  Tavorin_pb::SCSystemUserMsg tPush;
  tPush.mutable_stuserpushmsg();  // empty, but the client takes no push without it
  miClub.Push(Cmd_SCSystemUserMsg, tPush);
}

}  // namespace tableclient
