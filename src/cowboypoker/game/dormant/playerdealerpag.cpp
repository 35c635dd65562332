#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

void playerdealerpag::Init() {
  studdealer::Init();
  SetDealerStatus(LOCAL_PAG_NONE);  // hides the looks of the free seat and of the taken one
  // A stud seat hands this event to its node. The cowboy seat doesn't, so the node hears it by itself.
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

void playerdealerpag::OnOpen(const EventData& aiData) {
  studdealer::OnOpen(aiData);  // takes the cards away
  OnReconnectUpdate({});       // lays them again
}

void playerdealerpag::OnClose() {
  studdealer::OnClose();
  miEventMgr.RemoveListenFromObj(this);
}

void playerdealerpag::UpdateGameState() {
  const bool tIsSeatTaken = miPagObj.get("cardoperatenode").visible();  // SetDealerStatus shows it only then
  if (tIsSeatTaken) studdealer::UpdateGameState();
}

// Cards lie here in the betting and at the result. Before that they may fly in, and after it away.
void playerdealerpag::UpdateCards() {
  const bool tMayHaveCards = miCowboyRoom.GetIsCanBet() || miCowboyRoom.IsResultOnShow() || AreCardsMoving();
  if (!tMayHaveCards) ForgetHand();
}

void playerdealerpag::UpdateScore() {
  if (miCowboyRoom.IsResultOnShow()) SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
}

// The base takes a deal for a repeated one as long as cards lie here. But they may be the former hand's, if
// no redraw has taken them away yet: then they lie open, or the room model still has their result.
void playerdealerpag::OnGameStartDealCardsAction(const EventData& aiData) {
  const auto* tDeal = aiData.as<crb::DealCards>();
  const bool tIsForThisSeat = tDeal && tDeal->miUuid == miUuid;
  const bool tAreOfFormerHand = miRow == Row::Open || miCowboyRoom.IsResultOnShow();
  if (tIsForThisSeat && tAreOfFormerHand) ForgetHand();
  studdealer::OnGameStartDealCardsAction(aiData);
}

// Given: a card turns over a little beside its place, as the shifts only roughly allow for the row's scale.
std::vector<stage::Vec2> playerdealerpag::GetTurningPoints() const {
  const float tWay = miPagObj.get("opnode2").position().x - miPagObj.get("opnode1").position().x;
  std::vector<stage::Vec2> tPoints;
  for (const float tShift : {0.47f, 0.23f, 0.04f, -0.20f}) {  // in parts of the way from place to place
    const stage::Vec2 tPlace = miPagObj.get(fmt::format("opnode{}", tPoints.size() + 1)).position();
    tPoints.push_back(miPagObj.get("cardoperatenode").toScreen(tPlace + stage::Vec2{tShift * tWay, 0}));
  }
  return tPoints;
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (!miCowboyRoom.GetUserIsDeal(miUuid)) return;
  const gameroomcowboy::Seat& tDealer = *miCowboyRoom.GetUserGameInfoByUuid(miUuid);
  ForgetHand();
  if (miCowboyRoom.GetIsCanBet()) {
    const int tOpenCard = tDealer.has_ishowdealcard() ? tDealer.ishowdealcard() : -1;  // -1: shows its back
    LayCards(GetDealtCards(tOpenCard), Row::Dealt);  // four backs, and that card
  }
  if (miCowboyRoom.IsResultOnShow())  // not GetHand(), which lacks the jokers
    LayCards({tDealer.vcurrenthands().begin(), tDealer.vcurrenthands().end()}, Row::Open);
}

void playerdealerpag::OnResetUI() {
  Show({"headnode", "nametext", "stacktext", "dealimage", "cardnode"});
  Show({"operatingtimeeffectnode", "audioimage", "maskvoiceimage", "delayimage", "victoryscoretext",
        "typescoretext", "leaveimage", "forcebuyinimage", "buyintext"},
       false);
  miPagObj.get("actionnode").removeAllChildren();  // what flies or turns over
}

std::optional<CARD_TYPE_ENUM> playerdealerpag::GetPokerType(std::span<const int> aiCards) {
  return cards::GetCardType(cards::SortCardList(aiCards));
}

}  // namespace tableclient::cowboy
