// Amounts are hundredths in every room. Plain rooms sell the least; with league or lucky coins the player
// slides from the least to the balance and pays a seat fee, unless the buy-in is forced.
#include "cowboypoker/game/buyin/cowboybuyin.h"

#include "comm/buyin/buypags.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/requests.h"
#include "net/send.h"
#include "numbertexts.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace {

using More = BalanceTerms::More;
using TavorinCmd_pb::Cmd_CSBuyChipsInCowBoyGameRoom;
using TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom;

constexpr std::int64_t Local_Coin = 100;
constexpr ClubRule Local_Permits{.miHeedsPermits = true, .miChoosesFirst = true};

// --- What is offered

std::string ChipsText(std::int64_t aiHundredths) {
  return Global_ConversionNumToStr(static_cast<double>(aiHundredths) / Local_Coin);
}

BuyOffer OfferOf(const tabledesk& aiDesk, bool aiHasNote) {
  const auto& tRoom = static_cast<const gameroomcowboy&>(*aiDesk.GetGameRoom());
  BuyOffer tOffer{.miRange = {.miLeast = tRoom.GetBuyinMinChips(), .miStep = Local_Coin},
                  .miText = CreditCoinText};
  if (const auto tLimits = tRoom.GetCowBoyLimitInfosRange()) {
    tOffer.miStakesCaption = "STR_LIMIT_RED_RANGE";
    tOffer.miStakes = ChipsText(tLimits->first) + "-" + ChipsText(tLimits->second);
  }
  if (aiHasNote) tOffer.miNote = BuyText(aiDesk, "STR_POP_BUY_TEXT_ADD_TIP");
  return tOffer;
}

std::optional<BuyFee> FeeOf(const tabledesk& aiDesk, BUY_TYPE aiKind, Purse aiPurse) {
  const double tRate = aiDesk.GetGameRoom()->GetSeatFeeRate();
  if (aiKind == BUY_TYPE_FORCED || tRate == 0) return std::nullopt;
  return BuyFee{aiPurse, [=](std::int64_t aiAmount) { return SeatFee(aiAmount, tRate); }, CoinText,
                "STR_SITDOWNBUYNODE_FEESTR_CB"};
}

BuyOffer PlainOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  return OfferOf(aiDesk, aiKind != BUY_TYPE_SITDOWN);
}

BuyOffer PlatformOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  BuyOffer tOffer = OfferOf(aiDesk, aiKind == BUY_TYPE_FORCED);
  tOffer.miRange.miLeast -= tOffer.miRange.miLeast % Local_Coin;
  tOffer.miRange.miStep = 100 * Local_Coin;
  tOffer.miPurse = Purse::LuckyCoins;
  tOffer.miFee = FeeOf(aiDesk, aiKind, Purse::LuckyCoins);
  return tOffer;
}

BuyOffer LeagueOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  BuyOffer tOffer = OfferOf(aiDesk, aiKind == BUY_TYPE_FORCED);
  tOffer.miText = aiKind == BUY_TYPE_FORCED ? CreditText : ChipsText;
  tOffer.miPurse = Purse::LeagueCoins;
  tOffer.miFee = FeeOf(aiDesk, aiKind, Purse::Coins);
  return tOffer;
}

// --- The requests

void BuyStacksOverSocket(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSBuyChipInCowBoyGameRoom>(aiRoom, aiPurchase);
  tRequest.set_lstacks(aiPurchase.miAmount);
  SendPacket(Cmd_CSBuyChipsInCowBoyGameRoom, tRequest);
}

void BuyChipsOverHttp(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSBuyChipInCowBoyGameRoom>(aiRoom, aiPurchase);
  tRequest.set_lchips(aiPurchase.miAmount);
  SendHttpPacket(Cmd_CSBuyChipsInCowBoyGameRoom, tRequest);
}

void Leave(const tableroombase& aiRoom) { cowboy::SendCSStandUpCowBoyGameRoom(aiRoom); }

void AskForClubs(tableroombase& aiRoom, std::int64_t) { cowboy::SendCSGetCowBoyGameRoomLeagueClubs(aiRoom); }

void RequestRefreshUserBaseInfo(tableroombase& aiRoom, std::int64_t) {
  TavorinHttpUser_pb::CSGetUserBaseInfo tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgetuuid(aiRoom.GetUuid());
  tRequest.set_bremark(1);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSGetUserBaseInfo, tRequest);
}

WeakTips Refreshed(const tabledesk& aiDesk) { return {BuyText(aiDesk, "STR_BUYUNIONCOIN_REFRESH_SUCCESS")}; }

// --- The dialogs, each told as a change of another

template <class Change>
BuyTerms With(BuyTerms aiTerms, Change aiChange) {
  aiChange(aiTerms);
  return aiTerms;
}

const BuyTerms Local_Plain{.miOffer = PlainOffer,
                           .miBuy = BuyStacksOverSocket,
                           .miPlainClubId = -1,
                           .miLeave = Leave,
                           .miGiveUp = SendStandUp,
                           .miForcedSeconds = DealersSeconds<gameroomcowboy>};

const BuyTerms Local_PlatformForced = With(Local_Plain, [](BuyTerms& aiTerms) {
  aiTerms.miOffer = PlatformOffer;
  aiTerms.miPlainClubId = 0;
  aiTerms.miBalance = {.miAsk = RequestRefreshUserBaseInfo,
                       .miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG,
                       .miOnPush = SliderMove::Follows};
  aiTerms.miSlidesToBalance = true;
  aiTerms.miChecksBalance = true;
});

const BuyTerms Local_Platform = With(Local_PlatformForced, [](BuyTerms& aiTerms) {
  aiTerms.miBuy = BuyChipsOverHttp;
  aiTerms.miBalance.miMore = More::Shop;
});

const BuyTerms Local_LeagueForced = With(Local_Plain, [](BuyTerms& aiTerms) {
  aiTerms.miOffer = LeagueOffer;
  aiTerms.miClubs = ClubRule{};
  aiTerms.miKeepsClub = true;
  aiTerms.miBalance.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG;
  aiTerms.miChecksBalance = true;
  aiTerms.miOpened = MSG_TYPE_ENUM_COWBOY_NOTIFY_CLOSE_COMMENT_MSG;
});

const BuyTerms Local_LeagueSitDown = With(Local_LeagueForced, [](BuyTerms& aiTerms) {
  aiTerms.miBuy = BuyChipsOverHttp;
  aiTerms.miClubs = Local_Permits;
  aiTerms.miBalance = {.miAsk = AskForClubs,
                       .miAnswer = MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG,
                       .miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG,
                       .miOnPush = SliderMove::Returns,
                       .miRefreshed = Refreshed,
                       .miMore = More::PermittedApplication,
                       .miApplicationPag = "applyleaguecoinpag"};
  aiTerms.miSlidesToBalance = true;
});

const BuyTerms Local_LeagueTopUp = With(Local_LeagueSitDown, [](BuyTerms& aiTerms) {
  aiTerms.miBalance.miOnAnswer = SliderMove::Returns;
  aiTerms.miBalance.miMore = More::Application;
});

const ApplicationTerms Local_Application{.miTitle = "STR_TEXT_APPLY_LEAGUE_COIN",
                                         .miCaption = "STR_TEXT_APPLY_LEAGUE_COIN_NUM",
                                         .miClubsCaption = "STR_BUYNODE_NOTIFYTIPS_STR",
                                         .miLevels = 100,
                                         .miCreditText = CreditCoinText,
                                         .miClubs = Local_Permits,
                                         .miAnswer = MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG,
                                         .miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG,
                                         .miZOrder = 50};  // above the bankers' page too

}  // namespace

void cowboy::RegisterBuyPags(uimgrbase& aiScreens) {
  aiScreens.Register<sitdownbuypag>("cowboysitdownbuypag", Local_Plain);
  aiScreens.Register<topupbuypag>("cowboybuypag", Local_Plain);
  aiScreens.Register<popbuypag>("cowboypopbuypag", Local_Plain);
  aiScreens.Register<sitdownbuypag>("cowboysitdownbuyplatformpag", Local_Platform);
  aiScreens.Register<topupbuypag>("cowboybuyplatformpag", Local_Platform);
  aiScreens.Register<popbuypag>("cowboypopbuyplatformpag", Local_PlatformForced);
  aiScreens.Register<sitdownbuypag>("cowboysitdownbuyunionpag", Local_LeagueSitDown);
  aiScreens.Register<topupbuypag>("cowboybuyunionpag", Local_LeagueTopUp);
  aiScreens.Register<popbuypag>("cowboypopbuyunionpag", Local_LeagueForced);
  aiScreens.Register<applyleaguecoinpag>("cowboyapplyleaguecoinpag", Local_Application);
  aiScreens.Register<controlbuyinmsgpag>("cowboycontrolbuyinmsgpag");
  aiScreens.Register<gotoshoppag>("cowboygotoshoppag");
}
