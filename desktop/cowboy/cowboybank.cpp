// What the practice server answers about the cowboy table's spectators, and about its bank, against which all
// play. Players queue to hold the bank, each with a stake. But here its holder never steps down: so the queue
// doesn't move, and nobody's stake is taken. The client's dialog for the queue is dormant.
#include "desktop/cowboy/cowboydealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {
constexpr int OTHERS_QUEUED = 2;
// As the client has them: the hands of a banker's term, and those that a player must have bet in to queue.
constexpr int TERM = 30, BETS_NEEDED = 30;

class CowboyBank : public Service {
 public:
  CowboyBank(Club& aiClub, CowboyDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSGetCowBoyStandByList, this, &CowboyBank::OnSpectators);
    aiClub.On(Cmd_CSGetBankInfosByRoomId, this, &CowboyBank::OnLook);
    aiClub.On(Cmd_CSCallBank, this, &CowboyBank::OnJoin);
    aiClub.On(Cmd_CSCancelCallBank, this, &CowboyBank::OnLeave);
  }

 private:
  void OnSpectators(const CSGetCowBoyStandByList&) {
    auto tRsp = OfRoom<SCGetCowBoyStandByListRsp>();
    for (const Club::User& tUser : miDealer.GetSpectators()) *tRsp.add_vstandbys() = tUser;
    miClub.Reply(Cmd_SCGetCowBoyStandByListRsp, tRsp);
  }

  void OnLook(const CSGetBankInfosByRoomId&) {
    Reply<SCGetBankInfosByRoomIdRsp>(Cmd_SCGetBankInfosByRoomIdRsp);
  }

  void OnJoin(const CSCallBank& aiRequest) {
    const CowboyDealer::Player* tOwn = miDealer.GetPlayer(miClub.GetUuid());
    const bool tMay = tOwn && tOwn->ibettimes() >= BETS_NEEDED && !miOwnEntry &&
                      aiRequest.stcowboyqueuedbankinfo().lbankchips() == GetShare();
    if (tMay) {
      miOwnEntry = aiRequest.stcowboyqueuedbankinfo();
      *miOwnEntry->mutable_stuserbaseinfonet() = tOwn->stuserbaseinfonet();
    }
    Reply<SCCallBankRsp>(Cmd_SCCallBankRsp, tMay ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  }

  void OnLeave(const CSCancelCallBank&) {
    miOwnEntry.reset();
    Reply<SCCancelCallBankRsp>(Cmd_SCCancelCallBankRsp);
  }

  // The stake of each in the queue. The client sends a fifth of the least bank, too (given).
  std::int64_t GetShare() const { return miDealer.GetBase().lminbankchips() / 5; }

  template <class Rsp>
  void Reply(int aiCommand, int aiError = 0) {
    const CowboyDealer::RoomInfo tRoom = miDealer.GetRoom();
    auto tRsp = OfRoom<Rsp>(aiError);
    *tRsp.mutable_stselfcowboyusergameinfonet() = tRoom.stselfcowboyusergameinfonet();
    CowBoyGameRoomBankInfos& tBank = *tRsp.mutable_stcowboygameroombankinfos();

    const Club::User& tHolder = miDealer.GetBase().stcreaterbaseinfonet();
    PlayerBankInfo& tBanker = *tBank.add_vplayerbankinfo();
    tBanker.set_bankuuid(tHolder.uuid());
    *tBanker.mutable_stuserbaseinfonet() = tHolder;
    tBanker.set_ltotalbankchips(miClub.GetWallets().GetAccounts().at(tHolder.uuid()).miBought);
    tBanker.set_lcurrentbankchips(tRoom.stcowboybankinfo().lcurrentbankchips());
    tBanker.set_ihandssincebebank(static_cast<int>(miDealer.GetPast().CountHands() % TERM));

    for (int tAt = 1; tAt <= OTHERS_QUEUED; ++tAt) {  // the first member may hold the bank
      CowBoyQueuedBankInfo& tEntry = *tBank.add_vcowboyqueuedbankinfo();
      *tEntry.mutable_stuserbaseinfonet() = miClub.GetMembers()[tAt];
      tEntry.set_lbankchips(GetShare());
    }
    if (miOwnEntry) *tBank.add_vcowboyqueuedbankinfo() = *miOwnEntry;
    miClub.Reply(aiCommand, tRsp);
  }

  CowboyDealer& miDealer;
  std::optional<CowBoyQueuedBankInfo> miOwnEntry;  // in the queue; who stands up keeps it until OnLeave
};

const Offer<CowboyBank, CowboyDealer> Local_Offer("cowboy bank");  // the club makes one at a cowboy table
}  // namespace
}  // namespace tableclient
