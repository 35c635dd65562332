// The turn on an own board. Its countdown holds no timer: each frame reads it from the room model.
#include "pofcpoker/game/board/ownboard.h"

#include "log.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

void ownboard::CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnOkButton", [this] { OnOkButton(); }});
  aiCallbacks.push_back({"OnDelegateButton", [this] { SendCancelDelegate(miGameRoom); }});
  CreateBoard(aiParts.miLayout, "PLAYER_SELFBACKCARD_NODE", std::move(aiCallbacks));
  for (std::size_t tIndex = 1; tIndex <= aiParts.miChooseSlots; ++tIndex) {
    miSlots[CHOOSE_ROW].push_back(
        CreateBackCard(aiParts.miChooseSlotLayout, aiParts.miHolder + std::to_string(tIndex)));
  }
  const auto tOnDropped = [this](bool aiIsCancelled) {
    if (!aiIsCancelled) AllowSendingByClock();  // given: not after a cancelled drag
    OnCardsMoved(/*aiIsAnimated=*/true);
  };
  miMoveCards.Create(miGameDesk.LayoutModule("PLAYER_MOVECARD_NODE"), aiParts.miMostCards,
                     miPagObj.get(aiParts.miHolder),
                     {.miMayTouch = [this] { return !HasSent(); },
                      .miOnTapped = [this](int aiCard) { UpdateSingleCardClicked(aiCard); },
                      .miOnLifted = [this] { UpdateButtons(); },
                      .miOnDropped = tOnDropped});
  SetCaptions(miPagObj, miThemeTables, {{"delegatebutton", "STR_PLAYER_SELF_BACK_TEXT"}});
}

void ownboard::OnExit() {
  miMoveCards.ResetChooseCardsUI();
  miWarning.End();
  boardpag::OnExit();
  logging::Line(" file=[{}] fun=[onexit]; onexit   ok", miModule);
}

void ownboard::UpdateGameState() {
  if (!IsArranging()) boardpag::UpdateGameState();  // resets the board, and draws it for the room's state
  UpdateTurn("UpdateGameState");
}

// Compares cards, not rounds: the next round may begin while the player arranges them (after early news of
// the own seat, or in a fantasy turn), and a redraw would throw away what he has arranged.
bool ownboard::IsArranging() const {
  return miSeat.HasCardsToPlace() &&
         miPlacement.IsOf(miGameRoom.GetUserPlacingCardsByUuid(miSeat.GetPlayerUuid()));
}

void ownboard::OnResetUi() {
  boardpag::OnResetUi();
  miMoveCards.ResetChooseCardsUI();
  miPagObj.get("okbutton").removeAllChildren();  // the ring
  Show("buttonnode");
  Show("okbutton", false);
  Show("delegatemaskimage", false);
  miWarning.End();
  BeginTurnAnew();
  UpdateButtons();
}

void ownboard::BeginTurnAnew() {
  miBeganAnewAt = NextOrder();
  AllowSendingByClock();
}

void ownboard::UpdateTurn(const char* aiEvent) {
  logging::Line(" file=[{}] fun=[{}];", miModule, aiEvent);
  UpdateCountdownEffect();
  SelfUserGameStateDelegate();
}

void ownboard::UpdateCountdownEffect() {
  if (!miSeat.IsPlacing()) return miPagObj.get("okbutton").removeAllChildren();
  CreateCountdownEffect(miPagObj.get("okbutton"),
                        {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
                        miSeat.GetTurnTime(), miThemeTables);
}

void ownboard::SelfUserGameStateDelegate() {
  Show("delegatemaskimage", miSeat.IsDelegated());
  UpdateButtons();
}

void ownboard::OnUpdatePauseAndResume() {
  BeginTurnAnew();
  UpdateTurn("OnUpdatePauseAndResume");
}

void ownboard::OnCardsMoved(bool aiIsAnimated) {
  UpdateAids();
  miMoveCards.UpdateChooseCardsPosition(aiIsAnimated);
  UpdateButtons();
}

bool ownboard::HasSent() const {
  const auto* tLast = GetOpenRequests().GetLast(Asked::Decision);
  if (!tLast || tLast->miAbout != miSeat.GetBettingId()) return false;  // nothing, or another turn's cards
  // This turn's cards count as sent, answered or not, until the board begins anew, or a whole room comes that
  // was asked for later: that still wants them placed.
  return tLast->miOrder > std::max(miBeganAnewAt, GetOpenRequests().GetRoomOrder());
}

// Given: OK stays lit once the cards have gone, until the hand's next state. Another tap does nothing.
void ownboard::OnOkButton() {
  miPlayerData.PrintCardsData();
  if (!CanSend() || HasSent()) return;
  miWarning.Silence();
  SendPlacement(Placing::ByPlayer, miGameRoom, miSeat.GetBettingId(), miPlacement.GetRowsToSend());
  UpdateButtons();
}

void ownboard::OnUpdate(float) {
  // Both boards are updated. The one that is not in use has no cards: it neither warns nor sends.
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing()) return miWarning.End();
  const double tLeft = GetSurplusAndAllTime(miSeat.GetTurnTime()).GetLeft();
  miWarning.Update(tLeft);
  constexpr double LOCAL_AUDI_SEND_PROTO_TIME = 0.3;  // given; as tLeft is in whole seconds, it means 0
  if (tLeft <= LOCAL_AUDI_SEND_PROTO_TIME) SendAutoPlacedCardProto();
}

bool ownboard::MustClockWait() const {
  // The room on its way may tell of a pause, and the answer about bought time sets the countdown back.
  if (IsUnsettled(Asked::Room) || IsUnsettled(Asked::Time)) return true;
  // Given, for the first deal alone: a card under a finger is waited for. Without it a row lacks a card, and
  // the turn would be left to the server, even if the drag is then cancelled and the card goes back.
  return miPlacement.GetDeal() == placement::Deal::FIRST && miPlacement.IsLifting();
}

// The clock's rule, in every frame once the time is up. Complete rows go out, even while a paid arrangement
// is awaited. Where a row lacks cards, the clock gives up: the server places them.
void ownboard::SendAutoPlacedCardProto() {
  if (HasSent() || miHasClockGivenUp) return;  // an earlier frame, or the player's OK, has decided
  if (MustClockWait()) return;                 // a later frame decides
  miHasClockGivenUp = !miPlacement.IsComplete();
  if (!miHasClockGivenUp) miMoveCards.CancelDrag(CHOOSE_ROW);  // a card still under a finger isn't needed
  const auto tRows = miPlacement.GetRowsToSend();
  logging::Line(" file=[{}] fun=[SendAutoPlacedCardProto]; room state {}, top {}, middle {}, bottom {}: {}",
                miModule, miGameRoom.GetGameRoomState().value_or(0), tRows[0].size(), tRows[1].size(),
                tRows[2].size(), miHasClockGivenUp ? "left to the server" : "complete");
  if (miHasClockGivenUp) return;
  SendPlacement(Placing::ByClock, miGameRoom, miSeat.GetBettingId(), tRows);
  UpdateButtons();
}

bool ownboard::RevealOwnResult(const GameResult& aiResult) {
  miMoveCards.ResetChooseCardsUI();
  Show("buttonnode", false);
  UpdateButtons();
  return RevealResult(aiResult, [this](std::int64_t aiTotal) {
    miEventMgr.NextDispatch(
        {MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG, {}, TotalScore{aiTotal}});
  });
}

}  // namespace tableclient::pofc
