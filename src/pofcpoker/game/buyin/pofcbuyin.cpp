// What Pineapple's buy-in dialogs sell: one amount of chips, which the room sets. As a dialog opens, it asks
// its sale (comm/buyin/sale.h), the class plainchips here, what to offer and to tell.
#include "comm/buyin/buypags.h"
#include "comm/room/amount.h"
#include "pofcpoker/game/gameroompofc.h"
#include "pofcpoker/game/uimgrpofc.h"

namespace tableclient {
namespace {
class plainchips : public saleof<gameroompofc> {
 public:
  using saleof::saleof;
  BuyOffer GetOffer() const override;  // the amount, who pays what, and how amounts are written (miText)
  void ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const override;  // stakes and notes
};

BuyOffer plainchips::GetOffer() const {
  const std::int64_t tPoint = miRoom.GetGameRoomPoint();  // a point's worth: the base stake, also for the fee
  // Given: the room's multiple counts hundreds of base stakes; in a credit room, single ones.
  const std::int64_t tStakes =
      Amount(Exact{miRoom.GetGameRoomBuyinTimes()} * (miRoom.IsCreditRoom() ? 1 : 100));
  const std::int64_t tAmount = Amount(Exact{tPoint} * tStakes);
  BuyOffer tOffer = UsualOffer({.miLeast = tAmount, .miMost = tAmount}, tPoint);  // adds who pays, and a fee
  if (!miRoom.GetIsLeagueID()) tOffer.miText = PlainText;  // in full; in leagues large amounts are shortened
  return tOffer;
}

// Warns that the others get the chips of who doesn't buy: in text5, or in four lines where a layout lacks it.
// aiIsEmpty clears the warning: given for a room that players may leave at any time.
void SetTipText(const stage::Layout& aiDialog, const ThemeTables& aiTexts, bool aiIsEmpty) {
  constexpr Caption tLines[] = {{"text1", "STR_POP_BUY_TEXT_LESS"},
                                {"text2", "STR_POP_BUY_TEXT_SUPPLY"},
                                {"text3", "STR_POP_BUY_TEXT_GIVEUP1"},
                                {"text4", "STR_POP_BUY_TEXT_GIVEUP2"}};
  const bool tIsParagraph = aiDialog.find("text5") != nullptr;
  const bool tHasLines = !aiIsEmpty && !tIsParagraph;
  for (const auto& [tLine, tKey] : tLines) SetText(aiDialog, tLine, tHasLines ? aiTexts.Text(tKey) : "");
  if (tIsParagraph) SetText(aiDialog, "text5", aiIsEmpty ? "" : aiTexts.Text("STR_POP_BUY_TEXT_TOTAL"));
}

void plainchips::ShowRoom(const stage::Layout& aiDialog, const BuyOffer& aiOffer) const {
  const ThemeTables& tTexts = miGameDesk.GetThemeTables();
  if (miKind == BUY_TYPE_TOPUP) {
    SetText(aiDialog, "buyinstr", tTexts.Text("STR_BUYNODE_BUYTIPSSTR"));
  } else {
    SetText(aiDialog, "pointstr", tTexts.Text("STR_SITDOWNBUYNODE_BLINDSTR"));
    SetText(aiDialog, "pointtext", aiOffer.miText(miRoom.GetGameRoomPoint()));
  }
  if (miKind == BUY_TYPE_FORCED) SetTipText(aiDialog, tTexts, /*aiIsEmpty=*/miRoom.GetIsAllowExitAnytime());
  // Given: for first chips, and for a top-up outside leagues, the caption of the coins is drawn smaller if it
  // has more than 11 bytes. (A Chinese character has three.)
  const bool tShrinks = miKind == BUY_TYPE_SITDOWN || (miKind == BUY_TYPE_TOPUP && !miRoom.GetIsLeagueID());
  if (!tShrinks) return;
  const auto tBytes = static_cast<float>(tTexts.Text(CoinsCaption()).size());
  aiDialog.get("coinsstr").setScale(std::min(1.0f, 11 / tBytes));
}

// For leagues. The event tells of the player's league coins in a club. By the application he asks for more.
const BalanceTerms Local_Balance = BalanceInClub(MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG);
const ApplicationTerms Local_Application{.miPagName = "pofcbuyunioncoinpag", .miBalance = Local_Balance};
using leaguecoins = leaguechips<plainchips, Local_Balance>;  // plainchips, with a list of clubs that can pay

// Layouts: a frame, and two blocks that hang in it, one with the amount, one with the balance and the fee.
template <class Sale>
constexpr BuyDialog Dialog(const char* aiName, BUY_TYPE aiKind, const char* aiFrame, const char* aiCoins) {
  // A top-up shows the amount alone, the others show it beside the stakes.
  const char* tAmount = aiKind == BUY_TYPE_TOPUP ? "BUYDATANODE" : "BUYINDATANODE";
  return {aiName, aiKind, Sells<Sale>, {.miFrame = aiFrame, .miAmount = tAmount, .miCoins = aiCoins}};
}

const BuyDialog Local_Dialogs[] = {
    Dialog<plainchips>("pofcsitdownbuypag", BUY_TYPE_SITDOWN, "BUYNODE", "BUYINCOINSNODE"),
    Dialog<plainchips>("pofcbuypag", BUY_TYPE_TOPUP, "BUYNODE", "BUYINCOINSNODE"),
    // Despite its name this ...UNIONNODEPOP shows plain coins.
    Dialog<plainchips>("pofcpopbuypag", BUY_TYPE_FORCED, "POPBUYNODE", "BUYINCOINSUNIONNODEPOP"),
    Dialog<leaguecoins>("pofcsitdownbuyunionpag", BUY_TYPE_SITDOWN, "BUYUNIONNODE", "BUYINCOINSUNIONNODE"),
    Dialog<leaguecoins>("pofcbuyunionpag", BUY_TYPE_TOPUP, "BUYUNIONNODE", "BUYINCOINSUNIONNODE"),
    Dialog<leaguecoins>("pofcpopbuyunionpag", BUY_TYPE_FORCED, "POPBUYUNIONNODE", "BUYINCOINSUNIONNODE"),
};
}  // namespace

void uimgrpofc::RegisterBuyPags() {
  tableclient::RegisterBuyPags(*this, "pofc", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
