// The room fixes the amount, which is bought over the socket. Everybody is shown the forced buy-in's
// countdown.
#include "pofcpoker/game/buyin/pofcbuyin.h"

#include "comm/buyin/buypags.h"
#include "comm/desk/roomrequests.h"
#include "comm/room/amount.h"
#include "pofcpoker/game/gameroompofc.h"
#include "proto/TavorinCmd.pb.h"

namespace {

// What becomes of the chips of who gives up. Chinese has it in lines, the others in a paragraph.
std::string Explanation(const ThemeTables& aiTexts) {
  const int tLanguage = G_Hub->GamegLobal->GetCurrentLanguage();
  if (tLanguage != G_LANGUAGE_CHINESE_CN && tLanguage != G_LANGUAGE_CHINESE_CNS) {
    return aiTexts.Text("STR_POP_BUY_TEXT_TOTAL");
  }
  return fmt::format("{}\n{}\n{}\n{}", aiTexts.Text("STR_POP_BUY_TEXT_LESS"),
                     aiTexts.Text("STR_POP_BUY_TEXT_SUPPLY"), aiTexts.Text("STR_POP_BUY_TEXT_GIVEUP1"),
                     aiTexts.Text("STR_POP_BUY_TEXT_GIVEUP2"));
}

BuyOffer OfferOf(const tabledesk& aiDesk, BUY_TYPE aiKind) {
  const auto& tRoom = static_cast<const gameroompofc&>(*aiDesk.GetGameRoom());
  // A credit room has its multiple in hundredths already.
  const std::int64_t tMultiple =
      Amount(Exact{tRoom.GetGameRoomBuyinTimes()} * (tRoom.IsCreditRoom() ? 1 : 100));
  BuyOffer tOffer =
      PricedByPoint(tRoom, {Amount(Exact{tRoom.GetGameRoomPoint()} * tMultiple)}, tRoom.GetGameRoomPoint());
  if (!tRoom.GetIsLeagueID()) tOffer.miText = PlainText;
  if (aiKind == BUY_TYPE_TOPUP) {
    tOffer.miCaption = "STR_BUYNODE_BUYTIPSSTR";
    return tOffer;
  }
  tOffer.miStakesCaption = "STR_SITDOWNBUYNODE_BLINDSTR";
  tOffer.miStakes = tOffer.miText(tRoom.GetGameRoomPoint());
  if (aiKind == BUY_TYPE_FORCED && !tRoom.GetIsAllowExitAnytime())
    tOffer.miNote = Explanation(aiDesk.GetThemeTables());
  return tOffer;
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
    .miBuy = Buy,
    .miPlainClubId = 0,
    .miLeave = SendStandUp,
    .miGiveUp = GiveUp,
    .miForcedSeconds = [](const tableroombase&) { return std::optional(ForcedSeconds()); }};
const BuyTerms Local_League = ThroughClubs(Local_Plain, MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG);
const ApplicationTerms Local_Application = AppliedInHalves(Local_League.miBalance);

}  // namespace

void pofc::RegisterBuyPags(uimgrbase& aiScreens) {
  aiScreens.Register<sitdownbuypag>("pofcsitdownbuypag", Local_Plain);
  aiScreens.Register<topupbuypag>("pofcbuypag", Local_Plain);
  aiScreens.Register<popbuypag>("pofcpopbuypag", Local_Plain);
  aiScreens.Register<sitdownbuypag>("pofcsitdownbuyunionpag", Local_League);
  aiScreens.Register<topupbuypag>("pofcbuyunionpag", Local_League);
  aiScreens.Register<popbuypag>("pofcpopbuyunionpag", Local_League);
  aiScreens.Register<applyleaguecoinpag>("pofcbuyunioncoinpag", Local_Application);
  aiScreens.Register<controlbuyinmsgpag>("pofccontrolbuyinmsgpag");
  aiScreens.Register<gotoshoppag>("pofcgotoshoppag");
}
