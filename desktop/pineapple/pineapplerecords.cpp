// The bills of the pineapple table, and who is watching.
#include "desktop/club/seatedrecords.h"
#include "desktop/pineapple/pineappledealer.h"
#include "proto/TavorinHttpBillOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinHttpBillOFC_pb;
using namespace TavorinOFC_pb;

namespace {
class PineappleRecords : public SeatedRecords<PineappleDealer> {
 public:
  PineappleRecords(Club& aiClub, PineappleDealer& aiDealer) : SeatedRecords(aiClub, aiDealer) {
    const auto tFill = [this](auto& aiRsp) {  // the running bill, and the final one
      OfcBillInfoNet& tInfo = *aiRsp.mutable_stofcbillbaseinfonet()->mutable_stofcbillinfonet();
      FillBill(tInfo, *tInfo.mutable_vuserofcbillinfonet());
      tInfo.set_bcredit(miDealer.GetBase().bcredit());
      tInfo.set_lmaxpoint(miDealer.GetMaxWin());
    };
    Serve<CSGetOfcBillInfoByRoomID, SCGetOfcBillInfoByRoomIDRsp>(Cmd_CSGetOfcBillInfoByRoomID, tFill);
    Serve<CSGetOfcBillInfoByBillID, SCGetOfcBillInfoByBillIDRsp>(Cmd_CSGetOfcBillInfoByBillID, tFill);
    ServeSpectators<CSGetOfcStandByList, SCGetOfcStandByListRsp>(Cmd_CSGetOfcStandByInfoList);
  }
};

const Offer<PineappleRecords, PineappleDealer> Local_Offer("pineapple records");  // the club makes one
}  // namespace
}  // namespace tableclient
