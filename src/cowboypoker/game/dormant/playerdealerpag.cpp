// Cards come to lie in the row when they have flown there or turned over, and at once after a reconnection.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

void playerdealerpag::Init() {
  crb::playerdealerpag::Init();
  SetDealerStatus(LOCAL_PAG_NONE);  // hides the looks of the free seat and of the taken one
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

void playerdealerpag::OnOpen(const EventData& aiData) {
  crb::playerdealerpag::OnOpen(aiData);
  OnReconnectUpdate({});  // the base's begins the seat anew, without cards
}

void playerdealerpag::OnClose() {
  crb::playerdealerpag::OnClose();
  miEventMgr.RemoveListenFromObj(this);
}

void playerdealerpag::UpdateGameState() {
  if (!miPagObj.get("cardoperatenode").visible()) return;  // SetDealerStatus shows it at a taken seat
  SetBasicShowUI();
  UpdateCards();
  if (miCowboyRoom.GetGameRoomState() == GAME_STATE_RESULT)
    SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
  UpdateTimes();
}

// Given: in which states a redraw leaves the row, and each of the flags. The row also stays while cards fly.
void playerdealerpag::UpdateCards() {
  const auto tState = miCowboyRoom.GetGameRoomState();
  const bool tIsInFlight = !miPagObj.get("actionnode").children().empty();
  const bool tKeepsRow = tState == GAME_STATE_BETTING || tState == GAME_STATE_RESULT || tIsInFlight;
  const bool tKeepsDealt = tState == GAME_STATE_BETTING || tState == GAME_STATE_OVER;
  const bool tKeepsTurned = tState == GAME_STATE_RESULT;
  if (!tKeepsRow) crb::playerdealerpag::ForgetHand();  // this class's own would clear both flags, too
  if (!tKeepsDealt) bReconShowCard = false;
  if (!tKeepsTurned) bFlipCard = false;
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  crb::playerdealerpag::LayCards(aiCards, aiRow);
  if (aiRow == Row::Dealt) bReconShowCard = true;
  if (aiRow == Row::Open) bFlipCard = true;
}

void playerdealerpag::ForgetHand() {
  crb::playerdealerpag::ForgetHand();
  bReconShowCard = bFlipCard = false;
}

// Given: the cards turn over closer together than they lie. The base puts them where they lie.
void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  crb::playerdealerpag::Flip(aiFlip);
  // For each card, in parts of the way to the next one. The fifth is open since the deal, and isn't turned.
  constexpr float tShifts[] = {0.47f, 0.23f, 0.04f, -0.20f, -0.44f};
  const stage::Node& tRow = miPagObj.get("cardoperatenode");
  const stage::Node& tFlight = miPagObj.get("actionnode");
  const float tWay = miPagObj.get("opnode2").position().x - miPagObj.get("opnode1").position().x;
  for (std::size_t tNode = 0; tNode < tFlight.children().size(); ++tNode) {
    const std::size_t tCard = tNode / 2;  // each has a node for its back, and one for its face
    const stage::Vec2 tPlace = miPagObj.get(fmt::format("opnode{}", tCard + 1)).position();
    const stage::Vec2 tAt = tPlace + stage::Vec2{tShifts[tCard] * tWay, 0};
    tFlight.children()[tNode]->setPosition(tFlight.toLocal(tRow.toScreen(tAt)));
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (!miCowboyRoom.GetUserIsDeal(miUuid)) return;
  const gameroomcowboy::Seat& tDealer = *miCowboyRoom.GetUserGameInfoByUuid(miUuid);
  ForgetHand();
  const auto tState = miCowboyRoom.GetGameRoomState();
  if (tState == GAME_STATE_BETTING) {
    LayCards(GetDealtCards(tDealer.has_ishowdealcard() ? tDealer.ishowdealcard() : -1), Row::Dealt);
  } else if (tState == GAME_STATE_RESULT) {
    LayCards({tDealer.vcurrenthands().begin(), tDealer.vcurrenthands().end()}, Row::Open);
  }
}

void playerdealerpag::OnResetUI() {
  Show({"headnode", "nametext", "stacktext", "dealimage", "cardnode"});
  Show({"operatingtimeeffectnode", "audioimage", "maskvoiceimage", "delayimage", "victoryscoretext",
        "typescoretext", "leaveimage", "forcebuyinimage", "buyintext"},
       false);
  miPagObj.get("actionnode").removeAllChildren();
}

std::optional<CARD_TYPE_ENUM> playerdealerpag::GetPokerType(std::span<const int> aiCards) {
  return cards::GetCardType(cards::SortCardList(aiCards));
}

}  // namespace tableclient::cowboy
