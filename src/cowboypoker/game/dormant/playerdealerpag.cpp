// Draws the dealer from the cowboy table's room model, where the base would ask stud's.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include <algorithm>
#include <iterator>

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
  SetBasicShowUI();                                        // head, name and stack
  UpdateCards();
  if (miCowboyRoom.GetGameRoomState() == GAME_STATE_RESULT)
    SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
  UpdateTimes();  // the seconds left for a buy-in or a turn
}

// Given: what a redraw does in each state of the hand.
//                        the row                      another deal may play   another flip may play
//   before the betting   goes, unless cards fly       yes                     yes
//   the betting          stays                        as before               yes
//   the result           stays, dealt or turned up    yes                     as before
//   the hand is over     goes, unless cards fly       as before               yes
void playerdealerpag::UpdateCards() {
  switch (miCowboyRoom.GetGameRoomState().value_or(GAME_STATE_WAIT)) {
    case GAME_STATE_BETTING: bFlipCard = false; return;
    case GAME_STATE_RESULT: bReconShowCard = false; return;
    case GAME_STATE_OVER: bFlipCard = false; break;
    default: bReconShowCard = bFlipCard = false;
  }
  const bool tIsInFlight = !miPagObj.get("actionnode").children().empty();
  if (!tIsInFlight) crb::playerdealerpag::ForgetHand();  // the base's: ForgetHand here clears both flags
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

// Given: the four backs turn over beside their places, the first one nearly halfway to the second place.
void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  crb::playerdealerpag::Flip(aiFlip);  // puts a back and a face for each of the four into actionnode
  constexpr float tShifts[] = {0.47f, 0.23f, 0.04f, -0.20f};  // in parts of the way from place to place
  const float tWay = miPagObj.get("opnode2").position().x - miPagObj.get("opnode1").position().x;
  const stage::Node& tRow = miPagObj.get("cardoperatenode");
  const stage::Node& tFlight = miPagObj.get("actionnode");
  for (std::size_t tCard = 0; tCard < std::min(std::size(tShifts), tFlight.children().size() / 2); ++tCard) {
    const stage::Vec2 tPlace = miPagObj.get(fmt::format("opnode{}", tCard + 1)).position();
    const stage::Vec2 tAt = tFlight.toLocal(tRow.toScreen(tPlace + stage::Vec2{tShifts[tCard] * tWay, 0}));
    for (const std::size_t tSide : {2 * tCard, 2 * tCard + 1}) tFlight.children()[tSide]->setPosition(tAt);
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (!miCowboyRoom.GetUserIsDeal(miUuid)) return;
  const gameroomcowboy::Seat& tDealer = *miCowboyRoom.GetUserGameInfoByUuid(miUuid);
  ForgetHand();
  const auto tState = miCowboyRoom.GetGameRoomState();
  if (tState == GAME_STATE_BETTING) {  // -1: the open card isn't known, and shows its back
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
