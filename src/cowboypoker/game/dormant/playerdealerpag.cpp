#include "cowboypoker/game/dormant/playerdealerpag.h"

#include <array>

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

void playerdealerpag::Init() {
  studdealer::Init();
  SetDealerStatus(LOCAL_PAG_NONE);  // hides the looks of the free seat and of the taken one
  // A stud seat hands this event to its node. The cowboy seat doesn't, so the node hears it by itself.
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

// Given: a node that was closed and opens again hears no reconnection any more. It only lays its cards.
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
  const bool tHasCards = IsResult() || miCowboyRoom.GetGameRoomState() == GAME_STATE_BETTING;
  const bool tIsMoving = !MovingCards().children().empty();  // a deal flies in, or a fold flies away
  if (!tHasCards && !tIsMoving) ForgetHand();
  if (IsResult()) SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
  UpdateTimes();  // the seconds left for a buy-in or a turn
}

// The next hand may be dealt before a redraw has taken the former one's cards away.
void playerdealerpag::OnGameStartDealCardsAction(const EventData& aiData) {
  const auto* tDeal = aiData.as<crb::DealCards>();
  const bool tIsOfFormerHand = miRow == Row::Open || IsResult();  // what lies here
  if (tDeal && tDeal->miUuid == miUuid && tIsOfFormerHand) ForgetHand();
  studdealer::OnGameStartDealCardsAction(aiData);
}

void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  studdealer::Flip(aiFlip);  // adds a face and a back for each card but the fifth, which lies open
  const auto& tSides = MovingCards().children();
  for (std::size_t tCard = 0; tCard < 4; ++tCard) {
    const stage::Vec2 tAt = MovingCards().toLocal(GetTurningPoint(tCard));
    tSides.at(2 * tCard)->setPosition(tAt);
    tSides.at(2 * tCard + 1)->setPosition(tAt);
  }
}

// Given: a card turns over a little beside its place. As an example, the first card's place is at x = -280 in
// the row, and the second one's at -140. So the first card turns over at -280 + 0.47 * 140 = -214, as a point
// of cardoperatenode. Its place is at about -224 there, because the row is drawn at 0.8 of its size.
stage::Vec2 playerdealerpag::GetTurningPoint(std::size_t aiCard) const {
  constexpr std::array tShifts{0.47f, 0.23f, 0.04f, -0.20f};  // in parts of the way from place to place
  const float tWay = miPagObj.get("opnode2").position().x - miPagObj.get("opnode1").position().x;
  const stage::Vec2 tPlace = miPagObj.get(fmt::format("opnode{}", aiCard + 1)).position();
  return miPagObj.get("cardoperatenode").toScreen(tPlace + stage::Vec2{tShifts.at(aiCard) * tWay, 0});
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
