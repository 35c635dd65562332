// Buying in at the stud table, and the clubs that may pay for it.
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;

namespace {

class StudBuyIn : public Service {
 public:
  StudBuyIn(Club& aiClub, StudDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSCrbBuyBuyIn, this, &StudBuyIn::Buy);
    aiClub.On(Cmd_CSGetCrbGameRoomLeagueClubs, this, &StudBuyIn::GetClubs);
  }

 private:
  void Buy(const CSCrbBuyBuyIn& aiRequest) {
    auto tRsp = OfRoom<SCCrbBuyBuyInRsp>(miClub.BuyIn(aiRequest.lstacks()));
    *tRsp.mutable_stcrbgameroominfo() = miDealer.GetRoom();
    miClub.Reply(Cmd_SCCrbBuyBuyInRsp, tRsp);
  }

  void GetClubs(const CSGetCrbGameRoomLeagueClubs&) {
    auto tRsp = OfRoom<SCGetCrbGameRoomLeagueClubsRsp>();
    auto& tClub = *tRsp.add_vclubbaseinfos();
    tClub.set_lclubid(Club::CLUB_ID);
    tClub.set_sclubname(Club::CLUB_NAME);
    miClub.Reply(Cmd_SCGetCrbGameRoomLeagueClubsRsp, tRsp);
  }

  StudDealer& miDealer;
};

const Offer<StudBuyIn, StudDealer> Local_Offer("stud buy-in");

}  // namespace
