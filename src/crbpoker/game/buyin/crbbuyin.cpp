// The least is bought, over the socket. The dealer's seat has an amount of its own and pays no fee.
#include "crbpoker/game/buyin/crbbuyin.h"

#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"
#include "crbpoker/game/gameroomcrb.h"
#include "net/send.h"
#include "numbertexts.h"
#include "proto/TavorinCmd.pb.h"

namespace {

const gameroomcrb& Room(const tableroombase& aiRoom) { return static_cast<const gameroomcrb&>(aiRoom); }

// Also limits that are the wrong way round go upwards from the first.
AmountRange Range(std::int64_t aiLeast, std::int64_t aiMost) {
  const Exact tSpan = Exact{aiMost} - aiLeast;
  return {aiLeast, Amount(aiLeast + std::max(tSpan, -tSpan)), 10};
}

AmountRange PlayerRange(const gameroomcrb& aiRoom) {
  // The multiples are tenths. A fraction goes up: less than the least would be refused.
  const auto tTimes = [&](double aiMultiple) {
    return Amount((Exact{aiRoom.GetGameRoomPoint()} * std::llround(aiMultiple * 10) + 9) / 10);
  };
  const auto [tLeast, tMost] = aiRoom.GetGameRoomBuyinTimes();
  return Range(tTimes(tLeast), tTimes(tMost));
}

// The dealer's least, in players' highest bets.
double GetDealerMinMult(const gameroomcrb& aiRoom) {
  const auto tMaxBet = static_cast<double>(aiRoom.GetRoomBetRange().second);
  return tMaxBet > 0 ? static_cast<double>(aiRoom.GetDealerBuyin().first) / tMaxBet : 1;
}

BuyOffer DealerOffer(const gameroomcrb& aiRoom, const ThemeTables& aiTexts) {
  const auto [tLeast, tMost] = aiRoom.GetDealerBuyin();
  BuyOffer tOffer = PricedByPoint(aiRoom, Range(tLeast, tMost), aiRoom.GetGameRoomPoint());
  tOffer.miCaption = "STR_BUYNODE_BUYSTR_DEALER";
  const double tMult = GetDealerMinMult(aiRoom) / (tOffer.miPurse == Purse::Coins ? 1 : 100);
  tOffer.miLeastLabel =
      FormatText(aiTexts.Text("STR_SITDOWNBUYNODE_MULTMIN_DEALER"), GetPreciseDecimal(tMult, 2));
  tOffer.miMostLabel = aiTexts.Text("STR_SITDOWNBUYNODE_MULTMAX_DEALER");
  tOffer.miFee->miOf = [](std::int64_t) { return 0; };
  if (tOffer.miPurse == Purse::Coins) tOffer.miFee.reset();
  return tOffer;
}

BuyOffer PlayerOffer(const gameroomcrb& aiRoom, const ThemeTables& aiTexts) {
  BuyOffer tOffer = PricedByPoint(aiRoom, PlayerRange(aiRoom), aiRoom.GetGameRoomPoint());
  const auto [tMinBet, tMaxBet] = aiRoom.GetRoomBetRange();
  tOffer.miStakesCaption = "STR_SITDOWNBUYNODE_BLINDSTR_PLAYER";
  tOffer.miStakes = tOffer.miText(tMinBet) + "/" + tOffer.miText(tMaxBet);
  tOffer.miLeastLabel = aiTexts.Text("STR_SITDOWNBUYNODE_MULTMIN_PLAYER");
  tOffer.miMostLabel = aiTexts.Text("STR_SITDOWNBUYNODE_MULTMAX_PLAYER");
  return tOffer;
}

BuyOffer OfferOf(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  const gameroomcrb& tRoom = Room(*aiDesk.GetGameRoom());
  BuyOffer tOffer =
      (tRoom.GetUserIsInDealerPos() ? DealerOffer : PlayerOffer)(tRoom, aiDesk.GetThemeTables());
  tOffer.miJackpot = tRoom.GetPotAnte();
  if (aiKind != BUY_TYPE_SITDOWN) tOffer.miNote = BuyText(aiDesk, "STR_POP_BUY_TEXT_ADD_TIP");
  return tOffer;
}

void Buy(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<TavorinCRB_pb::CSCrbBuyBuyIn>(aiRoom, aiPurchase);
  tRequest.set_lstacks(aiPurchase.miAmount);
  SendPacket(TavorinCmd_pb::Cmd_CSCrbBuyBuyIn, tRequest);
}

const BuyTerms Local_Plain{.miOffer = OfferOf,
                           .miBuy = Buy,
                           .miPlainClubId = -1,
                           .miLeave = SendStandUp,
                           .miGiveUp = SendStandUp,
                           .miForcedSeconds = DealersSeconds<gameroomcrb>};
const BuyTerms Local_League = ThroughClubs(Local_Plain, MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG,
                                           MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG);
const ApplicationTerms Local_Application = AppliedInHalves(Local_League.miBalance);

}  // namespace

void crb::RegisterBuyPags(uimgrbase& aiScreens) {
  aiScreens.Register<sitdownbuypag>("crbsitdownbuypag", Local_Plain);
  aiScreens.Register<topupbuypag>("crbbuypag", Local_Plain);
  aiScreens.Register<popbuypag>("crbpopbuypag", Local_Plain);
  aiScreens.Register<sitdownbuypag>("crbsitdownbuyunionpag", Local_League);
  aiScreens.Register<topupbuypag>("crbbuyunionpag", Local_League);
  aiScreens.Register<popbuypag>("crbpopbuyunionpag", Local_League);
  aiScreens.Register<applyleaguecoinpag>("crbbuyunioncoinpag", Local_Application);
  aiScreens.Register<controlbuyinmsgpag>("crbcontrolbuyinmsgpag");
  aiScreens.Register<gotoshoppag>("crbgotoshoppag");
}
