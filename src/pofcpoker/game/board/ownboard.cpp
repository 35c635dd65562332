#include "pofcpoker/game/board/ownboard.h"

#include "log.h"

namespace tableclient::pofc {

void ownboard::CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnOkButton", [this] { OnOkButton(); }});
  aiCallbacks.push_back({"OnDelegateButton", [this] { SendCancelDelegate(miGameRoom); }});
  CreateBoard(aiParts.miLayout, "PLAYER_SELFBACKCARD_NODE", std::move(aiCallbacks));
  for (std::size_t tIndex = 1; tIndex <= aiParts.miChooseSlots; ++tIndex) {
    miSlots[CHOOSE_ROW].push_back(
        CreateBackCard(aiParts.miChooseSlotLayout, aiParts.miHolder + std::to_string(tIndex)));
  }
  miMoveCards.Create(miGameDesk.LayoutModule("PLAYER_MOVECARD_NODE"), aiParts.miMostCards,
                     miPagObj.get(aiParts.miHolder),
                     {.miMayTouch = [this] { return !miSender.HasSent(); },
                      .miOnTapped = [this](int aiCard) { UpdateSingleCardClicked(aiCard); },
                      .miOnLifted = [this] { UpdateButtons(); },
                      .miOnDropped = [this] { miSender.LetClockTryAgain(); },
                      .miOnDragEnded = [this] { RedrawCards(/*aiIsAnimated=*/true); }});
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
  miSender.ForgetSent();
  UpdateButtons();
}

void ownboard::UpdateTurn(const char* aiEvent) {
  logging::Line(" file=[{}] fun=[{}];", miModule, aiEvent);
  SelfUserGameStateDelegate();
  UpdateButtons();
  UpdateCountdownEffect();  // last: it asks the host for the time, and that may fail
}

void ownboard::UpdateCountdownEffect() {
  if (!miSeat.IsPlacing()) return miPagObj.get("okbutton").removeAllChildren();
  CreateCountdownEffect(miPagObj.get("okbutton"),
                        {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
                        miSeat.GetTurnTime(), miThemeTables);
}

void ownboard::OnUpdatePauseAndResume() {
  logging::Line(" file=[{}] fun=[OnUpdatePauseAndResume];", miModule);
  miSender.LetClockTryAgain();
  if (miSender.HasSent() && !miSender.IsAccepted()) {
    miSender.ForgetSent();  // the server may have paused the room before the cards came, and taken none
    UpdateButtons();
  }
  UpdateCountdownEffect();
}

// Given: OK stays lit once the cards have gone, until the hand's next state. Another tap does nothing.
void ownboard::OnOkButton() {
  miPlayerData.PrintCardsData();
  if (!CanSend() || miSender.HasSent()) return;
  miWarning.Silence();
  miSender.Send(Placing::ByPlayer);
  UpdateButtons();
}

void ownboard::OnUpdate(float) {
  // Both boards of the seat are updated. The one that is not in use has no deal: it neither warns nor sends.
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing()) return miWarning.End();
  const double tLeft = GetSurplusAndAllTime(miSeat.GetTurnTime()).GetLeft();
  miWarning.Update(tLeft);
  constexpr double LOCAL_AUDI_SEND_PROTO_TIME = 0.3;  // given; as tLeft is in whole seconds, it means 0
  if (tLeft <= LOCAL_AUDI_SEND_PROTO_TIME) SendAutoPlacedCardProto();
}

void ownboard::SendAutoPlacedCardProto() {
  if (!miSender.IsDecisionDue() || !miSender.DecideByClock()) return;
  miMoveCards.CancelDrag(CHOOSE_ROW);  // the rows are complete without a card that is still under a finger
  miSender.Send(Placing::ByClock);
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
