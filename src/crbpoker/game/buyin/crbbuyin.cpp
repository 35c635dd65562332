// The least is bought, over the socket. The dealer's seat has an amount of its own and pays no fee.
#include "crbpoker/game/buyin/crbbuyin.h"

#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"
#include "crbpoker/game/gameroomcrb.h"
#include "net/send.h"
#include "numbertexts.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {

constexpr int SliderAiLevel = 10;  // the steps of a slider that the layout hides

const gameroomcrb& Room(const tabledesk& aiDesk) {
  return static_cast<const gameroomcrb&>(*aiDesk.GetGameRoom());
}

// --- What is offered

// Also limits that are the wrong way round go upwards from the first.
AmountRange Range(std::int64_t aiLeast, std::int64_t aiMost) {
  const Exact tSpan = Exact{aiMost} - aiLeast;
  return {aiLeast, Amount(aiLeast + std::max(tSpan, -tSpan)), SliderAiLevel};
}

AmountRange PlayerRange(const gameroomcrb& aiRoom) {
  // The multiples are tenths. A fraction goes up: less than the least would be refused.
  const auto tTimes = [&](double aiMultiple) {
    return Amount((Exact{aiRoom.GetGameRoomPoint()} * std::llround(aiMultiple * 10) + 9) / 10);
  };
  const auto [tLeast, tMost] = aiRoom.GetGameRoomBuyinTimes();
  return Range(tTimes(tLeast), tTimes(tMost));
}

BuyOffer DealerOffer(const gameroomcrb& aiRoom, BUY_TYPE aiKind) {
  const auto [tLeast, tMost] = aiRoom.GetDealerBuyin();
  BuyOffer tOffer = PricedByPoint(aiRoom, aiKind, Range(tLeast, tMost), aiRoom.GetGameRoomPoint());
  tOffer.miFigure = "dealerbuyintext";
  tOffer.miFee->miOf = [](std::int64_t) { return 0; };
  if (tOffer.miPurse == Purse::Coins) tOffer.miFee.reset();
  return tOffer;
}

BuyOffer OfferOf(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  const gameroomcrb& tRoom = Room(aiDesk);
  BuyOffer tOffer = tRoom.GetUserIsInDealerPos()
                        ? DealerOffer(tRoom, aiKind)
                        : PricedByPoint(tRoom, aiKind, PlayerRange(tRoom), tRoom.GetGameRoomPoint());
  tOffer.miIsOnSale = aiKind != BUY_TYPE_SITDOWN || tRoom.GetGameRoomBaseInfo();
  return tOffer;
}

// --- What is told of the room

void UpdateBuyinTextVisible(const stage::Layout& aiDialog, bool aiIsDealer) {
  for (const char* tText : {"pointstr", "pointtext", "buyinstr", "buyintext"})
    aiDialog.get(tText).setVisible(!aiIsDealer);
  for (const char* tText : {"dealerbuyinstr", "dealerbuyintext"}) aiDialog.get(tText).setVisible(aiIsDealer);
}

void ShowSliderEnds(const stage::Layout& aiDialog, const tabledesk& aiDesk, const BuyOffer& aiOffer) {
  const ThemeTables& tTexts = aiDesk.GetThemeTables();
  const gameroomcrb& tRoom = Room(aiDesk);
  if (!tRoom.GetUserIsInDealerPos()) {
    return SetCaptions(aiDialog, tTexts,
                       {{"pointminstr", "STR_SITDOWNBUYNODE_MULTMIN_PLAYER"},
                        {"pointmaxstr", "STR_SITDOWNBUYNODE_MULTMAX_PLAYER"}});
  }
  const double tMult = GetDealerMinMult(tRoom.GetDealerBuyin().first, tRoom.GetRoomBetRange().second) /
                       (aiOffer.miPurse == Purse::Coins ? 1 : 100);
  SetText(aiDialog, "pointminstr",
          FormatText(tTexts.Text("STR_SITDOWNBUYNODE_MULTMIN_DEALER"), GetPreciseDecimal(tMult, 2)));
  SetText(aiDialog, "pointmaxstr", tTexts.Text("STR_SITDOWNBUYNODE_MULTMAX_DEALER"));
}

void ShowRoom(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind,
              const BuyOffer& aiOffer) {
  const gameroomcrb& tRoom = Room(aiDesk);
  UpdateBuyinTextVisible(aiDialog, tRoom.GetUserIsInDealerPos());
  SetCaptions(aiDialog, aiDesk.GetThemeTables(),
              {{"pointstr", "STR_SITDOWNBUYNODE_BLINDSTR_PLAYER"},
               {"dealerbuyinstr", "STR_BUYNODE_BUYSTR_DEALER"},
               {"jackpotstr", "STR_SITDOWNBUYNODE_JACKPOT"},
               {"leaguecoinsstr", "STR_BUYUNIONCOIN_LEAGUECOINSSTR"},
               {"feestr", "STR_BUYNODE_FEESTR"},
               {"leaguecoinfeestr", "STR_BUYNODE_FEESTR"}});
  const auto [tMinBet, tMaxBet] = tRoom.GetRoomBetRange();
  SetText(aiDialog, "pointtext", aiOffer.miText(tMinBet) + "/" + aiOffer.miText(tMaxBet));
  SetText(aiDialog, "jackpottext", aiOffer.miText(tRoom.GetPotAnte()));
  ShowSliderEnds(aiDialog, aiDesk, aiOffer);
  ShowWhenChipsCome(aiDialog, aiDesk, aiKind);
}

// --- The request and the dialogs

void Buy(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<TavorinCRB_pb::CSCrbBuyBuyIn>(aiRoom, aiPurchase);
  tRequest.set_lstacks(aiPurchase.miAmount);
  SendPacket(TavorinCmd_pb::Cmd_CSCrbBuyBuyIn, tRequest);
}

const BuyTerms Local_Plain{.miOffer = OfferOf,
                           .miShowRoom = ShowRoom,
                           .miBuy = Buy,
                           .miPlainClubId = -1,
                           .miGiveUp = SendStandUp,
                           .miForcedSeconds = DealersSeconds<gameroomcrb>};
const BuyTerms Local_League = ThroughClubs(Local_Plain, MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG,
                                           MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG);
const ApplicationTerms Local_Application = AppliedInHalves("crbbuyunioncoinpag", Local_League.miBalance);

constexpr BuyLayouts In(const char* aiFrame) { return {aiFrame, "BUYINDATANODE", "BUYINCOINSUNIONNODE"}; }

const BuyDialog Local_Dialogs[] = {
    {"crbsitdownbuypag", BUY_TYPE_SITDOWN, Local_Plain, In("BUYNODE")},
    {"crbbuypag", BUY_TYPE_TOPUP, Local_Plain, In("BUYNODE")},
    {"crbpopbuypag", BUY_TYPE_FORCED, Local_Plain, In("POPBUYNODE")},
    {"crbsitdownbuyunionpag", BUY_TYPE_SITDOWN, Local_League, In("BUYUNIONNODE")},
    {"crbbuyunionpag", BUY_TYPE_TOPUP, Local_League, In("BUYUNIONNODE")},
    {"crbpopbuyunionpag", BUY_TYPE_FORCED, Local_League, In("POPBUYUNIONNODE")},
};

}  // namespace

void crb::RegisterBuyPags(uimgrbase& aiScreens) {
  tableclient::RegisterBuyPags(aiScreens, "crb", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
