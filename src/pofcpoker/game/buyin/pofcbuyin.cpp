// The room fixes the amount, which is bought over the socket. Everybody is shown the forced buy-in's
// countdown.
#include "pofcpoker/game/buyin/pofcbuyin.h"

#include "comm/buyin/buypags.h"
#include "comm/desk/roomrequests.h"
#include "comm/room/amount.h"
#include "pofcpoker/game/gameroompofc.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {

constexpr std::size_t Local_CoinsCaptionBytes = 11;  // a longer one is drawn smaller

const gameroompofc& Room(const tabledesk& aiDesk) {
  return static_cast<const gameroompofc&>(*aiDesk.GetGameRoom());
}

BuyOffer OfferOf(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  const gameroompofc& tRoom = Room(aiDesk);
  const std::int64_t tPoint = tRoom.GetGameRoomPoint();
  // A credit room has its multiple in hundredths already.
  const std::int64_t tMultiple =
      Amount(Exact{tRoom.GetGameRoomBuyinTimes()} * (tRoom.IsCreditRoom() ? 1 : 100));
  BuyOffer tOffer = PricedByPoint(tRoom, aiKind, {Amount(Exact{tPoint} * tMultiple)}, tPoint);
  if (!tRoom.GetIsLeagueID()) tOffer.miText = PlainText;
  return tOffer;
}

// What becomes of the chips of who gives up. Chinese has it in four lines; the layouts of the other languages
// have a paragraph for it.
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

void ShowRoom(const stage::Layout& aiDialog, const tabledesk& aiDesk, BUY_TYPE aiKind,
              const BuyOffer& aiOffer) {
  const gameroompofc& tRoom = Room(aiDesk);
  const ThemeTables& tTexts = aiDesk.GetThemeTables();
  if (aiKind == BUY_TYPE_TOPUP) {
    SetText(aiDialog, "buyinstr", tTexts.Text("STR_BUYNODE_BUYTIPSSTR"));
  } else {
    SetText(aiDialog, "pointstr", tTexts.Text("STR_SITDOWNBUYNODE_BLINDSTR"));
    SetText(aiDialog, "pointtext", aiOffer.miText(tRoom.GetGameRoomPoint()));
  }
  if (aiKind == BUY_TYPE_FORCED) {
    SetTipText(aiDialog, tTexts, tRoom.GetIsAllowExitAnytime());
  } else if (aiKind == BUY_TYPE_SITDOWN || !tRoom.GetIsLeagueID()) {
    const std::size_t tBytes = std::max(tTexts.Text(CoinsCaption(aiKind)).size(), Local_CoinsCaptionBytes);
    aiDialog.get("coinsstr")
        .setScale(static_cast<float>(Local_CoinsCaptionBytes) / static_cast<float>(tBytes));
  }
}

void Buy(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<TavorinOFC_pb::CSOfcBuyBuyIn>(aiRoom, aiPurchase);
  tRequest.set_lpoints(aiPurchase.miAmount);
  SendPacket(TavorinCmd_pb::Cmd_CSOfcBuyBuyIn, tRequest);
}

void GiveUp(const tableroombase& aiRoom) {
  SendOfRoom<TavorinOFC_pb::CSDismissAddonBuyin>(TavorinCmd_pb::Cmd_CSDismissAddonBuyin, aiRoom);
}

const BuyTerms Local_Plain{
    .miOffer = OfferOf,
    .miShowRoom = ShowRoom,
    .miBuy = Buy,
    .miPlainClubId = 0,
    .miGiveUp = GiveUp,
    .miForcedSeconds = [](const tableroombase&) { return std::optional(ForcedSeconds()); }};
const BuyTerms Local_League = ThroughClubs(Local_Plain, MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG);
const ApplicationTerms Local_Application = AppliedInHalves("pofcbuyunioncoinpag", Local_League.miBalance);

const BuyDialog Local_Dialogs[] = {
    {"pofcsitdownbuypag", BUY_TYPE_SITDOWN, Local_Plain, {"BUYNODE", "BUYINDATANODE", "BUYINCOINSNODE"}},
    {"pofcbuypag", BUY_TYPE_TOPUP, Local_Plain, {"BUYNODE", "BUYDATANODE", "BUYINCOINSNODE"}},
    {"pofcpopbuypag",
     BUY_TYPE_FORCED,
     Local_Plain,
     {"POPBUYNODE", "BUYINDATANODE", "BUYINCOINSUNIONNODEPOP"}},
    {"pofcsitdownbuyunionpag",
     BUY_TYPE_SITDOWN,
     Local_League,
     {"BUYUNIONNODE", "BUYINDATANODE", "BUYINCOINSUNIONNODE"}},
    {"pofcbuyunionpag", BUY_TYPE_TOPUP, Local_League, {"BUYUNIONNODE", "BUYDATANODE", "BUYINCOINSUNIONNODE"}},
    {"pofcpopbuyunionpag",
     BUY_TYPE_FORCED,
     Local_League,
     {"POPBUYUNIONNODE", "BUYINDATANODE", "BUYINCOINSUNIONNODE"}},
};

}  // namespace

void pofc::RegisterBuyPags(uimgrbase& aiScreens) {
  tableclient::RegisterBuyPags(aiScreens, "pofc", Local_Dialogs, Local_Application);
}

}  // namespace tableclient
