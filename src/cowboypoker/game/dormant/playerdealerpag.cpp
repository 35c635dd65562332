// The cards come by their animations, or after a reconnection; a redraw only takes them away.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::cowboy {

using namespace TavorinCRB_pb;

namespace {
constexpr float Local_FlipOffsets[] = {0.47f, 0.23f, 0.04f, -0.20f, -0.44f};

// While the bets are made one card lies open, as it does while stud's players decide.
int StudState(int aiGameState) {
  switch (aiGameState) {
    case TavorinCowBoy_pb::GAME_STATE_PREFLOP: return CRB_ROOM_GAME_STATE_GAME_START;
    case TavorinCowBoy_pb::GAME_STATE_BETTING: return CRB_ROOM_GAME_STATE_GAME_CHECK;
    case TavorinCowBoy_pb::GAME_STATE_RESULT: return CRB_ROOM_GAME_STATE_GAME_RESULT;
    case TavorinCowBoy_pb::GAME_STATE_OVER: return CRB_ROOM_GAME_STATE_GAME_OVER;
    default: return CRB_ROOM_GAME_STATE_GAME_WAIT;
  }
}

crb::HandReader StudHandsOf(const gameroomcowboy& aiRoom) {
  return [&aiRoom, tRead = crb::HandsOf(aiRoom)](std::int64_t aiUuid) {
    crb::HandFacts tFacts = tRead(aiUuid);
    tFacts.miRoomState = StudState(tFacts.miRoomState);
    // The dealer may be any of the users, and the room model takes no joker for a card.
    if (const auto* tUser = aiRoom.GetUserGameInfoByUuid(aiUuid); tUser && tUser->bgameroledealer() == 1) {
      tFacts.miDealerShowCard = tUser->has_ishowdealcard() ? tUser->ishowdealcard() : -1;
      tFacts.miDealerCards.assign(tUser->vcurrenthands().begin(), tUser->vcurrenthands().end());
    }
    return tFacts;
  };
}
}  // namespace

playerdealerpag::playerdealerpag(gamedeskbase& aiDesk, const gameroomcowboy& aiRoom)
    : crb::playerdealerpag(aiDesk, StudHandsOf(aiRoom), Local_FlipOffsets), miGameRoom(aiRoom) {
  miPagName = "playerdealerpag";
}

void playerdealerpag::Init() {
  crb::playerdealerpag::Init();
  SetDealerStatus(LOCAL_PAG_NONE);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

void playerdealerpag::OnOpen(const EventData& aiData) {
  crb::playerdealerpag::OnOpen(aiData);
  GetBuyinTimes();  // remembers the room's, for a time when it names none
  OnReconnectUpdate({});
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
  if (miNodeStatus != crb::LOCAL_PAG_NODE_DELAER) return;
  crb::playerdealerpag::UpdateGameState();
  const std::optional<int> tHandNum = miGameRoom.GetUserTotalHandNumByUuid(miUuid);
  if (tHandNum != tTotalHandNumNew) tTotalHandNumOld = std::exchange(tTotalHandNumNew, tHandNum);
}

void playerdealerpag::UpdateCards() {
  switch (GetFacts().miRoomState) {
    case CRB_ROOM_GAME_STATE_GAME_CHECK: bFlipCard = false; return;
    case CRB_ROOM_GAME_STATE_GAME_RESULT: bReconShowCard = false; return;
    case CRB_ROOM_GAME_STATE_GAME_OVER: bFlipCard = false; break;
    default: bReconShowCard = bFlipCard = false;
  }
  crb::playerdealerpag::UpdateCards();  // takes the row away
}

void playerdealerpag::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  crb::playerdealerpag::LayCards(aiCards, aiRow);
  (aiRow == Row::Dealt ? bReconShowCard : bFlipCard) = true;
  ForgetRow();  // the two flags decide here
}

void playerdealerpag::OnGameStartDealCardsAction(const EventData& aiData) {
  if (!bReconShowCard) crb::playerdealerpag::OnGameStartDealCardsAction(aiData);
}

void playerdealerpag::OnGameFlipCardsAction(const EventData& aiData) {
  if (!bFlipCard) crb::playerdealerpag::OnGameFlipCardsAction(aiData);
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (miUuid <= 0 || !miGameRoom.GetUserIsDeal(miUuid)) return;
  if (tTotalHandNumOld != miGameRoom.GetUserTotalHandNumByUuid(miUuid)) ForgetHand();
  const crb::HandFacts tFacts = GetFacts();
  if (tFacts.miRoomState == CRB_ROOM_GAME_STATE_GAME_CHECK) {
    if (!bReconShowCard) LayCards(GetDealtCards(tFacts.miDealerShowCard), Row::Dealt);
  } else if (tFacts.miRoomState == CRB_ROOM_GAME_STATE_GAME_RESULT && !bFlipCard) {
    LayCards(tFacts.miDealerCards, Row::Open);
  } else {
    ClearRow();
  }
}

bool playerdealerpag::IsCountdownStatus() const {
  return miGameRoom.GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_BETTING;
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
