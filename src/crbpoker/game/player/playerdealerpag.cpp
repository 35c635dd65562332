// The table waits for this seat, which tells when the dealer's cards lie open, and when they leave.
#include "crbpoker/game/player/playerdealerpag.h"

#include "crbpoker/game/player/playerpag.h"

namespace tableclient::crb {

void playerdealerpag::SetDealerStatus(int aiState) {
  Show({"headnode", "cardoperatenode"}, aiState == LOCAL_PAG_NODE_DELAER);
  Show({"vacancybutton"}, aiState == LOCAL_PAG_NODE_VACANCY_DEALER);
  Show({"sitdownbutton"}, aiState == LOCAL_PAG_NODE_SITDOWN_DEALER);
}

void playerdealerpag::BeginAnew() {
  playercardnode::BeginAnew();
  if (miUuid <= 0) Show({"headnode"}, false);  // an empty seat has no head
}

void playerdealerpag::UpdateGameState() {
  SetBasicShowUI();  // head, name and stack
  UpdateCards();
  UpdateScore();
  UpdateTimes();  // the seconds left for a buy-in
}

void playerdealerpag::UpdateScore() {
  if (miGameRoom.GetGameRoomState() == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_RESULT)
    SetTotalScoreUI(StudRoom(), "victoryscoretext", "typescoretext");
}

void playerdealerpag::OnHeadIconButton() {
  const char* tCard = IsOwnUser() ? "otherinfoselfpag" : "otherinfopag";
  OpenInfoCard(tCard, "otherinfopag");  // given: an event that has no effect names that one for both
}

std::optional<std::string> playerdealerpag::ForcedBuyinText(int aiSeconds) const {
  return aiSeconds > 0 ? playercardnode::ForcedBuyinText(aiSeconds) : std::nullopt;  // given: no mark at 0
}

bool playerdealerpag::IsDealtTo() const {
  const gameroomcrb::Seat* tSeat = StudRoom().GetUserGameInfoByUuid(miUuid);
  if (!tSeat) return false;
  if (tSeat->vcurrenthands_size() > 0) return true;                                   // at the result
  return tSeat->has_ishowdealcard() && playercrb::Card(tSeat->ishowdealcard()) >= 0;  // before: the open card
}

// Tells all seats that the dealer's hand lies open: countdowns end, and the own seat may show a win.
void playerdealerpag::OnFlipped(const FlipCards& aiFlip) {
  miEventMgr.NextDispatch({miGame.GameEvent(GAME_MSG_ACTION_GAME_RESULT_MSG),
                           {},
                           GameResult{aiFlip.miAnimateData, aiFlip.miGameRoomInfo, miGameRoom.GetUuid()}});
}

// The hand is over, and somebody's cards fly away. With the dealer's go the piles of bets, by this event.
void playerdealerpag::OnFoldCardFlyAction(const EventData& aiData) {
  playercardnode::OnFoldCardFlyAction(aiData);
  const auto* tFold = aiData.as<FoldCards>();
  if (!tFold || miUuid <= 0 || tFold->miUuid != miUuid) return;  // another seat's cards
  miEventMgr.Dispatch(
      {MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, {}, GameOver{tFold->miAnimateData.miRoomStateType}});
}

}  // namespace tableclient::crb
