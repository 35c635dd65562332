// What the cowboy table's buy-in dialogs sell, in the terms of comm/buyin/sale.h. Amounts are hundredths in
// every room; how one is written differs from dialog to dialog.
#include "cowboypoker/game/buyin/cowboybuyin.h"

#include "comm/buyin/buypags.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "numbertexts.h"

namespace tableclient {

namespace {

constexpr std::int64_t Local_OneCoin = 100;  // hundredths
// How the player's clubs are listed: only one with a permit for this game can be chosen.
constexpr ClubRule Local_Permits{.miHeedsPermits = true, .miChoosesFirst = true, .miHasOwnMarks = true};

// A platform room sells lucky coins. Its frames have these two lines; the others get Local_CoinBlock for
// each.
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
  return {aiGroup, "leaguecoinsstr", "leaguecointext", aiCaption, "COWBOY_IC_SILVERCOIN"};
}

std::string ChipsText(std::int64_t aiHundredths) {
  return Global_ConversionNumToStr(static_cast<double>(aiHundredths) / Local_OneCoin);
}

// For coins. Neither miMost nor a balance ends the range: the amount is always the room's least.
class plainchips : public saleof<gameroomcowboy> {
 public:
  using saleof::saleof;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips(), .miStep = Local_OneCoin},
            .miText = CreditCoinText,
            .miLine = CoinLine("Node_1_1", CoinsCaption()),
            .miPlainClubId = -1};
  }
  void ShowRoom(const stage::Layout& aiDialog, const BuyOffer&) const override {
    SetCaptions(aiDialog, miGameDesk.GetThemeTables(),
                {{"limitredstr", "STR_LIMIT_RED_RANGE"},
                 {"pointminstr", "STR_SITDOWNBUYNODE_MULTMIN_PLAYER"},
                 {"pointmaxstr", "STR_SITDOWNBUYNODE_MULTMAX_PLAYER"}});
    const auto tLimits = miRoom.GetCowBoyLimitInfosRange();
    SetText(aiDialog, "limitredtext",
            tLimits ? ChipsText(tLimits->first) + "-" + ChipsText(tLimits->second) : "-");
    ShowWhenChipsCome(aiDialog);
  }
  std::optional<int> GetForcedSeconds() const override { return GetDealersSeconds(); }
};

// League and lucky coins: a message of their own buys with them, and a seat costs a fee. Only the branches
// for BUY_TYPE_FORCED are dormant, as no cowboy table demands chips.
class coins : public plainchips {
 public:
  using plainchips::plainchips;
  void Buy(const Purchase& aiPurchase) const override {
    if (miKind == BUY_TYPE_FORCED) return plainchips::Buy(aiPurchase);
    cowboy::SendCSBuyChipInCowBoyGameRoom(miRoom, aiPurchase);
  }

 protected:
  std::optional<BuyFee> FeeFrom(Purse aiPurse, const PurseLine& aiLine) const {
    const double tRate = miRoom.GetSeatFeeRate();
    if (miKind == BUY_TYPE_FORCED || tRate == 0) return std::nullopt;
    return BuyFee{aiPurse, aiLine, [=](std::int64_t aiAmount) { return SeatFee(aiAmount, tRate); }};
  }
};

class luckycoins final : public coins {
 public:
  using coins::coins;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips() / Local_OneCoin * Local_OneCoin,
                        .miStep = 100 * Local_OneCoin},  // given: whole coins, by the hundred
            .miText = CreditCoinText,
            .miPurse = Purse::LuckyCoins,
            .miLine = Local_LuckyCoinLine,
            .miFee = FeeFrom(Purse::LuckyCoins, Local_LuckyFeeLine),
            .miSlidesToBalance = true,
            .miChecksBalance = true};
  }
  BalanceTerms GetBalanceTerms() const override {
    return {.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, .miOnPush = SliderMove::Follows};
  }
  void AskForBalance(std::int64_t) const override { cowboy::RequestRefreshUserBaseInfo(miRoom); }
};

class leaguecoins : public coins {
 public:
  using coins::coins;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips(), .miStep = Local_OneCoin},
            .miText = ChipsText,
            .miPurse = Purse::LeagueCoins,
            .miLine = Local_LeagueCoinLine,
            .miFee = FeeFrom(Purse::Coins, CoinLine("recordnode", "STR_SITDOWNBUYNODE_FEESTR_CB")),
            .miPlainClubId = -1,
            .miSlidesToBalance = true,
            .miChecksBalance = true};
  }
  void OnOpen() const override {
    miGameDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_NOTIFY_CLOSE_COMMENT_MSG});  // dormant
  }
  std::optional<ClubRule> GetClubs() const override { return Local_Permits; }
  BalanceTerms GetBalanceTerms() const override {
    const bool tIsTopUp = miKind == BUY_TYPE_TOPUP;
    return {.miAnswer = MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG,
            .miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG,
            .miOnAnswer = tIsTopUp ? SliderMove::Returns : SliderMove::Stays,
            .miOnPush = SliderMove::Returns,  // to the least
            .miApplicationPag = "applyleaguecoinpag",
            .miNeedsPermit = !tIsTopUp};
  }
  void AskForBalance(std::int64_t) const override { miGameDesk.GetRequests().AskForClubs(); }
};

// Dormant: sells the least alone, and lists the clubs as other games do.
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
  BalanceTerms GetBalanceTerms() const override {
    return {.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG};
  }
  void AskForBalance(std::int64_t) const override {}
};

constexpr const char* Local_CoinBlock = "BUYINCOINSUNIONNODE";

constexpr BuyLayouts In(const char* aiFrame, const char* aiCoins = nullptr, const char* aiRecord = nullptr) {
  return {.miFrame = aiFrame, .miAmount = "BUYINDATANODE", .miCoins = aiCoins, .miRecord = aiRecord};
}

const BuyDialog Local_Dialogs[] = {
    {"cowboysitdownbuypag", BUY_TYPE_SITDOWN, Sells<plainchips>, In("BUYNODE", Local_CoinBlock)},
    {"cowboybuypag", BUY_TYPE_TOPUP, Sells<plainchips>, In("BUYNODE", Local_CoinBlock)},
    {"cowboypopbuypag", BUY_TYPE_FORCED, Sells<plainchips>, In("POPBUYNODE", Local_CoinBlock)},
    {"cowboysitdownbuyplatformpag", BUY_TYPE_SITDOWN, Sells<luckycoins>, In("BUYPLATFORMNODE")},
    {"cowboybuyplatformpag", BUY_TYPE_TOPUP, Sells<luckycoins>, In("BUYPLATFORMNODE")},
    {"cowboypopbuyplatformpag", BUY_TYPE_FORCED, Sells<luckycoins>, In("POPBUYPLATFORMNODE")},
    {"cowboysitdownbuyunionpag", BUY_TYPE_SITDOWN, Sells<leaguecoins>,
     In("BUYUNIONNODE", Local_CoinBlock, Local_CoinBlock)},
    {"cowboybuyunionpag", BUY_TYPE_TOPUP, Sells<leaguecoins>,
     In("BUYUNIONNODE", Local_CoinBlock, Local_CoinBlock)},
    {"cowboypopbuyunionpag", BUY_TYPE_FORCED, Sells<forcedleaguecoins>,
     In("POPBUYUNIONNODE", Local_CoinBlock)},
};

const ApplicationTerms Local_Application{
    .miPagName = "cowboyapplyleaguecoinpag",
    .miLayouts = {.miFrame = "BUY_LEAGUE_NODE", .miCoins = Local_CoinBlock},
    .miCaptions = {{"roomname", "STR_TEXT_APPLY_LEAGUE_COIN"},
                   {"applynumtext", "STR_TEXT_APPLY_LEAGUE_COIN_NUM"},
                   {"notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR"}},
    .miFigure = "coinnumtext",
    .miLine = Local_LeagueCoinLine,
    .miLevels = 100,  // the amount moves with every percent of the slider
    .miText = CreditCoinText,
    .miClubs = Local_Permits,
    .miClosedBy = MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG,
    .miBalance = {.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG},
    .miZOrder = 50};  // above the bankers' page too

}  // namespace

void cowboy::RegisterBuyPags(uimgrbase& aiScreens) {
  tableclient::RegisterBuyPags(aiScreens, "cowboy", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
