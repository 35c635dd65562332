// What the dialogs sell, for an amount that the room fixes, and which layouts they have.
#include "pofcpoker/game/buyin/pofcbuyin.h"

#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"
#include "pofcpoker/game/gameroompofc.h"

namespace tableclient {

namespace {

// A longer caption of the coins is drawn smaller. Given: not in a forced buy-in, nor in a league's top-up.
constexpr std::size_t Local_CoinsCaptionBytes = 11;

class plainchips : public saleof<gameroompofc> {  // a dialog asks it for what it offers
 public:
  using saleof::saleof;
  BuyOffer GetOffer() const override;
  void ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const override;
};

BuyOffer plainchips::GetOffer() const {
  const std::int64_t tPoint = miRoom.GetGameRoomPoint();  // the base stake, by which a fee in coins goes
  // Given: point times multiple times 100. In a credit room the multiple comes in hundredths.
  const std::int64_t tMultiple =
      Amount(Exact{miRoom.GetGameRoomBuyinTimes()} * (miRoom.IsCreditRoom() ? 1 : 100));
  const std::int64_t tAmount = Amount(Exact{tPoint} * tMultiple);
  BuyOffer tOffer = PricedByPoint({.miLeast = tAmount, .miMost = tAmount}, tPoint);  // nothing to choose
  if (!miRoom.GetIsLeagueID()) tOffer.miText = PlainText;  // in full; leagues shorten large amounts
  return tOffer;
}

// What becomes of the chips of who gives up: four lines in Chinese, a paragraph in the other layouts.
void SetTipText(const stage::Layout& aiDialog, const ThemeTables& aiTexts, bool aiIsEmpty) {
  constexpr Caption tLines[] = {{"text1", "STR_POP_BUY_TEXT_LESS"},
                                {"text2", "STR_POP_BUY_TEXT_SUPPLY"},
                                {"text3", "STR_POP_BUY_TEXT_GIVEUP1"},
                                {"text4", "STR_POP_BUY_TEXT_GIVEUP2"}};
  auto* tParagraph = aiDialog.find<stage::Text>("text5");
  for (const auto& [tLine, tKey] : tLines)
    SetText(aiDialog, tLine, aiIsEmpty || tParagraph ? "" : aiTexts.Text(tKey));
  if (tParagraph) tParagraph->setText(aiIsEmpty ? "" : aiTexts.Text("STR_POP_BUY_TEXT_TOTAL"));
}

void plainchips::ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const {
  const ThemeTables& tTexts = miGameDesk.GetThemeTables();
  if (miKind == BUY_TYPE_TOPUP) {
    SetText(aiDialog, "buyinstr", tTexts.Text("STR_BUYNODE_BUYTIPSSTR"));
  } else {
    SetText(aiDialog, "pointstr", tTexts.Text("STR_SITDOWNBUYNODE_BLINDSTR"));
    SetText(aiDialog, "pointtext", aiOffer.miText(miRoom.GetGameRoomPoint()));
  }
  if (miKind == BUY_TYPE_FORCED) {
    SetTipText(aiDialog, tTexts, /*aiIsEmpty=*/miRoom.GetIsAllowExitAnytime());
  } else if (miKind == BUY_TYPE_SITDOWN || !miRoom.GetIsLeagueID()) {
    const std::size_t tBytes = std::max(tTexts.Text(CoinsCaption()).size(), Local_CoinsCaptionBytes);
    aiDialog.get("coinsstr")
        .setScale(static_cast<float>(Local_CoinsCaptionBytes) / static_cast<float>(tBytes));
  }
}

const BalanceTerms Local_Balance = BalanceInClub(MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG);
const ApplicationTerms Local_Application{.miPagName = "pofcbuyunioncoinpag", .miBalance = Local_Balance};

using leaguecoins = leaguechips<plainchips, Local_Balance>;  // the same chips, paid with league coins
constexpr const char* Local_Coins = "BUYINCOINSUNIONNODE";
constexpr const char* Local_Amount = "BUYINDATANODE";

const BuyDialog Local_Dialogs[] = {
    // Name, kind, what it sells; the layouts of its frame, amount and coins.
    {"pofcsitdownbuypag", BUY_TYPE_SITDOWN, Sells<plainchips>, {"BUYNODE", Local_Amount, "BUYINCOINSNODE"}},
    {"pofcbuypag", BUY_TYPE_TOPUP, Sells<plainchips>, {"BUYNODE", "BUYDATANODE", "BUYINCOINSNODE"}},
    {"pofcpopbuypag",
     BUY_TYPE_FORCED,
     Sells<plainchips>,
     {"POPBUYNODE", Local_Amount, "BUYINCOINSUNIONNODEPOP"}},
    {"pofcsitdownbuyunionpag",
     BUY_TYPE_SITDOWN,
     Sells<leaguecoins>,
     {"BUYUNIONNODE", Local_Amount, Local_Coins}},
    {"pofcbuyunionpag", BUY_TYPE_TOPUP, Sells<leaguecoins>, {"BUYUNIONNODE", "BUYDATANODE", Local_Coins}},
    {"pofcpopbuyunionpag",
     BUY_TYPE_FORCED,
     Sells<leaguecoins>,
     {"POPBUYUNIONNODE", Local_Amount, Local_Coins}},
};

}  // namespace

void pofc::RegisterBuyPags(uimgrbase& aiScreens) {
  tableclient::RegisterBuyPags(aiScreens, "pofc", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
