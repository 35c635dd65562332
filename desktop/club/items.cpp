// The items that players throw at each other.
#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;

namespace {

class Items : public Service {
 public:
  Items(Club& aiClub, Dealer&) : Service(aiClub) { aiClub.On(Cmd_CSUseItem, this, &Items::Use); }

 private:
  void Use(const CSUseItem& aiRequest) {
    miClub.Reply(Cmd_SCUseItemRsp, OfRoom<SCUseItemRsp>());
    SCUseItemPushMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    tMsg.set_lroomid(Club::ROOM_ID);
    tMsg.set_lfromuuid(miClub.GetUuid());
    tMsg.set_ltouuid(aiRequest.touuid());
    tMsg.set_lmsgid(aiRequest.lmsgid());
    tMsg.set_sextra(aiRequest.sextra());
    miClub.Push(Cmd_SCUseItemPushMsg, tPush);
  }
};

const Offer<Items> Local_Offer("items");

}  // namespace
