// Which board is shown, where the head lies beside it, and what moves when the kind of hand changes.
#include "pofcpoker/game/player/playerselfpag.h"

#include "comm/centre/openrequests.h"
#include "stage/action.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

constexpr float Local_SwitchSeconds = 0.3f;

void playerselfpag::Init() {
  CreateSeat("PLAYERSELF_NODE");
  AddBoard("operatenode", miOperatePag);  // builds the board, and hangs it into that node
  AddBoard("fantasyoperatenode", miFantasyOperatePag);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_ACTION_GAME_RESULT_TOTAL_SCORE_SHOW_MSG, this,
                    &playerselfpag::OnGameResultShowTotalScore);
}

void playerselfpag::OnOpen(const EventData& aiData) {
  playernode::OnOpen(aiData);
  for (ownboard* tBoard : miBoards) tBoard->OnOpen(aiData);
}

void playerselfpag::OnClose() {
  for (ownboard* tBoard : miBoards) {
    tBoard->OnClose();
    miEventMgr.RemoveListenFromObj(tBoard);
  }
  playernode::OnClose();
  miEventMgr.RemoveListenFromObj(this);
}

void playerselfpag::OnExit() {
  for (ownboard* tBoard : miBoards) tBoard->OnExit();
  playernode::OnExit();
}

// The base's OnUpdate isn't called: it draws countdowns, for which the own seat's layout has no texts.
void playerselfpag::OnUpdate(float aiSeconds) {
  for (ownboard* tBoard : miBoards) tBoard->OnUpdate(aiSeconds);
}

void playerselfpag::BeginAnew() {
  SetTotalScoreUI({});
  for (ownboard* tBoard : miBoards) tBoard->OnResetUi();
}

void playerselfpag::ShowBoard(bool aiIsFantasy) {
  Show({"operatenode"}, !aiIsFantasy);
  Show({"fantasyoperatenode"}, aiIsFantasy);
}

void playerselfpag::UpdateOperateNodeShow() {
  if (miGameRoom.GetIsGameStart()) {
    ShowBoard(IsFantasy());
    return PlaceHead(IsFantasy() ? "fantasyheadposnode" : "normalheadposnode");
  }
  Show({"operatenode", "fantasyoperatenode"}, false);
  PlaceHead("beginheadposnode");
}

void playerselfpag::UpdateGameState() {
  if (!IsArranging()) BeginAnew();  // else the cards stay where the player has them
  UpdateHead();
  UpdateStack();
  SetText(miPagObj, "nametext", miGameRoom.GetNameByUuid(miUuid));
  UpdateOperateNodeShow();
  UpdateDealImage();
  const auto tState = miGameRoom.GetGameRoomState();
  // Given: the own total shows in this state alone; the others' stay through the next one, GAME_OVER.
  if (tState == OFC_ROOM_GAME_STATE_GAME_RESULT) SetTotalScoreUI(miGameRoom.GetUserResultScore(miUuid));
  UpdateDelegateImage();
  if (miGameRoom.GetUserIsLeaveDeskByUuid(miUuid)) AskToSitBackDown();
  GetBoard().UpdateGameState();
}

// The own user is away, but keeps his seat. He comes back by asking for that seat, miRelativePos, anew.
void playerselfpag::AskToSitBackDown() {
  const auto SitDown = [&tRequests = miGameDesk.GetRequests(), tSeat = miRelativePos] {
    if (!IsUnsettled(Asked::Seat)) tRequests.SitDown(tSeat);
  };
  NextPopupPag("leavedeskpag",
               Question{.aiText = miThemeTables.Text("STR_LONG_TIME_ACT_OF_LEAVE"), .aiFunc = SitDown});
}

// The own turn has come. The cards lay there before it, perhaps moved: only the time begins to run.
void playerselfpag::OnUpdateSelfNormalPreToPlacing(const EventData&) {
  if (!IsFantasy()) UpdateTurn("OnUpdateSelfNormalPreToPlacing");
}

void playerselfpag::UpdateTurn(const char* aiEvent) {
  UpdateDelegateImage();
  GetBoard().UpdateTurn(aiEvent);
}

void playerselfpag::OnGameStartDealCardsAction(const EventData& aiData) {
  const auto* tDeal = aiData.as<DealCards>();
  if (tDeal && tDeal->miUuid == miUuid && !IsFantasy()) miOperatePag.OnGameStartDealCardsAction(*tDeal);
}

void playerselfpag::OnFoldCardFlyAction(const EventData& aiData) {  // of the own discard alone
  const auto* tFold = aiData.as<FoldCard>();
  if (tFold && !IsFantasy()) miOperatePag.OnFoldCardFlyAction(*tFold);
}

void playerselfpag::OnGameResultAction(const EventData& aiData) {
  if (const auto* tResult = aiData.as<GameResult>()) GetBoard().OnGameResultAction(*tResult);
}

void playerselfpag::OnGameStartAction() {
  BeginAnew();
  ShowBoard(false);
  MoveHead("beginheadposnode", "normalheadposnode", 0.25f);
  miOperatePag.EnterAnimation();
}

// The next hand is of the other kind. The way there and the way back both play on the fantasy board.
void playerselfpag::OnSwitchNormalAndFantasyAction(const EventData& aiData) {
  const auto* tNews = aiData.as<SwitchFantasy>();
  if (!ChangesOwnFantasy(tNews)) return;
  BeginAnew();
  ShowBoard(true);
  // Given: the hand's state counts this animation, too, though it lasts for a time of its own.
  const auto tDone =
      miFantasyOperatePag.BeginAnimation("OnSwitchNormalAndFantasyAction", tNews->miAnimateData);
  tNews->miIsSelfFantasy ? EnterFantasyAnimation(tDone) : LeaveFantasyToNormalAnimation(tDone);
}

void playerselfpag::EnterFantasyAnimation(std::function<void()> aiDone) {
  MoveHead("normalheadposnode", "fantasyheadposnode", Local_SwitchSeconds);
  miFantasyOperatePag.EnterAnimation(std::move(aiDone));
}

void playerselfpag::LeaveFantasyToNormalAnimation(std::function<void()> aiDone) {
  miFantasyOperatePag.LeaveAnimation([=, this] {
    MoveHead("fantasyheadposnode", "normalheadposnode", Local_SwitchSeconds, [=, this] {
      ShowBoard(false);
      aiDone();
    });
  });
}

void playerselfpag::PlaceHead(std::string_view aiAnchor) {
  auto& tHead = miPagObj.get("headnode");
  tHead.stopActions();
  tHead.setPosition(miPagObj.get(aiAnchor).position());
}

void playerselfpag::MoveHead(std::string_view aiFrom, std::string_view aiTo, float aiSeconds,
                             std::function<void()> aiDone) {
  PlaceHead(aiFrom);
  miPagObj.get("headnode")
      .run(stage::sequence(stage::moveTo(aiSeconds, miPagObj.get(aiTo).position()),
                           stage::call(std::move(aiDone))));
}

}  // namespace tableclient::pofc
