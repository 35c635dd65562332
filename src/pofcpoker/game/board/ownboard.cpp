// The turn on an own board. Its countdown holds no timer: each frame reads it from the room model.
#include "pofcpoker/game/board/ownboard.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "log.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

namespace {
constexpr double LOCAL_AUDI_SEND_PROTO_TIME = 0.3;  // given; time is in whole seconds: they go out at 0
}  // namespace

void ownboard::CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnOkButton", [this] { OnOkButton(); }});
  aiCallbacks.push_back({"OnDelegateButton", [this] { SendCancelDelegate(miGameRoom); }});
  CreateBoard(aiParts.miLayout, "PLAYER_SELFBACKCARD_NODE", std::move(aiCallbacks));
  for (std::size_t tIndex = 1; tIndex <= aiParts.miChooseSlots; ++tIndex) {
    miSlots[CHOOSE_ROW].push_back(
        CreateBackCard(aiParts.miChooseSlotLayout, aiParts.miHolder + std::to_string(tIndex)));
  }
  stage::Node& tHolder = miPagObj.get(aiParts.miHolder);
  for (std::size_t tRow = 0; tRow < miSlots.size(); ++tRow) {
    for (const stage::Layout& tSlot : miSlots[tRow]) {
      miSlotPositions[tRow].push_back(tHolder.toLocal(tSlot.root->toScreen({})));
    }
  }
  for (std::size_t i = 0; i < aiParts.miMostCards; ++i) {
    const auto tDrag = [this, i](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiAt) {
      OnMoveCardEvent(i, aiPhase, aiAt);
    };
    miAllChoosenCardNodeList.push_back(LoadLayout("PLAYER_MOVECARD_NODE", Provide({{"OnCardEvent", tDrag}})));
    tHolder.addChild(miAllChoosenCardNodeList.back().root);
  }
  SetCaptions(miPagObj, miThemeTables, {{"delegatebutton", "STR_PLAYER_SELF_BACK_TEXT"}});
}

void ownboard::OnClose() {
  boardpag::OnClose();
  miEventMgr.RemoveListenFromObj(this);
}

void ownboard::OnExit() {
  miMoveCardMutex.reset();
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

// A turn is known by its cards: news of the own seat may be ahead of the room's round, and a fantasy hand has
// one turn, whatever the others' rounds. A record without cards says nothing.
bool ownboard::IsArranging() const {
  const Cards tCards = miGameRoom.GetUserPlacingCardsByUuid(miSeat.GetPlayerUuid());
  const int tRound = miGameRoom.GetGameRoomState().value_or(0);
  const auto tState = miSeat.GetUserState();
  return !miPlacement.GetCards().empty() && tRound >= OFC_ROOM_GAME_STATE_ROUND_ONE &&
         tRound <= OFC_ROOM_GAME_STATE_ROUND_FIVE &&
         (tState == OFC_USER_GAME_STATE_PLACING || tState == OFC_USER_GAME_STATE_PRE_PLACING) &&
         (tCards.empty() || std::ranges::is_permutation(tCards, miDealt));
}

void ownboard::OnResetUi() {
  boardpag::OnResetUi();
  ResetChooseCardsUI();
  miPagObj.get("okbutton").removeAllChildren();  // the ring
  Show("buttonnode");
  Show("okbutton", false);
  Show("delegatemaskimage", false);
  miWarning.End();
  miIsLeftToServer = false;
}

void ownboard::OnUpdate(float) {
  // Both boards are updated. The one that is not in use has no cards: it neither warns nor sends.
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing()) return miWarning.End();
  const double tLeft = GetSurplusAndAllTime(miSeat.GetTurnTime()).GetLeft();
  miWarning.Update(tLeft);
  if (tLeft > LOCAL_AUDI_SEND_PROTO_TIME || miIsLeftToServer || IsConfirmed()) return;
  // Whoever was away may have missed a pause, and who has just bought time still has it.
  if (!IsUnsettled(Asked::Room) && !IsUnsettled(Asked::Time)) SendAutoPlacedCardProto();
}

void ownboard::UpdateCountdownEffect() {
  if (!miSeat.IsPlacing()) return miPagObj.get("okbutton").removeAllChildren();
  CreateCountdownEffect(miPagObj.get("okbutton"),
                        {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
                        miSeat.GetTurnTime(), miThemeTables);
}

void ownboard::SelfUserGameStateDelegate() { Show("delegatemaskimage", miSeat.IsDelegated()); }

void ownboard::UpdateTurn(const char* aiHandler) {
  logging::Line(" file=[{}] fun=[{}];", miModule, aiHandler);
  UpdateCountdownEffect();
  SelfUserGameStateDelegate();  // the normal board also shows what more time costs now
}

void ownboard::OnUpdatePauseAndResume() {
  miCountsFrom = NextOrder();  // what crossed the pause was not taken
  TryAgainInTime();
  UpdateTurn(__func__);
}

// The whole room may give the same cards more time.
void ownboard::OnReconnectUpdate() { TryAgainInTime(); }

void ownboard::OnUpdateDelegateOrCancel() {
  logging::Line(" file=[{}] fun=[OnUpdateDelegateOrCancel];", miModule);
  SelfUserGameStateDelegate();
}

void ownboard::UpdateOKButtonEnable() { miPagObj.get<stage::Button>("okbutton").setEnabled(CanConfirm()); }

// The last placement counts if it has this turn's betting id and went out after miCountsFrom, and after the
// newest whole room was asked for: where the cards are still to be placed there, it never arrived.
bool ownboard::IsConfirmed() const {
  const openrequests& tRequests = GetOpenRequests();
  const auto* tSent = tRequests.GetLast(Asked::Decision);
  return tSent && tSent->miAbout == miSeat.GetBettingId() &&
         tSent->miOrder > std::max(miCountsFrom, tRequests.GetRoomOrder());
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
  // A first-round card in the air will land in a row, whatever becomes of its drag: a later frame sends it.
  if (miPlacement.GetDeal() == placement::Deal::FIRST && miPlacement.IsLifting()) return;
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

// Only this deal's cards, in its order. What lies in no row is discarded; a fantasy hand doesn't say so.
std::vector<ownboard::Cards> ownboard::GetRowsToSend() const {
  std::vector<Cards> tRows(4);  // top, middle, bottom, discarded
  for (const int tCard : miPlacement.GetCards()) {
    const POFC_ROW_ENUM tRow = miPlacement.Find(tCard).miRowType;
    tRows[(tRow == NONE ? CHOOSE_ROW : tRow) - TOP_ROW].push_back(tCard);  // NONE: a finger has it
  }
  if (miPlacement.GetDeal() == placement::Deal::FANTASY) tRows.pop_back();
  return tRows;
}

bool ownboard::RevealOwnResult(const GameResult& aiResult) {
  ResetChooseCardsUI();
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
