// The terms that Caribbean stud and pineapple have in common, and the way to stand up that all games know.
#include "comm/buyin/buyterms.h"

#include "comm/buyin/buytexts.h"
#include "net/send.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

namespace {

constexpr int LOCAL_TIME_MAX = 300;  // seconds
constexpr int Local_ShortTip = 500;  // milliseconds

void AskForCredit(tableroombase& aiRoom, std::int64_t aiClubId) {
  TavorinHttpClub_pb::CSGetUserLeagueCreditInfo tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lclubid(aiClubId);
  aiRoom.AddAskedClub(SendHttpPacket(TavorinCmd_pb::Cmd_CSGetUserLeagueCreditInfo, tRequest), aiClubId);
}

WeakTips Refreshed(const tabledesk&) {
  const ThemeTables& tTables = G_Hub->GamegLobal->miThemeTables;
  return {tTables.Text("STR_BUYUNIONCOIN_REFRESH_SUCCESS"),
          tTables.Text("USER_STATE_IMAGE", "WEAK_TIPS_CONFORM_ICON"), Local_ShortTip};
}

}  // namespace

int ForcedSeconds(std::optional<int> aiInterval) { return aiInterval > 0 ? *aiInterval : LOCAL_TIME_MAX; }

BuyOffer PricedByPoint(const tableroombase& aiRoom, AmountRange aiRange, std::int64_t aiPoint) {
  if (aiRoom.GetIsLeagueID() && aiRoom.IsCreditRoom()) {
    const auto tFee = [tRate = aiRoom.GetSeatFeeRate()](std::int64_t aiAmount) {
      return SeatFee(aiAmount, tRate);
    };
    return {.miRange = aiRange,
            .miText = CreditText,
            .miPurse = Purse::LeagueCoins,
            .miFee = BuyFee{Purse::LeagueCoins, tFee, DecimalText}};
  }
  return {.miRange = aiRange,
          .miFee = BuyFee{Purse::Coins, [=](std::int64_t aiAmount) { return CoinFee(aiAmount, aiPoint); }}};
}

BuyTerms ThroughClubs(BuyTerms aiPlain, int aiAnswer, int aiPush) {
  aiPlain.miClubs = ClubRule{};
  aiPlain.miBalance = {.miAsk = AskForCredit,
                       .miAnswer = aiAnswer,
                       .miPush = aiPush,
                       .miRefreshed = Refreshed,
                       .miMore = BalanceTerms::More::Application,
                       .miApplicationPag = "buyunioncoinpag",
                       .miNeedsClub = true};
  return aiPlain;
}

ApplicationTerms AppliedInHalves(const BalanceTerms& aiBalance) {
  return {.miTitle = "STR_BUYUNIONCOIN_BUYINSTR",
          .miCaption = "STR_BUYUNIONCOIN_APPLY_NUMSTR",
          .miClubsCaption = "STR_SITDOWNBUYNODE_NOTIFYTIPS_STR",
          .miLevels = 15,
          .miCreditText = CreditText,
          .miTakesOpenersClub = true,
          .miCredit = aiBalance.miAnswer,
          .miPush = aiBalance.miPush};
}
