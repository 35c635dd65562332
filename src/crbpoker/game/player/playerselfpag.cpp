// Shown only while the own user sits here, so what it asks the room model for is the own user's.
#include "crbpoker/game/player/playerselfpag.h"

#include "comm/table/actionutil.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "stage/action.h"

namespace tableclient::crb {

using namespace TavorinCRB_pb;

constexpr int Local_Won = 1;  // given: the only result that is celebrated, though higher ones are wins, too
constexpr int Local_WinFrames = 6;
constexpr float Local_WinDelay = 1.5f;  // seconds: the dealer's cards are seen first

void playerselfpag::Init() {
  CreateLayout("PLAYERSELF_NODE");
  Show({"selfwinsprite"}, false);
  miOperatePag.Init();
  miPagObj.get("operatenode").addChild(miOperatePag.GetRootNode()->shared_from_this());
  ListenIfOwnSeat(MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG, &playerselfpag::OnShowHeadIcon);
  ListenIfOwnSeat(MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG,
                  &playerselfpag::OnGameResultShowWinLost);
  ListenIfOwnSeat(MSG_TYPE_ENUM_CRB_GAME_ACTION_OPERATION_MSG, &playerselfpag::OnUpdateOperationStack);
  ListenIfOwnSeat(MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG, &playerselfpag::OnOwnAction);
  ListenIfOwnSeat(MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG, &playerselfpag::OnResetOperateFlag);
}

void playerselfpag::ListenIfOwnSeat(EventType aiType, void (playerselfpag::*aiHandler)(const EventData&)) {
  const auto tHandler = [=, this](Event& aiEvent) {
    if (miUuid == miGameRoom.GetUuid()) (this->*aiHandler)(aiEvent.miData);
    return 0;
  };
  miEventMgr.AddListen(aiType, tHandler, 5, this);  // the usual priority
}

void playerselfpag::OnExit() {
  playernode::OnExit();
  miOperatePag.EndWarning();
  miOperatePag.OnExit();
}

// The Deal button lies where the own head is, so only one of them is shown.
void playerselfpag::OnShowHeadIcon(const EventData& aiData) {
  const auto* tShow = aiData.as<ShowOrHide>();
  showHeadIcon(!tShow || tShow->miIsShow);
}

void playerselfpag::OnUpdateOperationStack(const EventData& aiData) {
  if (const auto* tAction = aiData.as<OwnAction>()) ShowStack(tAction->lRemainStacks);
}

// With the seat goes its turn, and the warning that it runs out.
void playerselfpag::BeginAnew() {
  playernode::BeginAnew();
  miOperatePag.EndTurn();
}

void playerselfpag::ForgetHand() {
  StopWinEffect();
  miOperatePag.ForgetHand();
}

void playerselfpag::UpdateStack() {
  playernode::UpdateStack();
  miOperatePag.OnShowOperateButton();  // its buttons: what the player can bet depends on the stack
}

void playerselfpag::UpdateGameState() {
  UpdateHead();
  playernode::UpdateStack();  // without the panel's buttons, which are drawn below
  Show({"nametext", "victoryscoretext", "typescoretext", "jackpotwinnode"}, false);  // given: no own name
  const bool tIsInHand = miGameRoom.GetUserGameStateByUuid() >= CRB_USER_GAME_STATE_BETTING ||
                         !miGameRoom.GetUserCardsByUuid().empty();
  if (!tIsInHand) ForgetHand();  // he may have left this seat with cards on it, and taken it again
  // The win effect begins while the result is played, when the room model still says "check". It goes on in
  // the state "result", where the scores join it. Any other state ends it.
  const auto tState = miGameRoom.GetGameRoomState();
  const bool tIsResult = tState == CRB_ROOM_GAME_STATE_GAME_RESULT;
  if (!tIsResult && tState != CRB_ROOM_GAME_STATE_GAME_CHECK) StopWinEffect();
  if (tIsResult) ShowResult();
  miOperatePag.UpdateSelfOperateGameState();
  showHeadIcon(!miOperatePag.IsDealShown());  // a Deal button may have hidden it, and be gone
}

void playerselfpag::ShowResult() {
  if (miGameRoom.GetUserCardsByUuid().size() < cardrow::Cards) return;  // as after a fold at the ante
  SetText(miPagObj, "victoryscoretext", ScoreText(miGameRoom.GetUserResultScore()));
  SetText(miPagObj, "typescoretext", ConvertTypeToString(miThemeTables, miGameRoom.GetUserResultType()));
  Show({"victoryscoretext", "typescoretext"});
  const std::int64_t tJackpot = miGameRoom.GetUserResultWinJackpot();
  SetText(miPagObj, "jackpotwintext", ScoreText(tJackpot));
  Show({"jackpotwinnode"}, tJackpot > 0);
}

// Given: the chips of a bet start half a head to the right of the head, as high as its upper edge.
stage::Vec2 playerselfpag::GetHeadPositionForBetChip() const {
  const stage::Size tHead = miPagObj.get("headiconimage").size();
  return miPagObj.root->toScreen(miPagObj.get("headnode").position() +
                                 stage::Vec2{tHead.width, tHead.height / 2});
}

void playerselfpag::OnReconnectUpdate(const EventData&) {
  ForgetHand();
  UpdateGameState();
}

void playerselfpag::OnGameStartDealCardsAction(const EventData& aiData) {
  if (const auto* tDeal = aiData.as<DealCards>()) miOperatePag.OnGameStartDealCardsAction(*tDeal);
}

void playerselfpag::OnFoldCardFlyAction(const EventData& aiData) {
  if (const auto* tFold = aiData.as<FoldCards>()) miOperatePag.OnFoldCardFlyAction(*tFold);
}

void playerselfpag::OnGameResultAction(const EventData& aiData) {
  if (const auto* tResult = aiData.as<GameResult>()) miOperatePag.OnGameResultAction(*tResult);
}

void playerselfpag::OnGameResultShowWinLost(const EventData& aiData) {
  const auto* tResult = aiData.as<WinOrLoss>();
  if (!tResult || tResult->miUuid != miUuid) return;
  const bool tIsThisHand = tResult->miHandId == miGameRoom.GetGameHandId();
  if (tIsThisHand && tResult->miResult == Local_Won) CretaeWinEffect();
}

void playerselfpag::CretaeWinEffect() {
  const std::string& tPath = G_Hub->GamegLobal->miThemeTables.Text("WIN_ANIMATE_IMAGE");
  auto& tSprite = miPagObj.get("selfwinsprite");
  tSprite.stopActions();
  tSprite.setScale(G_Android_Scale_Ratio);
  tSprite.run(stage::sequence(stage::delay(Local_WinDelay), stage::show(),
                              stage::animate(NumberedPictures(tPath, Local_WinFrames, 0.35f))));
}

void playerselfpag::StopWinEffect() {
  miPagObj.get("selfwinsprite").stopActions();
  Show({"selfwinsprite"}, false);
}

}  // namespace tableclient::crb
