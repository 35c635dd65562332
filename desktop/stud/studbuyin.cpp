// Buying in at the stud table, and the clubs that may pay for it.
#include "desktop/club/seatedcashier.h"
#include "desktop/stud/studdealer.h"

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;

namespace {
// At a plain table the client names club -1 as the one that pays.
class StudCashier : public SeatedCashier<StudWire> {
 public:
  StudCashier(Club& aiClub, StudDealer& aiDealer) : SeatedCashier(aiClub, aiDealer, -1) {
    aiClub.On(Cmd_CSCrbBuyBuyIn, this, &StudCashier::OnBuy);
    aiClub.On(Cmd_CSGetCrbGameRoomLeagueClubs, this, &StudCashier::OnClubs);
  }

 private:
  void OnBuy(const CSCrbBuyBuyIn& aiRequest) {
    miDealer.ReplyWithRoom<SCCrbBuyBuyInRsp>(Cmd_SCCrbBuyBuyInRsp,
                                             Buy(aiRequest.lstacks(), aiRequest.lclubid()));  // 0, or why not
  }

  void OnClubs(const CSGetCrbGameRoomLeagueClubs&) {
    miClub.Reply(Cmd_SCGetCrbGameRoomLeagueClubsRsp, WithClubs(OfRoom<SCGetCrbGameRoomLeagueClubsRsp>()));
  }
};

const Offer<StudCashier, StudDealer> Local_Offer("stud buy-in");  // the club makes one for a stud dealer
}  // namespace
}  // namespace tableclient
