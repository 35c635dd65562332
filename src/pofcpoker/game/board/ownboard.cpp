// The turn on an own board. Its countdown holds no timer: each frame reads it from the room model.
#include "pofcpoker/game/board/ownboard.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "log.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

void ownboard::CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnOkButton", [this] { OnOkButton(); }});
  aiCallbacks.push_back({"OnDelegateButton", [this] { SendCancelDelegate(miGameRoom); }});
  CreateBoard(aiParts.miLayout, "PLAYER_SELFBACKCARD_NODE", std::move(aiCallbacks));
  for (std::size_t tIndex = 1; tIndex <= aiParts.miChooseSlots; ++tIndex) {
    miSlots[CHOOSE_ROW].push_back(
        CreateBackCard(aiParts.miChooseSlotLayout, aiParts.miHolder + std::to_string(tIndex)));
  }
  const auto tOnDropped = [this](bool aiIsCancelled) {
    if (!aiIsCancelled) TryAgainInTime();  // given: a cancelled drag gives no second try
    OnCardsMoved(/*aiIsAnimated=*/true);
  };
  miMoveCards.Create(miGameDesk.LayoutModule("PLAYER_MOVECARD_NODE"), aiParts.miMostCards,
                     miPagObj.get(aiParts.miHolder),
                     {.miMayTouch = [this] { return !IsConfirmed(); },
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
  if (IsArranging()) {
    UpdateCountdownEffect();
  } else {
    boardpag::UpdateGameState();  // resets the board, and draws it for the room's state
  }
  SelfUserGameStateDelegate();
}

bool ownboard::MayArrange() const {
  return miSeat.IsPlacing() || miSeat.GetUserState() == OFC_USER_GAME_STATE_PRE_PLACING;
}

// A turn is known by its cards: news of the own seat may be ahead of the room's round, and a fantasy hand has
// one turn, whatever the others' rounds. A record without cards says nothing.
bool ownboard::IsArranging() const {
  const int tState = miGameRoom.GetGameRoomState().value_or(0);
  const bool tIsRound = tState >= OFC_ROOM_GAME_STATE_ROUND_ONE && tState <= OFC_ROOM_GAME_STATE_ROUND_FIVE;
  const Cards tCards = miGameRoom.GetUserPlacingCardsByUuid(miSeat.GetPlayerUuid());
  const bool tIsSameDeal = tCards.empty() || std::ranges::is_permutation(tCards, miPlacement.GetDealt());
  return !miPlacement.GetCards().empty() && tIsRound && MayArrange() && tIsSameDeal;
}

void ownboard::OnResetUi() {
  boardpag::OnResetUi();
  miMoveCards.ResetChooseCardsUI();
  miPagObj.get("okbutton").removeAllChildren();  // the ring
  Show("buttonnode");
  Show("okbutton", false);
  Show("delegatemaskimage", false);
  miWarning.End();
  miIsLeftToServer = false;
  miCountsFrom = NextOrder();  // what was confirmed before now doesn't count for the next cards
}

void ownboard::OnUpdate(float) {
  // Both boards are updated. The one that is not in use has no cards: it neither warns nor sends.
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing()) return miWarning.End();
  const double tLeft = GetSurplusAndAllTime(miSeat.GetTurnTime()).GetLeft();
  miWarning.Update(tLeft);
  constexpr double LOCAL_AUDI_SEND_PROTO_TIME = 0.3;  // given; time is in whole seconds: they go out at 0
  if (tLeft <= LOCAL_AUDI_SEND_PROTO_TIME && IsAutoPlaceDue()) SendAutoPlacedCardProto();
}

bool ownboard::IsAutoPlaceDue() const {
  if (miIsLeftToServer || IsConfirmed()) return false;
  // Whoever was away may have missed a pause, and who has just bought time still has it.
  if (IsUnsettled(Asked::Room) || IsUnsettled(Asked::Time)) return false;
  // A first-round card in the air will land in a row, whatever becomes of its drag: a later frame sends it.
  return miPlacement.GetDeal() != placement::Deal::FIRST || !miPlacement.IsLifting();
}

void ownboard::OnCardsMoved(bool aiIsAnimated) {
  UpdateAids();
  miMoveCards.UpdateChooseCardsPosition(aiIsAnimated);
  UpdateButtons();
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

void ownboard::UpdateTurn(const char* aiEvent) {
  logging::Line(" file=[{}] fun=[{}];", miModule, aiEvent);
  UpdateCountdownEffect();
  SelfUserGameStateDelegate();
}

void ownboard::OnUpdatePauseAndResume() {
  miCountsFrom = NextOrder();  // what crossed the pause was not taken
  TryAgainInTime();
  UpdateTurn("OnUpdatePauseAndResume");
}

void ownboard::UpdateOKButtonEnable() { miPagObj.get<stage::Button>("okbutton").setEnabled(CanConfirm()); }

bool ownboard::IsConfirmed() const {
  const auto* tSent = GetOpenRequests().GetLast(Asked::Decision);
  if (!tSent || tSent->miAbout != miSeat.GetBettingId()) return false;  // nothing, or another turn's cards
  // Where a whole room that was asked for later still has the cards to place, they never arrived.
  return tSent->miOrder > std::max(miCountsFrom, GetOpenRequests().GetRoomOrder());
}

// OK keeps its look until the hand's next state, which discards a card or redraws the board.
void ownboard::OnOkButton() {
  miPlayerData.PrintCardsData();
  if (!CanConfirm() || IsConfirmed()) return;  // the cards have just gone
  miWarning.Silence();
  SendPlacement(Placing::ByPlayer, miGameRoom, miSeat.GetBettingId(), GetRowsToSend());
  SelfUserGameStateDelegate();
}

// What is incomplete is left to the server, unless a drop completes it.
void ownboard::SendAutoPlacedCardProto() {
  const std::vector<Cards> tRows = GetRowsToSend();
  logging::Line(" file=[{}] fun=[SendAutoPlacedCardProto]; room state {}, top {}, middle {}, bottom {}: {}",
                miModule, miGameRoom.GetGameRoomState().value_or(0), tRows[0].size(), tRows[1].size(),
                tRows[2].size(), miPlacement.IsComplete() ? "complete" : "not sent");
  miIsLeftToServer = !miPlacement.IsComplete();
  if (miIsLeftToServer) return;
  SendPlacement(Placing::ByClock, miGameRoom, miSeat.GetBettingId(), tRows);
  SelfUserGameStateDelegate();
}

void ownboard::SendClientAutoPlaceCards(const Cards& aiTopCards, const Cards& aiMidCards,
                                        const Cards& aiEndCards) const {
  SendPlacement(Placing::ByClient, miGameRoom, miSeat.GetBettingId(), {aiTopCards, aiMidCards, aiEndCards});
}

// Only this deal's cards, in its order. A normal hand names the discard, too: what lies in no row.
std::vector<ownboard::Cards> ownboard::GetRowsToSend() const {
  std::vector<Cards> tRows;
  for (const POFC_ROW_ENUM tRow : ROWS) tRows.push_back(miPlacement.GetCardsIn(tRow));
  if (miPlacement.GetDeal() == placement::Deal::FANTASY) return tRows;
  tRows.push_back(miPlacement.GetCardsIn(miPlacement.IsLifting() ? NONE : CHOOSE_ROW));
  return tRows;
}

bool ownboard::RevealOwnResult(const GameResult& aiResult) {
  miMoveCards.ResetChooseCardsUI();
  Show("buttonnode", false);
  return RevealResult(aiResult, [this](std::int64_t aiTotal) {
    miEventMgr.NextDispatch(
        {MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG, {}, TotalScore{aiTotal}});
  });
}

void ownboard::PlayBrokenAnimation() {
  boardpag::PlayBrokenAnimation();
  stage::playEffect(POFC_SOUND_FILE_KEY_CARD_BROKEN);
}

void ownboard::PlayFantasyAnimation(std::int64_t aiTimes) {
  boardpag::PlayFantasyAnimation(aiTimes);
  stage::playEffect(POFC_SOUND_FILE_KEY_FANTASY);
}

}  // namespace tableclient::pofc
