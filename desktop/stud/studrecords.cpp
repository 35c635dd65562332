// The bills of the stud table, with the jackpot's result, and who is watching.
#include "desktop/club/seatedrecords.h"
#include "desktop/stud/studdealer.h"
#include "proto/TavorinHttpBillCRB.pb.h"

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using namespace TavorinHttpBillCRB_pb;

namespace {
class StudRecords : public SeatedRecords<StudDealer> {
 public:
  StudRecords(Club& aiClub, StudDealer& aiDealer) : SeatedRecords(aiClub, aiDealer) {
    const auto tFill = [this](auto& aiRsp) { Fill(*aiRsp.mutable_stcrbbillbaseinfonet()); };
    Serve<CSGetCrbBillInfoByRoomID, SCGetCrbBillInfoByRoomIDRsp>(Cmd_CSGetCrbBillInfoByRoomID, tFill);
    Serve<CSGetCrbBillInfoByBillID, SCGetCrbBillInfoByBillIDRsp>(Cmd_CSGetCrbBillInfoByBillID, tFill);
    ServeSpectators<CSGetCrbStandByList, SCGetCrbStandByListRsp>(Cmd_CSGetCrbStandByList);
  }

 private:
  void Fill(CrbBillBaseInfoNet& aiBill) const {
    aiBill.set_bcredit(miDealer.GetBase().bcredit());
    CrbBillInfoNet& tInfo = *aiBill.mutable_stcrbbillinfonet();
    FillBill(tInfo, *tInfo.mutable_vusercrbbillinfonet());
    tInfo.set_lmaxpoint(miDealer.GetMaxPot());      // the most staked in one hand, but for jackpot bets
    tInfo.set_lpotresult(miDealer.GetPotResult());  // what the jackpot has gained
  }
};

const Offer<StudRecords, StudDealer> Local_Offer("stud records");  // the club makes one at a stud table
}  // namespace
}  // namespace tableclient
