// Buying in at the pineapple table, and giving up a buy-in that is due.
#include "desktop/club/seatedcashier.h"
#include "desktop/pineapple/pineappledealer.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;

namespace {
class PineappleCashier : public SeatedCashier<PineappleWire> {
 public:
  PineappleCashier(Club& aiClub, PineappleDealer& aiDealer)
      : SeatedCashier(aiClub, aiDealer, /*aiPlainClubId=*/0) {  // requests in a plain room name club 0
    aiClub.On(Cmd_CSOfcBuyBuyIn, this, &PineappleCashier::OnBuy);
    aiClub.On(Cmd_CSDismissAddonBuyin, this, &PineappleCashier::OnGiveUp);
    aiClub.On(Cmd_CSGetOfcGameRoomLeagueClubs, this, &PineappleCashier::OnClubs);
  }

 private:
  void OnBuy(const CSOfcBuyBuyIn& aiRequest) {
    miDealer.ReplyWithRoom<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp,
                                             Buy(aiRequest.lpoints(), aiRequest.lclubid()));
  }
  void OnGiveUp(const CSDismissAddonBuyin&) {  // answered by the push that the user stood up
    if (miClub.IsPlaying(miClub.GetUuid())) miDealer.StandUp(miClub.GetUuid());
  }
  void OnClubs(const CSGetOfcGameRoomLeagueClubs&) {
    miClub.Reply(Cmd_SCGetOfcGameRoomLeagueClubsRsp, WithClubs(OfRoom<SCGetOfcGameRoomLeagueClubsRsp>()));
  }
};

const Offer<PineappleCashier, PineappleDealer> Local_Offer("pineapple buy-in");  // the club makes one
}  // namespace
}  // namespace tableclient
