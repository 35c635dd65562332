// Answers the hand review of the stud table: each request asks for one played hand.
#include "desktop/club/playedhands.h"
#include "desktop/stud/studdealer.h"

namespace tableclient {
namespace {
using namespace TavorinHttp_pb;

struct StudReview : Service {
  StudReview(Club& aiClub, StudDealer& aiDealer) : Service(aiClub) {
    ServePlayedHands<CSGetPokerCrbHandResultByHandID>(
        aiClub, aiDealer, TavorinCmd_pb::Cmd_CSGetPokerCrbHandResultByHandID,
        &SCGetPokerCrbHandResultByHandIDRsp::mutable_stpokercrbhandresult);
  }
};

const Offer<StudReview, StudDealer> Local_Offer("stud review");  // the club makes one at a stud table
}  // namespace
}  // namespace tableclient
