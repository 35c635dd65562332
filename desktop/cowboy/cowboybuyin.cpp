// Buying in at the cowboy table. The base, which every game's cashier has, works out the price.
#include "desktop/club/cashier.h"
#include "desktop/cowboy/cowboydealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {
class CowboyCashier : public Cashier {
 public:
  CowboyCashier(Club& aiClub, CowboyDealer& aiDealer)
      : Cashier(aiClub, aiDealer,
                {.miPlainClubId = -1,    // what a request in a plain room names for "no club"
                 .miPlainChipValue = 1,  // a hundredth of a coin, as in every other kind of room
                 .miPlainFee = 0,
                 .miNeedsPermit = true,
                 .miTakesFeeInCoins = true,
                 .miShortOfCredit = ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH}),
        miDealer(aiDealer) {
    DescribeRoom(aiClub.GetOptions().miRoom, aiDealer.GetBase());
    aiClub.On(Cmd_CSBuyChipsInCowBoyGameRoom, this, &CowboyCashier::OnBuy);
    aiClub.On(Cmd_CSGetCowBoyGameRoomLeagueClubs, this, &CowboyCashier::OnClubs);
  }

 private:
  // By this the client knows which purse pays, and the fee.
  static void DescribeRoom(RoomKind aiRoom, CowBoyGameRoomBaseInfo& aiBase) {
    if (aiRoom != RoomKind::Plain) aiBase.set_iseatfeerate(SEAT_FEE_RATE);
    if (aiRoom == RoomKind::League) aiBase.set_lleagueid(LEAGUE_ID);
    if (aiRoom == RoomKind::Platform) aiBase.set_ecreateroomtype(PLATFORM_GAME_ROOM);
  }

  void OnBuy(const CSBuyChipInCowBoyGameRoom& aiRequest) {
    auto tRsp = OfRoom<SCBuyChipInCowBoyGameRoomRsp>(Buy(aiRequest));
    *tRsp.mutable_stcowboygameroominfo() = miDealer.GetRoom();
    miClub.Reply(Cmd_SCBuyChipsInCowBoyGameRoomRsp, tRsp);
  }

  int Buy(const CSBuyChipInCowBoyGameRoom& aiRequest) {
    CowboyDealer::Player* tOwn = miDealer.GetPlayer(miClub.GetUuid());
    if (!tOwn) return ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
    // A server may force a player to buy, which costs no fee. This dealer forces nobody, but tests do.
    const bool tIsForced = tOwn->binprebuyin();
    // When forced, and in a plain room, the client names the amount in lstacks, otherwise in lchips.
    const bool tIsInStacks = tIsForced || miClub.GetOptions().miRoom == RoomKind::Plain;
    const Order tOrder{.miStacks = tIsInStacks ? aiRequest.lstacks() : aiRequest.lchips(),
                       .miClubId = aiRequest.lclubid(),
                       .miEarlierClubId = tOwn->lbuyinclubid(),
                       .miHasFee = !tIsForced};
    if (const int tError = Check(tOrder)) return tError;
    Sell(tOrder);
    tOwn->clear_binprebuyin();
    if (tOrder.miClubId > 0) tOwn->set_lbuyinclubid(tOrder.miClubId);
    return 0;
  }

  void OnClubs(const CSGetCowBoyGameRoomLeagueClubs&) {
    miClub.Reply(Cmd_SCGetCowBoyGameRoomLeagueClubsRsp,
                 WithClubs(OfRoom<SCGetCowBoyGameRoomLeagueClubsRsp>()));
  }

  CowboyDealer& miDealer;
};

const Offer<CowboyCashier, CowboyDealer> Local_Offer("cowboy buy-in");  // a club with that dealer has it
}  // namespace
}  // namespace tableclient
