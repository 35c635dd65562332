// A redraw only takes the cards away: they come with their animations, or after a reconnection.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

namespace {
// The cards turn over closer together than they lie: in shares of the way from one place to the next.
constexpr float Local_FlipOffsets[] = {0.47f, 0.23f, 0.04f, -0.20f, -0.44f};
}  // namespace

void playerdealerpag::Init() {
  crb::playerdealerpag::Init();
  SetDealerStatus(LOCAL_PAG_NONE);  // hides the looks of the free seat and of the taken one
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

void playerdealerpag::OnOpen(const EventData& aiData) {
  crb::playerdealerpag::OnOpen(aiData);
  OnReconnectUpdate({});  // the base has taken the row away
}

void playerdealerpag::OnClose() {
  crb::playerdealerpag::OnClose();
  miEventMgr.RemoveListenFromObj(this);
}

void playerdealerpag::ForgetHand() {
  bReconShowCard = bFlipCard = false;
  crb::playerdealerpag::ForgetHand();
}

void playerdealerpag::SetDealerStatus(int aiState) {
  miNodeStatus = aiState;
  crb::playerdealerpag::SetDealerStatus(aiState);
}

void playerdealerpag::UpdateGameState() {
  if (miNodeStatus != crb::LOCAL_PAG_NODE_DELAER) return;  // nobody holds the seat
  SetBasicShowUI();
  UpdateCards();
  if (miCowboyRoom.GetGameRoomState() == GAME_STATE_RESULT) {
    SetTotalScoreUI(miCowboyRoom, "victoryscoretext", "typescoretext");
  }
  UpdateTimes();
}

// Given: in which states a deal or a turn may be played once more, and in which ones the row stays.
void playerdealerpag::UpdateCards() {
  const int tState = miCowboyRoom.GetGameRoomState().value_or(GAME_STATE_WAIT);
  if (tState != GAME_STATE_BETTING && tState != GAME_STATE_OVER) bReconShowCard = false;
  if (tState != GAME_STATE_RESULT) bFlipCard = false;
  const bool tStays = tState == GAME_STATE_BETTING || tState == GAME_STATE_RESULT;
  const bool tIsInFlight = !miPagObj.get("actionnode").children().empty();
  if (!tStays && !tIsInFlight) crb::playerdealerpag::ForgetHand();  // takes the row away
}

const gameroomcowboy::Seat* playerdealerpag::FindDealer() const {
  return miCowboyRoom.GetUserIsDeal(miUuid) ? miCowboyRoom.GetUserGameInfoByUuid(miUuid) : nullptr;
}

// With the jokers, which the room model takes for no cards.
std::vector<int> playerdealerpag::GetHand() const {
  const auto* tDealer = FindDealer();
  if (!tDealer) return miCowboyRoom.GetDealerCards();
  return {tDealer->vcurrenthands().begin(), tDealer->vcurrenthands().end()};
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  crb::playerdealerpag::LayCards(aiCards, aiRow);
  if (aiRow == Row::Dealt) bReconShowCard = true;
  if (aiRow == Row::Open) bFlipCard = true;
}

void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  crb::playerdealerpag::Flip(aiFlip);
  const stage::Node& tRow = miPagObj.get("cardoperatenode");
  const stage::Node& tFlight = miPagObj.get("actionnode");
  const auto tPlace = [this](std::size_t aiCard) {
    return miPagObj.get(fmt::format("opnode{}", aiCard + 1)).position();
  };
  const float tPitch = tPlace(1).x - tPlace(0).x;
  for (std::size_t tNode = 0; tNode < tFlight.children().size(); ++tNode) {
    const std::size_t tCard = tNode / 2;  // each has a node for its back, and one for its face
    const stage::Vec2 tAt = tPlace(tCard) + stage::Vec2{Local_FlipOffsets[tCard] * tPitch, 0};
    tFlight.children()[tNode]->setPosition(tFlight.toLocal(tRow.toScreen(tAt)));
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  const auto* tDealer = FindDealer();
  if (!tDealer) return;
  ForgetHand();
  const auto tState = miCowboyRoom.GetGameRoomState();
  if (tState == GAME_STATE_BETTING) {
    LayCards(GetDealtCards(tDealer->has_ishowdealcard() ? tDealer->ishowdealcard() : -1), Row::Dealt);
  } else if (tState == GAME_STATE_RESULT) {
    LayCards(GetHand(), Row::Open);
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
