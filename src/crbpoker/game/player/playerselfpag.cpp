// Shown only while the own user sits here, so what it asks the room model for is the own user's.
#include "crbpoker/game/player/playerselfpag.h"

#include "comm/table/actionutil.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "stage/action.h"

namespace tableclient::crb {

using namespace TavorinCRB_pb;

constexpr int Local_Won = 1;  // given: of the wins, all results above 0, this one alone is celebrated
constexpr int Local_WinFrames = 6;
constexpr float Local_WinDelay = 1.5f;  // seconds: the dealer's cards are seen first

void playerselfpag::Init() {
  CreateLayout("PLAYERSELF_NODE");
  Show({"selfwinsprite", "nametext"}, false);  // given: no own name
  miOperatePag.Init();
  miPagObj.get("operatenode").addChild(miOperatePag.GetRootNode()->shared_from_this());
}

void playerselfpag::OnExit() {
  playernode::OnExit();
  miOperatePag.EndWarning();
  miOperatePag.OnExit();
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

void playerselfpag::UpdateGameState() {
  UpdateHead();
  playernode::UpdateStack();  // without the panel's buttons, which are drawn below
  const bool tIsInHand = miGameRoom.GetUserGameStateByUuid() >= CRB_USER_GAME_STATE_BETTING ||
                         !miGameRoom.GetUserCardsByUuid().empty();
  if (!tIsInHand) ForgetHand();  // he may have left this seat with cards on it, and taken it again
  UpdateResult();
  miOperatePag.UpdateSelfOperateGameState();
}

// The scores show in the room's state "result". The win effect is ahead of them: it begins while the result
// is played, when the room model still says "check".
void playerselfpag::UpdateResult() {
  const auto tState = miGameRoom.GetGameRoomState();
  const bool tIsResult = tState == CRB_ROOM_GAME_STATE_GAME_RESULT;
  if (!tIsResult && tState != CRB_ROOM_GAME_STATE_GAME_CHECK) StopWinEffect();

  Show({"victoryscoretext", "typescoretext", "jackpotwinnode"}, false);
  const bool tHadCards = miGameRoom.GetUserCardsByUuid().size() >= cardrow::Cards;  // no fold at the ante
  if (!tIsResult || !tHadCards) return;
  SetText(miPagObj, "victoryscoretext", ScoreText(miGameRoom.GetUserResultScore()));
  SetText(miPagObj, "typescoretext", ConvertTypeToString(miThemeTables, miGameRoom.GetUserResultType()));
  Show({"victoryscoretext", "typescoretext"});
  const std::int64_t tJackpot = miGameRoom.GetUserResultWinJackpot();
  SetText(miPagObj, "jackpotwintext", ScoreText(tJackpot));
  Show({"jackpotwinnode"}, tJackpot > 0);
}

void playerselfpag::UpdateStack() {
  playernode::UpdateStack();
  miOperatePag.OnShowOperateButton();  // its buttons: what the player can bet depends on the stack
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

// The Deal button lies where the own head is, so only one of them is shown.
void playerselfpag::OnShowHeadIcon(const EventData& aiData) {
  const auto* tShow = aiData.as<ShowOrHide>();
  Show({"headiconimage", "headbutton"}, !tShow || tShow->miIsShow);
}

void playerselfpag::OnUpdateOperationStack(const EventData& aiData) {
  if (const auto* tAction = aiData.as<OwnAction>()) ShowStack(tAction->lRemainStacks);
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
