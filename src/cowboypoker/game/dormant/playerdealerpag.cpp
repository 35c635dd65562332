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

void playerdealerpag::ForgetHand() {
  studdealer::ForgetHand();
  bReconShowCard = bFlipCard = false;
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  studdealer::LayCards(aiCards, aiRow);
  (aiRow == Row::Dealt ? bReconShowCard : bFlipCard) = true;
  miRow = Row::Empty;  // so the base refuses nothing that these two allow
}

// In the betting the flip is still to come, and after the result a new deal: so these may be shown anew. In
// other states no cards lie here, but they may fly in or away.
void playerdealerpag::UpdateCards() {
  using namespace TavorinCowBoy_pb;
  switch (miCowboyRoom.GetGameRoomState().value_or(GAME_STATE_WAIT)) {
    case GAME_STATE_BETTING: bFlipCard = false; return;
    case GAME_STATE_RESULT: bReconShowCard = false; return;
    case GAME_STATE_OVER: bFlipCard = false; break;
    default: bReconShowCard = bFlipCard = false;
  }
  if (!AreCardsMoving()) studdealer::ForgetHand();
}

void playerdealerpag::UpdateScore() {
  if (miCowboyRoom.IsResultOnShow()) SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
}

void playerdealerpag::OnGameStartDealCardsAction(const EventData& aiData) {
  if (bReconShowCard) return;
  const auto* tDeal = aiData.as<crb::DealCards>();
  if (tDeal && tDeal->miUuid == miUuid) studdealer::ForgetHand();  // the last hand's cards may lie here yet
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
