// The sales of the cowboy table's buy-in dialogs: as it opens, a dialog shows what its sale offers.
//   leaguecoins   in a league's room: chips for a club's league coins
//   luckycoins    in a room that the platform has created: chips for lucky coins
//   plainchips    in any other room: chips for coins
// Local_Dialogs, at the end, lists the dialogs. Amounts are in hundredths, fees in whole coins.
#include "comm/buyin/buypags.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/uimgrcowboy.h"
#include "numbertexts.h"

namespace tableclient {
namespace {
constexpr std::int64_t Local_OneCoin = 100;  // hundredths
// The list of the player's clubs, of which one pays. Only one with a permit for this game can be chosen.
constexpr ClubRule Local_Permits{.miHeedsPermits = true, .miChoosesFirst = true, .miHasOwnMarks = true};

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

// Given: dialogs write amounts in three ways. 2500 chips are "2.50K" in CreditCoinText, and "2500" in
// ChipsText and CreditText. 12030 chips are "12.0K" in ChipsText, and "12K" in CreditText.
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
            .miLine = CoinLine("Node_1_1", CoinsCaption()),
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
    ShowWhenChipsCome(aiDialog);
  }
};

// Chips for another purse. Another request buys them, over HTTP, and the room may take a fee.
class pursechips : public plainchips {
 public:
  using plainchips::plainchips;
  void Buy(const Purchase& aiPurchase) const override {
    cowboy::SendCSBuyChipInCowBoyGameRoom(miRoom, aiPurchase);
  }

 protected:
  std::optional<BuyFee> FeeFrom(Purse aiPurse, const PurseLine& aiLine) const {
    const double tRate = miRoom.GetSeatFeeRate();
    if (tRate == 0) return std::nullopt;
    return BuyFee{aiPurse, aiLine, [=](std::int64_t aiAmount) { return SeatFee(aiAmount, tRate); }};
  }
};

class luckycoins : public pursechips {
 public:
  using pursechips::pursechips;
  BuyOffer GetOffer() const override {
    return {.miRange = {.miLeast = miRoom.GetBuyinMinChips() / Local_OneCoin * Local_OneCoin,
                        .miStep = 100 * Local_OneCoin},  // given: whole coins, by the hundred
            .miText = CreditCoinText,
            .miPurse = Purse::LuckyCoins,
            .miLine = Local_LuckyCoinLine,
            .miFee = FeeFrom(Purse::LuckyCoins, Local_LuckyFeeLine),
            .miSlidesToBalance = true,  // up to all that the purse holds
            .miChecksBalance = true};   // the button is closed for more than that
  }
  // The slider ends at the balance. When that changes, the slider stays where it is, and the amount follows.
  BalanceTerms GetBalanceTerms() const override {
    return {.miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, .miOnPush = SliderMove::Follows};
  }
  void AskForBalance(std::int64_t) const override { cowboy::RequestRefreshUserBaseInfo(miRoom); }
};

class leaguecoins : public pursechips {
 public:
  using pursechips::pursechips;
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
  void AskForBalance(std::int64_t) const override { miGameDesk.GetRequests().AskForClubs(); }
  // Given: a push with a new balance takes the slider and the amount back to the least. The answer to
  // AskForBalance does so in a top-up alone; who buys his first chips keeps the amount that he has chosen.
  BalanceTerms GetBalanceTerms() const override {
    const bool tIsTopUp = miKind == BUY_TYPE_TOPUP;
    return {.miAnswer = MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG,
            .miPush = MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG,
            .miOnAnswer = tIsTopUp ? SliderMove::Returns : SliderMove::Stays,
            .miOnPush = SliderMove::Returns,
            .miApplicationPag = "applyleaguecoinpag",
            .miNeedsPermit = !tIsTopUp};  // given: a top-up's button for more coins is always on
  }
};

// Chips that the room demands, without a fee. Dormant, as no cowboy table demands any.
template <class Chips>
class forced : public Chips {
 public:
  using Chips::Chips;
  BuyOffer GetOffer() const override {
    BuyOffer tOffer = Chips::GetOffer();
    tOffer.miFee.reset();
    return tOffer;
  }
  void Buy(const Purchase& aiPurchase) const override { sale::Buy(aiPurchase); }  // as plainchips does
  std::optional<int> GetForcedSeconds() const override { return this->GetDealersSeconds(); }
};

// Sells the least amount alone. Any of the player's clubs can be chosen, as in other games.
class forcedleaguecoins final : public forced<leaguecoins> {
 public:
  using forced::forced;
  BuyOffer GetOffer() const override {
    BuyOffer tOffer = forced::GetOffer();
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

// Layouts: a frame, the block with the slider, and a block for each line of coins that the frame lacks.
constexpr const char* Local_Amount = "BUYINDATANODE";
constexpr const char* Local_Coins = "BUYINCOINSUNIONNODE";
constexpr BuyLayouts Local_Plain{"BUYNODE", Local_Amount, Local_Coins};
constexpr BuyLayouts Local_Platform{"BUYPLATFORMNODE", Local_Amount};
constexpr BuyLayouts Local_Union{"BUYUNIONNODE", Local_Amount, Local_Coins, Local_Coins};  // and the fee
constexpr BuyLayouts Local_PopPlain{"POPBUYNODE", Local_Amount, Local_Coins};
constexpr BuyLayouts Local_PopPlatform{"POPBUYPLATFORMNODE", Local_Amount};
constexpr BuyLayouts Local_PopUnion{"POPBUYUNIONNODE", Local_Amount, Local_Coins};

const BuyDialog Local_Dialogs[] = {
    {"cowboysitdownbuypag", BUY_TYPE_SITDOWN, Sells<plainchips>, Local_Plain},
    {"cowboybuypag", BUY_TYPE_TOPUP, Sells<plainchips>, Local_Plain},
    {"cowboypopbuypag", BUY_TYPE_FORCED, Sells<forced<plainchips>>, Local_PopPlain},
    {"cowboysitdownbuyplatformpag", BUY_TYPE_SITDOWN, Sells<luckycoins>, Local_Platform},
    {"cowboybuyplatformpag", BUY_TYPE_TOPUP, Sells<luckycoins>, Local_Platform},
    {"cowboypopbuyplatformpag", BUY_TYPE_FORCED, Sells<forced<luckycoins>>, Local_PopPlatform},
    {"cowboysitdownbuyunionpag", BUY_TYPE_SITDOWN, Sells<leaguecoins>, Local_Union},
    {"cowboybuyunionpag", BUY_TYPE_TOPUP, Sells<leaguecoins>, Local_Union},
    {"cowboypopbuyunionpag", BUY_TYPE_FORCED, Sells<forcedleaguecoins>, Local_PopUnion},
};

const ApplicationTerms Local_Application{
    .miPagName = "cowboyapplyleaguecoinpag",
    .miLayouts = {.miFrame = "BUY_LEAGUE_NODE", .miCoins = Local_Coins},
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

void uimgrcowboy::RegisterBuyPags() {
  tableclient::RegisterBuyPags(*this, "cowboy", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
