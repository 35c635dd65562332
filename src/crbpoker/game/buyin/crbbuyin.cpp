// What the buy-in dialogs of Caribbean stud sell: the least amount of chips that the room allows. As a dialog
// opens, it asks its sale (comm/buyin/sale.h), the class plainchips here, what to offer and to tell.
#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"
#include "crbpoker/game/gameroomcrb.h"
#include "crbpoker/game/uimgrcrb.h"
#include "numbertexts.h"

namespace tableclient {
namespace {
class plainchips : public saleof<gameroomcrb> {
 public:
  using saleof::saleof;
  BuyOffer GetOffer() const override;  // the amount, who pays what, and how amounts are written (miText)
  void ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const override;  // stakes and notes
  // Only the dealer sees a countdown. Given: GetDealersSeconds knows him by his role (GetUserIsDeal), all
  // else here by his seat, the first (GetUserIsInDealerPos).
  std::optional<int> GetForcedSeconds() const override { return GetDealersSeconds(); }

 private:
  // Both call UsualOffer, which adds what pays (coins, or a club's league coins) and the fee, miFee.
  BuyOffer PlayerOffer() const;
  BuyOffer DealerOffer() const;
  std::int64_t Stake() const { return miRoom.GetGameRoomPoint(); }      // the unit of a player's buy-in
  static AmountRange Range(std::int64_t aiLeast, std::int64_t aiMost);  // of which the player buys the least
  void FillHiddenTexts(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const;  // dormant
};

BuyOffer plainchips::PlayerOffer() const {
  const auto tTimesStake = [&](double aiMultiple) {  // so many stakes a player buys, as 2.5
    const Exact tTenths = Exact{Stake()} * std::llround(aiMultiple * 10);
    return Amount((tTenths + 9) / 10);  // rounded up: less than the least would be refused
  };
  const auto [tLeast, tMost] = miRoom.GetGameRoomBuyinTimes();
  return UsualOffer(Range(tTimesStake(tLeast), tTimesStake(tMost)), Stake());
}

BuyOffer plainchips::DealerOffer() const {
  const auto [tLeast, tMost] = miRoom.GetDealerBuyin();
  BuyOffer tOffer = UsualOffer(Range(tLeast, tMost), Stake());
  tOffer.miAmountWidget = "dealerbuyintext";  // shows the amount
  // The dealer pays no fee. Given: if he pays with coins, no fee is shown; with league coins, a fee of 0.
  if (tOffer.miPurse == Purse::Coins) {
    tOffer.miFee.reset();
  } else {  // in a league's credit room
    tOffer.miFee->miFeeFor = [](std::int64_t) { return 0; };
  }
  return tOffer;
}

BuyOffer plainchips::GetOffer() const {
  BuyOffer tOffer = miRoom.GetUserIsInDealerPos() ? DealerOffer() : PlayerOffer();
  tOffer.miPlainClubId = -1;  // given: what a request names while no club is chosen
  // Until the room's terms are known nobody can buy chips to sit down: the buy button is disabled.
  tOffer.miIsOnSale = miKind != BUY_TYPE_SITDOWN || miRoom.GetGameRoomBaseInfo();
  return tOffer;
}

void plainchips::ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const {
  const bool tIsDealer = miRoom.GetUserIsInDealerPos();
  for (const char* tText : {"pointstr", "pointtext", "buyinstr", "buyintext"})
    aiDialog.get(tText).setVisible(!tIsDealer);
  for (const char* tText : {"dealerbuyinstr", "dealerbuyintext"}) aiDialog.get(tText).setVisible(tIsDealer);
  SetCaptions(aiDialog, miGameDesk.GetThemeTables(),
              {{"pointstr", "STR_SITDOWNBUYNODE_BLINDSTR_PLAYER"},
               {"dealerbuyinstr", "STR_BUYNODE_BUYSTR_DEALER"},
               {"leaguecoinsstr", "STR_BUYUNIONCOIN_LEAGUECOINSSTR"},
               {"feestr", "STR_BUYNODE_FEESTR"},
               {"leaguecoinfeestr", "STR_BUYNODE_FEESTR"}});
  const auto [tMinBet, tMaxBet] = miRoom.GetRoomBetRange();
  SetText(aiDialog, "pointtext", aiOffer.miText(tMinBet) + "/" + aiOffer.miText(tMaxBet));
  ShowWhenChipsCome(aiDialog);  // a line for who has a seat already
  FillHiddenTexts(aiDialog, aiOffer);
}

// The rest of the class is dormant: the layout hides the slider, which would offer more than the least amount
// in ten steps, and the texts round it. Only a range's least counts.
constexpr int SliderAiLevel = 10;

// Given: a slider always leads upwards from the least. So limits in the wrong order keep only their distance:
// 200 and 100 make the range from 200 to 300.
AmountRange plainchips::Range(std::int64_t aiLeast, std::int64_t aiMost) {
  const Exact tSpan = Exact{aiMost} - aiLeast;
  return {aiLeast, Amount(aiLeast + std::max(tSpan, -tSpan)), SliderAiLevel};
}

void plainchips::FillHiddenTexts(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const {
  const ThemeTables& tTexts = miGameDesk.GetThemeTables();
  SetText(aiDialog, "jackpotstr", tTexts.Text("STR_SITDOWNBUYNODE_JACKPOT"));
  SetText(aiDialog, "jackpottext", aiOffer.miText(miRoom.GetPotAnte()));
  if (!miRoom.GetUserIsInDealerPos()) {
    return SetCaptions(aiDialog, tTexts,
                       {{"pointminstr", "STR_SITDOWNBUYNODE_MULTMIN_PLAYER"},
                        {"pointmaxstr", "STR_SITDOWNBUYNODE_MULTMAX_PLAYER"}});
  }
  double tMultiple = GetDealerMinMult(miRoom.GetDealerBuyin().first, miRoom.GetRoomBetRange().second);
  if (aiOffer.miPurse != Purse::Coins) tMultiple /= 100;  // given: for league coins a hundredth shows
  SetText(aiDialog, "pointminstr",
          FormatText(tTexts.Text("STR_SITDOWNBUYNODE_MULTMIN_DEALER"), GetPreciseDecimal(tMultiple, 2)));
  SetText(aiDialog, "pointmaxstr", tTexts.Text("STR_SITDOWNBUYNODE_MULTMAX_DEALER"));
}

// For leagues. The events tell of the player's league coins in a club. By the application he asks for more.
const BalanceTerms Local_Balance = BalanceInClub(MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG,
                                                 MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG);
const ApplicationTerms Local_Application{.miPagName = "crbbuyunioncoinpag", .miBalance = Local_Balance};
using leaguecoins = leaguechips<plainchips, Local_Balance>;  // plainchips, with a list of clubs that can pay

// Layouts: a frame, and two blocks that hang in it, one with the amount, one with the balance and the fee.
constexpr BuyLayouts In(const char* aiFrame) {
  return {.miFrame = aiFrame, .miAmount = "BUYINDATANODE", .miCoins = "BUYINCOINSUNIONNODE"};
}

const BuyDialog Local_Dialogs[] = {
    {"crbsitdownbuypag", BUY_TYPE_SITDOWN, Sells<plainchips>, In("BUYNODE")},
    {"crbbuypag", BUY_TYPE_TOPUP, Sells<plainchips>, In("BUYNODE")},
    {"crbpopbuypag", BUY_TYPE_FORCED, Sells<plainchips>, In("POPBUYNODE")},
    {"crbsitdownbuyunionpag", BUY_TYPE_SITDOWN, Sells<leaguecoins>, In("BUYUNIONNODE")},
    {"crbbuyunionpag", BUY_TYPE_TOPUP, Sells<leaguecoins>, In("BUYUNIONNODE")},
    {"crbpopbuyunionpag", BUY_TYPE_FORCED, Sells<leaguecoins>, In("POPBUYUNIONNODE")},
};
}  // namespace

void uimgrcrb::RegisterBuyPags() {
  tableclient::RegisterBuyPags(*this, "crb", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
