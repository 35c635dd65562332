// The played hands of the cowboy table, many in one answer.
#include "desktop/club/playedhands.h"
#include "desktop/cowboy/cowboydealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace {
using namespace TavorinCowBoy_pb;

constexpr int REVIEWED_HANDS = 50;

class CowboyReview : public Service {
 public:
  CowboyReview(Club& aiClub, CowboyDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(TavorinCmd_pb::Cmd_CSGetCowBoyUpperBoardReview, this, &CowboyReview::OnReview);
  }

 private:
  // From the hand that was asked for, backwards.
  void OnReview(const CSGetCowBoyUpperBoardReview& aiRequest) {
    const CowboyPast& tPast = miDealer.GetPast();
    const std::int64_t tNewest = aiRequest.lhandid();
    auto tRsp = OfRoom<SCGetCowBoyUpperBoardReviewRsp>(tPast.GetHand(tNewest) ? 0 : ERROR_CODE_NO_SUCH_HAND);
    for (std::int64_t tHand = tNewest; tPast.GetHand(tHand) && tHand > tNewest - REVIEWED_HANDS; --tHand)
      *tRsp.add_vallcowboyupperboardreview() = tPast.GetHand(tHand)->miReview;
    miClub.Reply(TavorinCmd_pb::Cmd_SCGetCowBoyUpperBoardReviewRsp, tRsp);
  }

  CowboyDealer& miDealer;
};

const Offer<CowboyReview, CowboyDealer> Local_Offer("cowboy review");  // a club with that dealer has it
}  // namespace
}  // namespace tableclient
