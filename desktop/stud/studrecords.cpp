// What a stud player looks back at: bills, and who is watching.
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using namespace TavorinHttpBillCRB_pb;

namespace {

class StudRecords : public Service {
 public:
  StudRecords(Club& aiClub, StudDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSGetCrbStandByList, this, &StudRecords::GetSpectators);
    aiClub.On(Cmd_CSGetCrbBillInfoByRoomID, this, &StudRecords::GetRoomBill);
    aiClub.On(Cmd_CSGetCrbBillInfoByBillID, this, &StudRecords::GetFinalBill);
  }

 private:
  void GetSpectators(const CSGetCrbStandByList&) {
    auto tRsp = OfRoom<SCGetCrbStandByListRsp>();
    if (!miClub.IsPlaying(miClub.GetUuid())) *tRsp.add_vstandbysonline() = *miClub.GetUser(miClub.GetUuid());
    miClub.Reply(Cmd_SCGetCrbStandByListRsp, tRsp);
  }

  void GetRoomBill(const CSGetCrbBillInfoByRoomID&) {
    auto tRsp = OfRoom<SCGetCrbBillInfoByRoomIDRsp>();
    FillBill(*tRsp.mutable_stcrbbillbaseinfonet());
    miClub.Reply(Cmd_SCGetCrbBillInfoByRoomIDRsp, tRsp);
  }

  void GetFinalBill(const CSGetCrbBillInfoByBillID&) {
    auto tRsp = OfRoom<SCGetCrbBillInfoByBillIDRsp>();
    FillBill(*tRsp.mutable_stcrbbillbaseinfonet());
    miClub.Reply(Cmd_SCGetCrbBillInfoByBillIDRsp, tRsp);
  }

  void FillBill(CrbBillBaseInfoNet& aiBill) const {
    aiBill.set_bcredit(0);
    auto& tInfo = *aiBill.mutable_stcrbbillinfonet();
    tInfo.set_lbillid(Club::ROOM_ID);
    tInfo.set_ltotalgamenum(miDealer.GetRoom().lgamehandid());
    tInfo.set_lmaxpoint(miDealer.GetMaxPot());
    tInfo.set_lpotresult(miDealer.GetPotResult());
    std::int64_t tTotal = 0;
    for (const auto& [tUuid, tAccount] : miClub.GetWallets().GetAccounts()) {
      auto& tUser = *tInfo.add_vusercrbbillinfonet();
      tUser.set_uuid(tUuid);
      tUser.set_ltotalbuystacks(tAccount.miBought);
      tUser.set_lremainbuystacks(tAccount.miTaken + miDealer.GetStacks(tUuid));
      tTotal += tAccount.miBought;
    }
    tInfo.set_ltotalbuyin(tTotal);
  }

  StudDealer& miDealer;
};

const Offer<StudRecords, StudDealer> Local_Offer("stud records");

}  // namespace
