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

namespace tableclient {

namespace {

using More = BalanceTerms::More;
using TavorinCmd_pb::Cmd_CSBuyChipsInCowBoyGameRoom;
using TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom;

constexpr std::int64_t Local_Coin = 100;
constexpr ClubRule Local_Permits{.miHeedsPermits = true, .miChoosesFirst = true, .miHasOwnMarks = true};

// The platform's frames have lines of their own. The others are given one block, for the balance and again
// for the fee.
constexpr PurseLine Local_LuckyCoinLine{.miGroup = "coinsnode",
                                        .miLabel = "coinsstr",
                                        .miFigure = "coinstext",
                                        .miCaption = "STR_TEXT_LUCKY_COIN_LABEL",
                                        .miRefresh = {"refreshbutton", 10},
                                        .miMore = {"applaybutton", 5}};
constexpr PurseLine Local_LuckyFeeLine{"recordnode", "recordstr", "recordtext",
                                       "STR_SITDOWNBUYNODE_FEESTR_CB"};
constexpr PurseLine Local_LeagueCoinLine{.miGroup = "Node_1_1",
                                         .miLabel = "leaguecoinsstr",
                                         .miFigure = "leaguecointext",
                                         .miCaption = "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR",
                                         .miCoin = "COWBOY_CB_LE_COIN",
                                         .miRefresh = {"refreshbutton", 0},
                                         .miMore = {"applaybutton", 5}};
constexpr PurseLine CoinLine(const char* aiGroup, const char* aiCaption) {
  return {aiGroup, "leaguecoinsstr", "leaguecointext", aiCaption, "COWBOY_IC_SILVERCOIN"};
}

const gameroomcowboy& Room(const tabledesk& aiDesk) {
  return static_cast<const gameroomcowboy&>(*aiDesk.GetGameRoom());
}

// --- What is offered

std::string ChipsText(std::int64_t aiHundredths) {
  return Global_ConversionNumToStr(static_cast<double>(aiHundredths) / Local_Coin);
}

std::optional<BuyFee> FeeOf(const tabledesk& aiDesk, BUY_TYPE aiKind, Purse aiPurse,
                            const PurseLine& aiLine) {
  const double tRate = Room(aiDesk).GetSeatFeeRate();
  if (aiKind == BUY_TYPE_FORCED || tRate == 0) return std::nullopt;
  return BuyFee{aiPurse, aiLine, [=](std::int64_t aiAmount) { return SeatFee(aiAmount, tRate); }};
}

BuyOffer PlainOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  return {.miRange = {.miLeast = Room(aiDesk).GetBuyinMinChips(), .miStep = Local_Coin},
          .miText = CreditCoinText,
          .miLine = CoinLine("Node_1_1", CoinsCaption(aiKind))};
}

BuyOffer PlatformOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  return {.miRange = {.miLeast = Room(aiDesk).GetBuyinMinChips() / Local_Coin * Local_Coin,
                      .miStep = 100 * Local_Coin},
          .miText = CreditCoinText,
          .miPurse = Purse::LuckyCoins,
          .miLine = Local_LuckyCoinLine,
          .miFee = FeeOf(aiDesk, aiKind, Purse::LuckyCoins, Local_LuckyFeeLine)};
}

BuyOffer LeagueOffer(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  return {
      .miRange = {.miLeast = Room(aiDesk).GetBuyinMinChips(), .miStep = Local_Coin},
      .miText = aiKind == BUY_TYPE_FORCED ? CreditText : ChipsText,
      .miPurse = Purse::LeagueCoins,
      .miLine = Local_LeagueCoinLine,
      .miFee = FeeOf(aiDesk, aiKind, Purse::Coins, CoinLine("recordnode", "STR_SITDOWNBUYNODE_FEESTR_CB"))};
}

void ShowRoom(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind, const BuyOffer&) {
  SetCaptions(aiDialog, aiDesk.GetThemeTables(),
              {{"limitredstr", "STR_LIMIT_RED_RANGE"},
               {"pointminstr", "STR_SITDOWNBUYNODE_MULTMIN_PLAYER"},
               {"pointmaxstr", "STR_SITDOWNBUYNODE_MULTMAX_PLAYER"}});
  const auto tLimits = Room(aiDesk).GetCowBoyLimitInfosRange();
  SetText(aiDialog, "limitredtext",
          tLimits ? ChipsText(tLimits->first) + "-" + ChipsText(tLimits->second) : "-");
  ShowWhenChipsCome(aiDialog, aiDesk, aiKind);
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
                           .miShowRoom = ShowRoom,
                           .miBuy = BuyStacksOverSocket,
                           .miPlainClubId = -1,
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

constexpr const char* Local_Coins = "BUYINCOINSUNIONNODE";

constexpr BuyLayouts In(const char* aiFrame, const char* aiCoins = nullptr, const char* aiRecord = nullptr) {
  return {aiFrame, "BUYINDATANODE", aiCoins, aiRecord};
}

const BuyDialog Local_Dialogs[] = {
    {"cowboysitdownbuypag", BUY_TYPE_SITDOWN, Local_Plain, In("BUYNODE", Local_Coins)},
    {"cowboybuypag", BUY_TYPE_TOPUP, Local_Plain, In("BUYNODE", Local_Coins)},
    {"cowboypopbuypag", BUY_TYPE_FORCED, Local_Plain, In("POPBUYNODE", Local_Coins)},
    {"cowboysitdownbuyplatformpag", BUY_TYPE_SITDOWN, Local_Platform, In("BUYPLATFORMNODE")},
    {"cowboybuyplatformpag", BUY_TYPE_TOPUP, Local_Platform, In("BUYPLATFORMNODE")},
    {"cowboypopbuyplatformpag", BUY_TYPE_FORCED, Local_PlatformForced, In("POPBUYPLATFORMNODE")},
    {"cowboysitdownbuyunionpag", BUY_TYPE_SITDOWN, Local_LeagueSitDown,
     In("BUYUNIONNODE", Local_Coins, Local_Coins)},
    {"cowboybuyunionpag", BUY_TYPE_TOPUP, Local_LeagueTopUp, In("BUYUNIONNODE", Local_Coins, Local_Coins)},
    {"cowboypopbuyunionpag", BUY_TYPE_FORCED, Local_LeagueForced, In("POPBUYUNIONNODE", Local_Coins)},
};

const ApplicationTerms Local_Application{.miPagName = "cowboyapplyleaguecoinpag",
                                         .miLayouts = {.miFrame = "BUY_LEAGUE_NODE", .miCoins = Local_Coins},
                                         .miCaptions = {{"roomname", "STR_TEXT_APPLY_LEAGUE_COIN"},
                                                        {"applynumtext", "STR_TEXT_APPLY_LEAGUE_COIN_NUM"},
                                                        {"notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR"}},
                                         .miFigure = "coinnumtext",
                                         .miLine = Local_LeagueCoinLine,
                                         .miLevels = 100,
                                         .miCreditText = CreditCoinText,
                                         .miClubs = Local_Permits,
                                         .miAnswer = MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG,
                                         .miBalance = {.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG},
                                         .miZOrder = 50};  // above the bankers' page too

}  // namespace

void cowboy::RegisterBuyPags(uimgrbase& aiScreens) {
  tableclient::RegisterBuyPags(aiScreens, "cowboy", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
