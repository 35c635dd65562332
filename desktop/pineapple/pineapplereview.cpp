// Answers the hand review at the pineapple table: one played hand for each request.
#include "desktop/club/playedhands.h"
#include "desktop/pineapple/pineappledealer.h"

namespace tableclient {
namespace {
using namespace TavorinHttp_pb;

struct PineappleReview : Service {
  PineappleReview(Club& aiClub, PineappleDealer& aiDealer) : Service(aiClub) {
    ServePlayedHands<CSGetPokerOfcHandResultByHandID>(  // from the dealer's last hands
        aiClub, aiDealer, TavorinCmd_pb::Cmd_CSGetPokerOfcHandResultByHandID,
        &SCGetPokerOfcHandResultByHandIDRsp::mutable_stpokerofchandresult);
  }
};

// By this the club makes one as it opens, at a pineapple dealer's table.
const Offer<PineappleReview, PineappleDealer> Local_Offer("pineapple review");
}  // namespace
}  // namespace tableclient
