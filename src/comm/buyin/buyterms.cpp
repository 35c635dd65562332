// The terms that Caribbean stud and pineapple have in common, and the way to stand up that all games know.
#include "comm/buyin/buyterms.h"

#include "comm/buyin/buytexts.h"
#include "net/send.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

namespace tableclient {

namespace {

// Seconds that ForcedSeconds gives when the room names no positive interval of its own.
constexpr int LOCAL_TIME_MAX = 300;  // seconds
constexpr int Local_ShortTip = 500;  // milliseconds

constexpr PurseLine Local_FeeLine{"Node_1_0", "feestr", "servicecurrencytext", "STR_BUYNODE_FEESTR"};
// The two gaps are for ShowBtnAddClubCoin: the refresh button stands 40 units before the label,
// the other button 80 behind the figure. Both move with the length of the texts. The fee lines
// name no buttons, so they get none.
constexpr PurseLine Local_LeagueCoinLine{.miGroup = "Node_1_1",
                                         .miLabel = "leaguecoinsstr",
                                         .miFigure = "leaguecointext",
                                         .miCaption = "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR",
                                         .miRefresh = {"btnrefreshleaguecoin", 40},
                                         .miMore = {"btnaddclubcoin", 80}};
constexpr PurseLine Local_LeagueFeeLine{"Node_1_2", "leaguecoinfeestr", "leaguecoinservicetext",
                                        "STR_BUYNODE_FEESTR"};

// The request has to go out first, because the room is given what SendHttpPacket returns, paired
// with the club that was asked about.
void AskForCredit(tableroombase& aiRoom, std::int64_t aiClubId) {
  TavorinHttpClub_pb::CSGetUserLeagueCreditInfo tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lclubid(aiClubId);
  aiRoom.AddAskedClub(SendHttpPacket(TavorinCmd_pb::Cmd_CSGetUserLeagueCreditInfo, tRequest), aiClubId);
}

// The desk goes unused, but the parameter must stay so that the function fits miRefreshed in
// ThroughClubs.
WeakTips Refreshed(const tabledesk&) {
  const ThemeTables& tTables = G_Hub->GamegLobal->miThemeTables;
  return {tTables.Text("STR_BUYUNIONCOIN_REFRESH_SUCCESS"),
          tTables.Text("USER_STATE_IMAGE", "WEAK_TIPS_CONFORM_ICON"), Local_ShortTip};
}

}  // namespace

// An unanswered request to stand up rules out every kind of buy-in, and so does a wait for
// confirmation. An unanswered purchase holds back the other kinds, but not a top-up.
bool IsBuyinDue(const tableroombase& aiRoom, int aiKind) {
  return aiRoom.GetStateStandby() && !IsUnanswered(Asked::StandUp) &&
         !aiRoom.GetIsWaitingBuyinConfirmation() &&
         (aiKind == BUY_TYPE_TOPUP || !IsUnanswered(Asked::Purchase));
}

// An empty optional compares as less than 0, so it is never dereferenced. An interval of 20 gives
// 20; none, 0 or -5 gives 300.
int ForcedSeconds(std::optional<int> aiInterval) { return aiInterval > 0 ? *aiInterval : LOCAL_TIME_MAX; }

const char* CoinsCaption(BUY_TYPE aiKind) {
  return aiKind == BUY_TYPE_SITDOWN ? "STR_BUYNODE_SITDOWN_STR" : "STR_BUYNODE_COINSSTR";
}

// aiPoint counts only for the fee in plain coins. The credit branch takes its fee from the room's
// seat rate instead.
BuyOffer PricedByPoint(const tableroombase& aiRoom, BUY_TYPE aiKind, AmountRange aiRange,
                       std::int64_t aiPoint) {
  // Both must hold: a league room that keeps no credit is charged in plain coins below.
  if (aiRoom.GetIsLeagueID() && aiRoom.IsCreditRoom()) {
    // The rate is copied into the lambda, as the fee is worked out anew for each amount, long
    // after this call has returned.
    const auto tFee = [tRate = aiRoom.GetSeatFeeRate()](std::int64_t aiAmount) {
      return SeatFee(aiAmount, tRate);
    };
    return {.miRange = aiRange,
            .miText = CreditText,
            .miPurse = Purse::LeagueCoins,
            .miLine = Local_LeagueCoinLine,
            .miFee = BuyFee{Purse::LeagueCoins, Local_LeagueFeeLine, tFee, DecimalText}};
  }
  const auto tFee = [=](std::int64_t aiAmount) { return CoinFee(aiAmount, aiPoint); };
  return {.miRange = aiRange,
          .miLine = {"Node_1", "coinsstr", "allcurrencytext", CoinsCaption(aiKind)},
          .miFee = BuyFee{Purse::Coins, Local_FeeLine, tFee}};
}

// Layouts without this note are left as they are. For the first chips it is hidden, and Arrange
// leaves no room for hidden parts.
void ShowWhenChipsCome(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind) {
  auto* tNote = aiDialog.find<stage::Text>("text1");
  if (!tNote) return;
  tNote->setText(BuyText(aiDesk, "STR_POP_BUY_TEXT_ADD_TIP"));
  tNote->setVisible(aiKind != BUY_TYPE_SITDOWN);
}

// Works on its own copy, so the caller's plain terms stay usable for rooms without clubs. Only the
// clubs and the balance are replaced.
BuyTerms ThroughClubs(BuyTerms aiPlain, int aiAnswer, int aiPush) {
  aiPlain.miClubs = ClubRule{};
  aiPlain.miBalance = {.miAsk = AskForCredit,
                       .miAnswer = aiAnswer,
                       .miPush = aiPush,
                       .miRefreshed = Refreshed,
                       .miConfirms = BalanceTerms::Confirms::AllButOpening,
                       .miMore = BalanceTerms::More::Application,
                       .miApplicationPag = "buyunioncoinpag",
                       .miNeedsClub = true};
  return aiPlain;
}

// Names a frame but no blocks, so Build hangs no amount, balance or fee into it. The balance line
// is the one from the buy-in dialog, so this layout must use the same widget names.
ApplicationTerms AppliedInHalves(const char* aiPagName, const BalanceTerms& aiBalance) {
  return {.miPagName = aiPagName,
          .miLayouts = {"BUYUNIONCOINNODE"},
          .miCaptions = {{"buyinstr", "STR_BUYUNIONCOIN_BUYINSTR"},
                         {"appinfostr", "STR_BUYUNIONCOIN_APPLY_NUMSTR"},
                         {"Text_1", "STR_BUYUNIONCOIN_MINSTR"},
                         {"Text_1_0", "STR_BUYUNIONCOIN_MAXSTR"},
                         {"notifytipstext", "STR_SITDOWNBUYNODE_NOTIFYTIPS_STR"}},
          .miFigure = "buynumtext",
          .miLine = Local_LeagueCoinLine,
          .miLevels = APPLICATION_HALVES,
          .miCreditText = CreditText,
          .miClubs = {.miSharesRow = true},
          .miBalance = aiBalance};
}

}  // namespace tableclient
