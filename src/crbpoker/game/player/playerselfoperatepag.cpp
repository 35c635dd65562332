#include "crbpoker/game/player/playerselfoperatepag.h"

#include "comm/centre/openrequests.h"
#include "comm/room/amount.h"
#include "comm/table/delayitem.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/playernode.h"
#include "hub.h"
#include "stage/controls.h"

namespace tableclient::crb {

using namespace TavorinCRB_pb;

void playerselfoperatepag::Init() {
  const auto tDrag = [this](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiPoint) {
    miAnte.OnScrollSlider(aiPhase, aiPoint);
  };
  const auto tProvider = Provide({{"OnContinueButton", [this] { OnContinueButton(); }},
                                  {"OnCrbShowSlider", [this] { miAnte.OnShowSlider(); }},
                                  {"OnScrollSlider", tDrag},
                                  {"OnCrbDealMinButton", [this] { miAnte.OnDealMinButton(); }},
                                  {"OnCrbDealMaxButton", [this] { miAnte.OnDealMaxButton(); }},
                                  {"OnCrbRebetButton", [this] { miAnte.OnRebetButton(); }},
                                  {"OnCrbJackpotButton", [this] { miAnte.OnJackpotButton(); }},
                                  {"OnCrbDealButton", [this] { OnDealButton(); }},
                                  {"OnCrbFoldButton", [this] { OnFoldButton(); }},
                                  {"OnCrbRaiseButton", [this] { OnRaiseButton(); }}});
  miPagObj = LoadLayout("PLAYERSELF_OPERATE_NODE", tProvider);
  miPagObj.get("operationnode").addChild(LoadLayout("PLAYERSELF_BUTTON_NODE", tProvider).root);

  SetCaptions(miPagObj, miThemeTables,
              {{"btndeal", "STR_PLAYER_SELF_DEAL_TEXT"},
               {"btnmintxt", "STR_PLAYER_SELF_MIN_TEXT"},
               {"btnmaxtxt", "STR_PLAYER_SELF_MAX_TEXT"},
               {"rebettext", "STR_PLAYER_SELF_REBET_TEXT"},
               {"btnbetfoldtxt", "STR_PLAYER_SELF_FOLD_TEXT"},
               {"btncheckfoldtxt", "STR_PLAYER_SELF_FOLD_TEXT"},
               {"btnjackpottext", "STR_PLAYER_SELF_JACKPOT_TEXT"},
               {"btnraisetxt", "STR_PLAYER_SELF_RAISE_TEXT"}});
  miCards.CreateAllBackCards();
}

void playerselfoperatepag::EndTurn() {
  EndWarning();
  if (!miTurn) return;  // not the own user's seat: the decision on its way was taken at another one
  miTurn.reset();
  GetOpenRequests().Settle(Asked::Decision);  // the hand has gone on, whatever the answer will say
}

playerselfoperatepag::Decision playerselfoperatepag::GetDecision() const {
  if (IsUnsettled(Asked::Decision)) return Decision::None;
  if (RoomState() == CRB_ROOM_GAME_STATE_GAME_BET && UserState() == CRB_USER_GAME_STATE_BETTING)
    return Decision::Ante;
  if (RoomState() == CRB_ROOM_GAME_STATE_GAME_CHECK && UserState() == CRB_USER_GAME_STATE_CHECK)
    return Decision::Raise;
  return Decision::None;
}

void playerselfoperatepag::UpdateSelfOperateGameState() {
  const Turn tTurn(miGameRoom.GetUserBettingIdByUuid(), UserState());
  if (miTurn != tTurn) {  // the server has accepted a decision, or another one is due
    EndTurn();
    miTurn = tTurn;
    miAnte.Begin();
  }
  miWasDecisionSent = IsUnsettled(Asked::Decision);
  UpdateBetInfoNode();
  miCards.Update();
  UpdateCountdownEffect();
  Show("operationnode", CanOpenOperation());
  OnShowOperateButton();
  TellOfDealButton();
}

bool playerselfoperatepag::CanOpenOperation() const {
  return GetDecision() != Decision::None && !miGameRoom.GetUserbInForcedBuyIn() && GetRemainTime() > 0;
}

void playerselfoperatepag::OnShowOperateButton() {
  // What is open stays, though the client may count no time left: a pause's end may name no new start.
  const bool tIsOpen = miPagObj.get("operationnode").visible() && GetDecision() != Decision::None;
  const bool tCanDecide = tIsOpen || CanOpenOperation();
  Show("operationnode", tCanDecide);
  if (!tCanDecide) return Show("continuebutton", false);  // it buys time for a decision
  const bool tIsAnte = GetDecision() == Decision::Ante;
  Show("stagebetnode", tIsAnte);
  Show("stagechecknode", !tIsAnte);
  if (tIsAnte) miAnte.StageBetShowOperation();
  UpdateDelayButton(miPagObj, miGameRoom.GetUserDelayPrice(), miThemeTables);  // shows "continuebutton"
}

void playerselfoperatepag::SendGameAction(const GameAction& aiAction) {
  crb::SendGameAction(miGameRoom, aiAction, miGameRoom.GetUserBettingIdByUuid().value_or(0));
  miWasDecisionSent = true;
  miAnte.CloseSlider();
  OnShowOperateButton();  // hides the buttons until the server has answered
}

void playerselfoperatepag::OnDealButton() {
  if (GetDecision() != Decision::Ante) return;
  const auto [tChip, tPotAnte] = miAnte.Take();
  SendGameAction({.miType = CRB_GAME_ACT_TYPE_BET, .miStacks = tChip, .miPotAnte = tPotAnte});
}

void playerselfoperatepag::OnRaiseButton() {
  if (GetDecision() != Decision::Raise) return;
  // The whole hand's stake: three antes. The room's record may still lack the ante that was just placed here.
  const std::int64_t tAnte = miGameRoom.GetUserBetInfoByUuid().miBetStacks;
  SendGameAction({.miType = CRB_GAME_ACT_TYPE_RAISE,
                  .miStacks = Amount(Exact{tAnte > 0 ? tAnte : miAnte.GetLast()} * 3)});
}

void playerselfoperatepag::OnFoldButton() {
  if (GetDecision() == Decision::None) return;
  SendGameAction({.miType = CRB_GAME_ACT_TYPE_FOLD});
  stage::playEffect(SOUND_FILE_KEY_PFOLD);
}

void playerselfoperatepag::OnContinueButton() {
  miGameDesk.GetRequests().UseDelayItem(miGameRoom.GetUserBettingIdByUuid().value_or(0));
}

std::int64_t playerselfoperatepag::GetRemainTime() const {
  return static_cast<std::int64_t>(GetSurplusAndAllTime(miGetTurnTime()).GetLeft());
}

void playerselfoperatepag::UpdateCountdownEffect() {
  if (!IsCountingDown()) return;
  // Each decision has a Fold button of its own.
  const bool tIsRaise = RoomState() == CRB_ROOM_GAME_STATE_GAME_CHECK;
  CreateCountdownEffect(miPagObj.get(tIsRaise ? "btnfold" : "btnbetfold"),
                        {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
                        miGetTurnTime(), miThemeTables);
  UpdateCountdownText(GetRemainTime());
}

void playerselfoperatepag::UpdateCountdownText(std::int64_t aiSeconds) {
  const std::string tText = std::to_string(aiSeconds) + "s";
  SetText(miPagObj, "btnbetfoldtime", tText);
  SetText(miPagObj, "btncheckfoldtime", tText);
}

void playerselfoperatepag::TellOfDealButton() {
  if (stage::assign(miWasDealShown, miPagObj.get("btndeal").shown()))
    miEventMgr.Dispatch({MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG, {}, ShowOrHide{!miWasDealShown}});
}

void playerselfoperatepag::OnUpdate(float) {
  TellOfDealButton();  // a tap may have opened or closed the slider, which has that button
  // The server has answered the decision. If it has refused that, the buttons come back.
  if (miWasDecisionSent != IsUnsettled(Asked::Decision)) UpdateSelfOperateGameState();
  if (!IsCountingDown()) return EndWarning();
  const std::int64_t tClock = Hub::GetLocationMilliTime() / 1000;
  if (tClock == miCountdownSecond) return;
  miCountdownSecond = tClock;
  UpdateCountdownText(GetRemainTime());
  UpdateWarning();
}

// Given: only bought time ends with a warning, also while a decision is on its way, which may be refused.
void playerselfoperatepag::UpdateWarning() {
  if (miGetTurnTime().miDelayTime.value_or(0) > 0) miWarning.Update(static_cast<double>(GetRemainTime()));
}

void playerselfoperatepag::OnUpdateDelayTime() {
  miWarning.OnBought(miGetTurnTime());
  OnUpdatePauseAndResume();
}

void playerselfoperatepag::OnUpdatePauseAndResume() {
  OnShowOperateButton();
  UpdateCountdownEffect();
}

void playerselfoperatepag::UpdateBetInfoNode() {
  const BetBadge tBadge = BadgeOf(UserState());
  const int tState = RoomState();
  Show("betinfobg",
       tBadge.miText && tState >= CRB_ROOM_GAME_STATE_GAME_BET && tState <= CRB_ROOM_GAME_STATE_GAME_RESULT);
  if (!tBadge.miText) return;
  SetText(miPagObj, "betinfotxt", miThemeTables.Text(tBadge.miText));
  miPagObj.get<stage::Image>("betinfobg").setFile(miThemeTables.Text(tBadge.miImage));
}

void playerselfoperatepag::OnGameStartDealCardsAction(const DealCards& aiDeal) {
  if (aiDeal.miUuid == miGameRoom.GetUuid()) miCards.Deal(aiDeal);
}

void playerselfoperatepag::OnFoldCardFlyAction(const FoldCards& aiFold) {
  if (aiFold.miUuid != miGameRoom.GetUuid()) return;
  Show("betinfobg", false);
  miCards.Fold(aiFold);
}

// The dealer's cards lie open. If the own user has won, his seat hears of that, and may celebrate.
void playerselfoperatepag::OnGameResultAction(const GameResult& aiResult) {
  if (aiResult.miUuid != miGameRoom.GetUuid()) return;
  // No DelAnimationNum follows, so the result stays until its state's time limit.
  miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  if (!aiResult.miGameRoomInfo) return;
  const auto& tSeats = aiResult.miGameRoomInfo->vcrbusergameinfonet();
  const auto tOwn = std::ranges::find_if(tSeats, [&](const CrbUserGameInfoNet& aiSeat) {
    return aiSeat.stuserinfo().uuid() == aiResult.miUuid;
  });
  if (tOwn == tSeats.end() || tOwn->igameresult() <= 0) return;
  // Given: only who has raised or folded celebrates. These are the last two user states. Where the result's
  // record lacks the state, the room model may have it, or the decision is still on its way to the server.
  const bool tHasDecided = tOwn->ecrbusergamestate() >= CRB_USER_GAME_STATE_RAISE ||
                           UserState() >= CRB_USER_GAME_STATE_RAISE || IsUnsettled(Asked::Decision);
  if (!tHasDecided) return;
  miEventMgr.NextDispatch(
      {MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG,
       {},
       WinOrLoss{aiResult.miUuid, tOwn->igameresult(), aiResult.miGameRoomInfo->lgamehandid()}});
}

}  // namespace tableclient::crb
