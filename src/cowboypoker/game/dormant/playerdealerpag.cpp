// The cards come by their animations, or after a reconnection; a redraw only takes them away.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "comm/theme/tabletexts.h"
#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

namespace {
// How far beside its place each card turns over, in shares of the way from one place to the next.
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
  if (miGameRoom.GetGameRoomState() == GAME_STATE_RESULT) {
    SetText(miPagObj, "victoryscoretext", ScoreText(miGameRoom.GetUserResultScore(miUuid)));
    SetText(miPagObj, "typescoretext",
            ConvertTypeToString(miThemeTables, miGameRoom.GetUserResultType(miUuid)));
    Show({"victoryscoretext"});
    Show({"typescoretext"}, GetHand().size() >= crb::cardrow::Cards);
  }
  UpdateTimes();
}

// Given: after which state a deal or a turn may play again, and in which ones the row stays.
void playerdealerpag::UpdateCards() {
  switch (miGameRoom.GetGameRoomState().value_or(GAME_STATE_WAIT)) {
    case GAME_STATE_BETTING: bFlipCard = false; return;
    case GAME_STATE_RESULT: bReconShowCard = false; return;
    case GAME_STATE_OVER: bFlipCard = false; break;
    default: bReconShowCard = bFlipCard = false;
  }
  const bool tIsInFlight = !miPagObj.get("actionnode").children().empty();
  if (!tIsInFlight) crb::playerdealerpag::ForgetHand();  // takes the row away
}

const gameroomcowboy::Seat* playerdealerpag::FindDealer() const {
  return miGameRoom.GetUserIsDeal(miUuid) ? miGameRoom.GetUserGameInfoByUuid(miUuid) : nullptr;
}

// With the jokers, which the room model takes for no cards.
std::vector<int> playerdealerpag::GetHand() const {
  const auto* tDealer = FindDealer();
  if (!tDealer) return miGameRoom.GetDealerCards();
  return {tDealer->vcurrenthands().begin(), tDealer->vcurrenthands().end()};
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  crb::playerdealerpag::LayCards(aiCards, aiRow);
  (aiRow == Row::Dealt ? bReconShowCard : bFlipCard) = true;
}

void playerdealerpag::Flip(const crb::FlipCards& aiFlip) {
  crb::playerdealerpag::Flip(aiFlip);
  stage::Node& tFlight = miPagObj.get("actionnode");
  const auto tPlace = [this](int aiCard) {
    return miPagObj.get(fmt::format("opnode{}", aiCard + 1)).position();
  };
  for (int tSide = 0; const stage::NodePtr& tNode : tFlight.children()) {  // a face and a back each
    const int tCard = tSide++ / 2;
    const stage::Vec2 tOff{Local_FlipOffsets[tCard] * (tPlace(1).x - tPlace(0).x), 0};
    tNode->setPosition(tFlight.toLocal(miPagObj.get("cardoperatenode").toScreen(tPlace(tCard) + tOff)));
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  const auto* tDealer = FindDealer();
  if (!tDealer) return;
  ForgetHand();
  const auto tState = miGameRoom.GetGameRoomState();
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
