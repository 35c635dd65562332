// Buying in at the pineapple table, and giving up a buy-in that is due.
#include "desktop/pineapple/pineappledealer.h"

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;

namespace {

class PineappleBuyIn : public Service {
 public:
  PineappleBuyIn(Club& aiClub, PineappleDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSOfcBuyBuyIn, this, &PineappleBuyIn::Buy);
    aiClub.On(Cmd_CSDismissAddonBuyin, this, &PineappleBuyIn::GiveUp);
  }

 private:
  void Buy(const CSOfcBuyBuyIn& aiRequest) {
    miDealer.ReplyWithRoom<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp, miClub.BuyIn(aiRequest.lpoints()));
  }
  void GiveUp(const CSDismissAddonBuyin&) {
    if (miClub.IsPlaying(miClub.GetUuid())) miDealer.StandUp(miClub.GetUuid());
  }

  PineappleDealer& miDealer;
};

const Offer<PineappleBuyIn, PineappleDealer> Local_Offer("pineapple buy-in");

}  // namespace
