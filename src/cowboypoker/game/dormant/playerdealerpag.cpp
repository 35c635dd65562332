#include "cowboypoker/game/dormant/playerdealerpag.h"

#include <array>

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

void playerdealerpag::Init() {
  studdealer::Init();
  SetDealerStatus(LOCAL_PAG_NONE);  // hides the looks of the free seat and of the taken one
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
  if (!miPagObj.get("cardoperatenode").visible()) return;  // SetDealerStatus shows it at a taken seat
  SetBasicShowUI();                                        // head, name and stack
  ClearOldCards();
  if (miCowboyRoom.GetGameRoomState() == GAME_STATE_RESULT)
    SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
  UpdateTimes();  // the seconds left for a buy-in or a turn
}

void playerdealerpag::ClearOldCards() {
  const auto tState = miCowboyRoom.GetGameRoomState();
  const bool tHasCards = tState == GAME_STATE_BETTING || tState == GAME_STATE_RESULT;
  // In the other states no cards lie here, though a deal may still fly in, or a fold fly away.
  if (!tHasCards && MovingCards().children().empty()) TakeRowAway();

  // During the result a second flip is ignored. In any other state the next one may play.
  if (tState != GAME_STATE_RESULT) bFlipCard = false;

  // During the betting a second deal is ignored. From the result on a deal is the next hand's, and plays.
  // Given: a redraw after the hand's end, at GAME_STATE_OVER, leaves the flag as it is.
  if (tState != GAME_STATE_BETTING && tState != GAME_STATE_OVER) bReconShowCard = false;
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  studdealer::LayCards(aiCards, aiRow);
  if (aiRow == Row::Dealt) bReconShowCard = true;
  if (aiRow == Row::Open) bFlipCard = true;
}

void playerdealerpag::ForgetHand() {
  TakeRowAway();
  bReconShowCard = bFlipCard = false;
}

// Given: the cards turn over a little beside their places. The places' positions are taken as points of
// cardoperatenode, though the layout draws the row smaller; tShifts makes up for most of that.
void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  studdealer::Flip(aiFlip);  // adds a face and a back for each card but the fifth, which lies open
  const auto& tSides = MovingCards().children();
  constexpr std::array tShifts{0.47f, 0.23f, 0.04f, -0.20f};  // in parts of the way from place to place
  const float tWay = miPagObj.get("opnode2").position().x - miPagObj.get("opnode1").position().x;
  const stage::Node& tRow = miPagObj.get("cardoperatenode");
  for (std::size_t tCard = 0; tCard < tShifts.size(); ++tCard) {
    const stage::Vec2 tPlace = miPagObj.get(fmt::format("opnode{}", tCard + 1)).position();
    const stage::Vec2 tOnScreen = tRow.toScreen(tPlace + stage::Vec2{tShifts[tCard] * tWay, 0});
    const stage::Vec2 tAt = MovingCards().toLocal(tOnScreen);
    tSides.at(2 * tCard)->setPosition(tAt);
    tSides.at(2 * tCard + 1)->setPosition(tAt);
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (!miCowboyRoom.GetUserIsDeal(miUuid)) return;
  const gameroomcowboy::Seat& tDealer = *miCowboyRoom.GetUserGameInfoByUuid(miUuid);
  ForgetHand();
  const auto tState = miCowboyRoom.GetGameRoomState();
  if (tState == GAME_STATE_BETTING) {
    const int tOpenCard = tDealer.has_ishowdealcard() ? tDealer.ishowdealcard() : -1;  // -1: shows its back
    LayCards(GetDealtCards(tOpenCard), Row::Dealt);
  } else if (tState == GAME_STATE_RESULT) {
    LayCards({tDealer.vcurrenthands().begin(), tDealer.vcurrenthands().end()}, Row::Open);
  }
}

void playerdealerpag::OnResetUI() {
  Show({"headnode", "nametext", "stacktext", "dealimage", "cardnode"});
  Show({"operatingtimeeffectnode", "audioimage", "maskvoiceimage", "delayimage", "victoryscoretext",
        "typescoretext", "leaveimage", "forcebuyinimage", "buyintext"},
       false);
  MovingCards().removeAllChildren();
}

std::optional<CARD_TYPE_ENUM> playerdealerpag::GetPokerType(std::span<const int> aiCards) {
  return cards::GetCardType(cards::SortCardList(aiCards));
}

}  // namespace tableclient::cowboy
