// What the cowboy table's buy-in dialogs sell. As a dialog opens, it asks its sale (comm/buyin/sale.h) for an
// offer: the range of amounts, who pays what, and how amounts are written (miText). The sales:
//   leaguecoins   in a league's room: chips for a club's league coins
//   luckycoins    in a room that the platform has created: chips for lucky coins
//   plainchips    in any other room: chips for coins
// Local_Dialogs, at the end, lists the dialogs; comm/buyin/buypags.h explains such a list, and the layouts.
// Amounts are in hundredths, fees in whole coins.
#include "comm/buyin/buypags.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/uimgrcowboy.h"
#include "numbertexts.h"

namespace tableclient {
namespace {
constexpr std::int64_t Local_OneCoin = 100;  // hundredths
// The list of the player's clubs, of which one pays.
constexpr ClubRule Local_Permits{.miHeedsPermits = true,  // only clubs with a permit can be tapped
                                 .miChoosesFirst = true,  // one is chosen before he taps
                                 .miHasOwnMarks = true};  // the check marks are this game's own

// The lines of a dialog, as "Balance (o) 5000": the names of their widgets, and the keys of their texts.
constexpr PurseLine Local_LuckyCoinLine{.miGroup = "coinsnode",
                                        .miLabel = "coinsstr",
                                        .miFigure = "coinstext",
                                        .miCaption = "STR_TEXT_LUCKY_COIN_LABEL",
                                        .miRefresh = {"refreshbutton", 10},  // so far left of the label
                                        .miMore = {"applaybutton", 5}};
constexpr PurseLine Local_LuckyFeeLine{.miGroup = "recordnode",
                                       .miLabel = "recordstr",
                                       .miFigure = "recordtext",
                                       .miCaption = "STR_SITDOWNBUYNODE_FEESTR_CB"};
constexpr PurseLine Local_LeagueCoinLine{.miGroup = "Node_1_1",
                                         .miLabel = "leaguecoinsstr",
                                         .miFigure = "leaguecointext",
                                         .miCaption = "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR",
                                         .miCoin = "COWBOY_CB_LE_COIN",
                                         .miRefresh = {"refreshbutton", 0},
                                         .miMore = {"applaybutton", 5}};
constexpr PurseLine CoinLine(const char* aiGroup, const char* aiCaption) {
  return {.miGroup = aiGroup,
          .miLabel = "leaguecoinsstr",
          .miFigure = "leaguecointext",
          .miCaption = aiCaption,
          .miCoin = "COWBOY_IC_SILVERCOIN"};
}

// Given: dialogs write amounts in three ways.   2500 chips   12030 chips
//   ChipsText                                   "2500"       "12.0K"
//   CreditText (comm/buyin/prices.h)            "2500"       "12K"
//   CreditCoinText (the same file)              "2.50K"      "12.03K"
std::string ChipsText(std::int64_t aiHundredths) {
  return Global_ConversionNumToStr(static_cast<double>(aiHundredths) / Local_OneCoin);
}

// Chips for coins. Only the room's least can be bought: without a miMost the slider has that one amount.
class plainchips : public saleof<gameroomcowboy> {
 public:
  using saleof::saleof;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips(), .miStep = Local_OneCoin},
            .miText = CreditCoinText,
            .miBalanceLine = CoinLine("Node_1_1", CoinsCaption()),
            .miPlainClubId = -1};  // given: the club that a request names while none is chosen
  }
  void ShowRoom(const stage::Layout& aiDialog, const BuyOffer&) const override {
    SetCaptions(aiDialog, miGameDesk.GetThemeTables(),
                {{"limitredstr", "STR_LIMIT_RED_RANGE"},
                 {"pointminstr", "STR_SITDOWNBUYNODE_MULTMIN_PLAYER"},
                 {"pointmaxstr", "STR_SITDOWNBUYNODE_MULTMAX_PLAYER"}});
    const auto tLimits = miRoom.GetCowBoyLimitInfosRange();
    SetText(aiDialog, "limitredtext",
            tLimits ? ChipsText(tLimits->first) + "-" + ChipsText(tLimits->second) : "-");
    ShowWhenChipsCome(aiDialog);  // a line for who has joined already
  }
  std::optional<int> GetForcedSeconds() const override { return GetDealersSeconds(); }  // dormant
};

// Chips for league or lucky coins. The room may take a fee, but not for chips that it demands.
class pursechips : public plainchips {
 public:
  using plainchips::plainchips;
  // Given: such chips are bought over HTTP, with the amount in lChips. Plain chips, and all that the room
  // demands, are bought over the socket, with the amount in lStacks.
  void Buy(const Purchase& aiPurchase) const override {
    if (miKind == BUY_TYPE_FORCED) return plainchips::Buy(aiPurchase);
    cowboy::SendCSBuyChipInCowBoyGameRoom(miRoom, aiPurchase);
  }

 protected:
  std::optional<BuyFee> FeeFrom(Purse aiPurse, const PurseLine& aiLine) const {
    const double tRate = miRoom.GetSeatFeeRate();
    if (tRate == 0 || miKind == BUY_TYPE_FORCED) return std::nullopt;
    return BuyFee{aiPurse, aiLine, [=](std::int64_t aiAmount) { return SeatFee(aiAmount, tRate); }};
  }
};

// News of a balance come by these events. Which amount of chips the dialog shows then is given.
constexpr int Local_LeagueAnswer = MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG;  // to AskForBalance
constexpr int Local_Push = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG;  // for lucky coins the answer, too
constexpr BalanceTerms Local_OnlyPushes{.miPush = {Local_Push, NewAmount::Same}};

class luckycoins : public pursechips {
 public:
  using pursechips::pursechips;
  BuyOffer GetOffer() const override {
    // Given: the room's least is cut to whole coins, and then each amount that the slider picks to hundreds
    // of coins. So with a least of 150.50 coins the range begins at 150, and the player is offered 100.
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips() / Local_OneCoin * Local_OneCoin,
                        .miStep = 100 * Local_OneCoin},
            .miText = CreditCoinText,
            .miPurse = Purse::LuckyCoins,
            .miBalanceLine = Local_LuckyCoinLine,
            .miFee = FeeFrom(Purse::LuckyCoins, Local_LuckyFeeLine),
            .miSlidesToBalance = true,  // up to all that the purse holds
            .miChecksBalance = true};   // the button is closed for more than that
  }
  BalanceTerms GetBalanceTerms() const override { return {.miPush = {Local_Push, NewAmount::FromSlider}}; }
  void AskForBalance(std::int64_t) const override { cowboy::RequestRefreshUserBaseInfo(miRoom); }
};

class leaguecoins : public pursechips {
 public:
  using pursechips::pursechips;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips(), .miStep = Local_OneCoin},
            .miText = ChipsText,
            .miPurse = Purse::LeagueCoins,
            .miBalanceLine = Local_LeagueCoinLine,
            .miFee = FeeFrom(Purse::Coins, CoinLine("recordnode", "STR_SITDOWNBUYNODE_FEESTR_CB")),
            .miPlainClubId = -1,        // as for plainchips
            .miSlidesToBalance = true,  // both as for luckycoins
            .miChecksBalance = true};
  }
  void OnOpen() const override {
    miGameDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_NOTIFY_CLOSE_COMMENT_MSG});  // dormant
  }
  std::optional<ClubRule> GetClubs() const override { return Local_Permits; }
  void AskForBalance(std::int64_t) const override { miGameDesk.GetRequests().AskForClubs(); }
  BalanceTerms GetBalanceTerms() const override {
    const bool tIsTopUp = miKind == BUY_TYPE_TOPUP;
    return {.miAnswer = {Local_LeagueAnswer, tIsTopUp ? NewAmount::Least : NewAmount::Same},
            .miPush = {Local_Push, NewAmount::Least},
            .miApplicationPag = "applyleaguecoinpag",  // asks a club for more
            .miNeedsPermit = !tIsTopUp};               // given: a top-up asks any club
  }
};

// For what a league's room demands: the least amount alone, from any of the player's clubs, permit or not.
class forcedleaguecoins final : public leaguecoins {
 public:
  using leaguecoins::leaguecoins;
  BuyOffer GetOffer() const override {
    BuyOffer tOffer = leaguecoins::GetOffer();
    tOffer.miText = CreditText;
    tOffer.miSlidesToBalance = false;
    return tOffer;
  }
  std::optional<ClubRule> GetClubs() const override { return ClubRule{}; }
  BalanceTerms GetBalanceTerms() const override { return Local_OnlyPushes; }
  void AskForBalance(std::int64_t) const override {}
};

// Layouts: a frame, and those blocks that it lacks: the amount, the balance, the fee.
constexpr const char* Local_Amount = "BUYINDATANODE";
constexpr const char* Local_Coins = "BUYINCOINSUNIONNODE";  // for a fee, too
constexpr BuyLayouts Local_Plain{"BUYNODE", Local_Amount, Local_Coins};
constexpr BuyLayouts Local_Platform{"BUYPLATFORMNODE", Local_Amount};
constexpr BuyLayouts Local_Union{"BUYUNIONNODE", Local_Amount, Local_Coins, /*miFee=*/Local_Coins};
constexpr BuyLayouts Local_PopPlain{"POPBUYNODE", Local_Amount, Local_Coins};
constexpr BuyLayouts Local_PopPlatform{"POPBUYPLATFORMNODE", Local_Amount};
constexpr BuyLayouts Local_PopUnion{"POPBUYUNIONNODE", Local_Amount, Local_Coins};

// buymgr opens a dialog by its name, which tells the kind of purchase and of room. Those of BUY_TYPE_FORCED
// are dormant: a server may demand chips here too, but the cowboy table never opens the dialog for that by
// itself (gameroomcowboy::OpensForcedBuyin).
const BuyDialog Local_Dialogs[] = {
    {"cowboysitdownbuypag", BUY_TYPE_SITDOWN, Sells<plainchips>, Local_Plain},
    {"cowboybuypag", BUY_TYPE_TOPUP, Sells<plainchips>, Local_Plain},
    {"cowboypopbuypag", BUY_TYPE_FORCED, Sells<plainchips>, Local_PopPlain},
    {"cowboysitdownbuyplatformpag", BUY_TYPE_SITDOWN, Sells<luckycoins>, Local_Platform},
    {"cowboybuyplatformpag", BUY_TYPE_TOPUP, Sells<luckycoins>, Local_Platform},
    {"cowboypopbuyplatformpag", BUY_TYPE_FORCED, Sells<luckycoins>, Local_PopPlatform},
    {"cowboysitdownbuyunionpag", BUY_TYPE_SITDOWN, Sells<leaguecoins>, Local_Union},
    {"cowboybuyunionpag", BUY_TYPE_TOPUP, Sells<leaguecoins>, Local_Union},
    {"cowboypopbuyunionpag", BUY_TYPE_FORCED, Sells<forcedleaguecoins>, Local_PopUnion},
};

// The dialog in which the player asks a club for league coins.
const ApplicationTerms Local_Application{
    .miPagName = "cowboyapplyleaguecoinpag",
    .miLayouts = {.miFrame = "BUY_LEAGUE_NODE", .miCoins = Local_Coins},
    .miCaptions = {{"roomname", "STR_TEXT_APPLY_LEAGUE_COIN"},
                   {"applynumtext", "STR_TEXT_APPLY_LEAGUE_COIN_NUM"},
                   {"notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR"}},
    .miAmountWidget = "coinnumtext",
    .miBalanceLine = Local_LeagueCoinLine,
    .miLevels = 100,  // the amount moves with every percent of the slider
    .miText = CreditCoinText,
    .miClubs = Local_Permits,
    .miClosedBy = MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG,
    .miBalance = Local_OnlyPushes,
    .miZOrder = 50};  // above the bankers' page too
}  // namespace

void uimgrcowboy::RegisterBuyPags() {
  tableclient::RegisterBuyPags(*this, "cowboy", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
