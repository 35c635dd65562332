// The cards come by their animations, or after a reconnection; a redraw only takes them away.
#include "cowboypoker/game/dormant/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace cowboy {

using namespace TavorinCRB_pb;

namespace {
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
    // The room model takes no joker for a card.
    if (const auto* tUser = aiRoom.GetUserGameInfoByUuid(aiUuid); tUser && tUser->bgameroledealer() == 1) {
      tFacts.miDealerCards.assign(tUser->vcurrenthands().begin(), tUser->vcurrenthands().end());
    }
    return tFacts;
  };
}
}  // namespace

playerdealerpag::playerdealerpag(gamedeskbase& aiDesk, const gameroomcowboy& aiRoom)
    : crb::playerdealerpag(aiDesk, StudHandsOf(aiRoom)), miGameRoom(aiRoom) {}

void playerdealerpag::Init() {
  crb::playerdealerpag::Init();
  SetDealerStatus(LOCAL_PAG_NONE);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RECONNECT_UPDATE_MSG, this, &playerdealerpag::OnReconnectUpdate);
}

void playerdealerpag::UpdateGameState() {
  crb::playerdealerpag::UpdateGameState();
  const std::optional<int> tHandNum = miGameRoom.GetUserTotalHandNumByUuid(miUuid);
  if (tHandNum != tTotalHandNumNew) tTotalHandNumOld = std::exchange(tTotalHandNumNew, tHandNum);
}

void playerdealerpag::UpdateCards() {
  switch (GetFacts().miRoomState) {
    case CRB_ROOM_GAME_STATE_GAME_CHECK:
      if (GetRow() == Row::Open) ForgetRow();  // the last round's, with no redraw since
      break;
    case CRB_ROOM_GAME_STATE_GAME_RESULT:
      if (GetRow() == Row::Dealt) ForgetRow();
      break;
    default: crb::playerdealerpag::UpdateCards();
  }
}

void playerdealerpag::OnReconnectUpdate(const EventData&) {
  if (miUuid <= 0 || !miGameRoom.GetUserIsDeal(miUuid)) return;
  if (tTotalHandNumOld != miGameRoom.GetUserTotalHandNumByUuid(miUuid)) ClearRow();
  const crb::HandFacts tFacts = GetFacts();
  if (tFacts.miRoomState == CRB_ROOM_GAME_STATE_GAME_CHECK) {
    if (GetRow() != Row::Dealt) LayCards(GetDealtCards(tFacts.miDealerShowCard), Row::Dealt);
  } else if (tFacts.miRoomState == CRB_ROOM_GAME_STATE_GAME_RESULT && GetRow() != Row::Open) {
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

}  // namespace cowboy
