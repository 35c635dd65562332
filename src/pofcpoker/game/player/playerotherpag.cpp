// playerpag hands over the seat's events. All seats hear of every deal and flip, so each looks whose it is.
#include "pofcpoker/game/player/playerotherpag.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

void playerotherpag::Init() {
  CreateSeat("PLAYEROTHER_NODE");
  AddBoard("cardoperatenode", miOperatePag);  // builds it, and hangs it there
  SetCaptions(
      miPagObj, miThemeTables,
      {{"leavetext", "STR_PLAYER_LEAVE_DESK_TEXT"}, {"delaytext", "STR_PLAYER_OTHER_DELAY_TIME_TEXT"}});
}

void playerotherpag::OnExit() {
  miOperatePag.OnExit();
  playernode::OnExit();
}

void playerotherpag::BeginAnew() {
  StopFaceAndVoice();
  Show({"maskvoiceimage"}, false);
  miOperatePag.OnResetUi();
}

void playerotherpag::SetSignPos(int aiPos) {
  playernode::SetSignPos(aiPos);
  // The room's name is right of the upper left seat (of two: the upper one). There scores and delay go left.
  const bool tIsLeft = aiPos == 1;
  for (const char* tName : {"victoryscoretext", "typescoretext", "delayimage"}) {
    auto& tWidget = miPagObj.get(tName);
    tWidget.setX(std::copysign(tWidget.position().x, tIsLeft ? -1.0f : 1.0f));
    tWidget.setAnchor({tIsLeft ? 1.0f : 0.0f, 0.5f});
    if (auto* tText = miPagObj.find<stage::Text>(tName))
      tText->setAlign(tIsLeft ? stage::Align::End : stage::Align::Start);
  }
}

void playerotherpag::ShowHeadAndBoard() {
  SetBasicShowUI();  // draws head, name and stack; hides countdown, delay, scores and the "away" mark
  Show({"cardoperatenode"}, miGameRoom.GetIsGameStart());
}

void playerotherpag::UpdateGameState() {
  ShowHeadAndBoard();
  UpdateDealImage();
  UpdateDelegateImage();
  Show({"leaveimage"}, miGameRoom.GetUserIsLeaveDeskByUuid(miUuid));
  Show({"delayimage"}, IsCountdownStatus() && miGameRoom.GetUserDelayTime(miUuid) > 0);
  const auto tState = miGameRoom.GetGameRoomState();
  if (tState == OFC_ROOM_GAME_STATE_GAME_RESULT || tState == OFC_ROOM_GAME_STATE_GAME_OVER)
    SetTotalScoreUI(miGameRoom.GetUserResultScore(miUuid));
  miOperatePag.UpdateGameState();
  UpdateCountdownEffect();
  UpdateTimes();  // a turn's seconds, or the wait for chips
}

void playerotherpag::OnGameStartDealCardsAction(const EventData& aiData) {
  const auto* tDeal = aiData.as<DealCards>();
  if (tDeal && tDeal->miUuid == miUuid) miOperatePag.OnGameStartDealCardsAction(*tDeal);
}

void playerotherpag::OnGameFlipCardsAction(const EventData& aiData) {
  const auto* tFlip = aiData.as<FlipCards>();
  if (tFlip && tFlip->miUuid == miUuid) miOperatePag.OnGameFlipCardsAction(*tFlip);
}

// The result is everybody's, and has a record of each player: the board looks for that of this seat.
void playerotherpag::OnGameResultAction(const EventData& aiData) {
  Show({"operatingtimeeffectnode", "delayimage"}, false);
  if (const auto* tResult = aiData.as<GameResult>()) miOperatePag.OnGameResultAction(*tResult);
}

// Given: when the own user enters fantasy or leaves it, the others' boards are emptied at once.
void playerotherpag::OnSwitchNormalAndFantasyAction(const EventData& aiData) {
  if (!ChangesOwnFantasy(aiData.as<SwitchFantasy>())) return;
  ShowHeadAndBoard();
  Show({"dealimage", "delegateimage"}, false);
  miOperatePag.OnResetUi();
}

}  // namespace tableclient::pofc
