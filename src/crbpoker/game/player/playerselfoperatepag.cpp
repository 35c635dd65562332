// A decision is open while the room model asks for it and none is on its way. A refusal opens it again.
#include "crbpoker/game/player/playerselfoperatepag.h"

#include <algorithm>
#include <utility>

#include "comm/centre/openrequests.h"
#include "comm/room/amount.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/countdown.h"
#include "comm/table/delayitem.h"
#include "comm/theme/tabletexts.h"
#include "crbpoker/game/net/crbrequests.h"
#include "crbpoker/game/player/anterange.h"
#include "crbpoker/game/player/playerselfpag.h"
#include "gameglobal.h"
#include "hub.h"
#include "stage/action.h"
#include "stage/controls.h"
#include "stage/sprite.h"

namespace tableclient::crb {
namespace {

using namespace TavorinCRB_pb;

constexpr int Local_JackpotTag = 1;  // of the glow that runs on the button
constexpr int Local_JackpotFrames = 10;
constexpr std::int64_t Local_LargestRoundAmount = 1'000'000'000'000'000;  // a double still holds every digit

}  // namespace

void playerselfoperatepag::Init() {
  const auto tDrag = [this](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiPoint) {
    OnScrollSlider(aiPhase, aiPoint);
  };
  const auto tProvider =
      Provide({{"OnContinueButton", [this] { OnContinueButton(); }},
               {"OnCrbShowSlider", [this] { OpenSlider(anterange(miGameRoom).InRange(lChip)); }},
               {"OnScrollSlider", tDrag},
               {"OnCrbDealMinButton", [this] { OpenSlider(anterange(miGameRoom).GetMin()); }},
               {"OnCrbDealMaxButton", [this] { OnDealMaxButton(); }},
               {"OnCrbRebetButton", [this] { OnRebetButton(); }},
               {"OnCrbJackpotButton", [this] { ChooseJackpot(!bJackPot); }},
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
  Show("btnrebet", false);  // until the first ante
  miCards.CreateAllBackCards();
}

void playerselfoperatepag::BeginAnew() {
  EndWarning();
  // Every seat has this panel, and begins anew with each new user. Only the own seat's has drawn a turn.
  if (miTurn) GetOpenRequests().Settle(Asked::Decision);
  miTurn.reset();
}

playerselfoperatepag::Decision playerselfoperatepag::GetDecision() const {
  if (IsUnsettled(Asked::Decision)) return Decision::None;
  if (RoomState() == CRB_ROOM_GAME_STATE_GAME_BET && UserState() == CRB_USER_GAME_STATE_BETTING) {
    return Decision::Ante;
  }
  if (RoomState() == CRB_ROOM_GAME_STATE_GAME_CHECK && UserState() == CRB_USER_GAME_STATE_CHECK) {
    return Decision::Raise;
  }
  return Decision::None;
}

void playerselfoperatepag::UpdateSelfOperateGameState() {
  Show("continuebutton", false);
  Show("operationnode", false);
  const Turn tTurn(miGameRoom.GetUserBettingIdByUuid(), UserState());
  const std::optional<Turn> tLastTurn = std::exchange(miTurn, tTurn);
  if (tLastTurn != tTurn) {
    EndWarning();
    bJackPot = true;
    CloseSlider();
    // The hand has gone on, whatever the answer will say.
    if (tLastTurn) GetOpenRequests().Settle(Asked::Decision);
  }
  miWasOnItsWay = IsUnsettled(Asked::Decision);
  UpdateBetInfoNode();
  miCards.Update();
  UpdateCountdownEffect();
  OnShowOperateButton();
}

bool playerselfoperatepag::CanOpenOperation() const {
  return GetDecision() != Decision::None && !miGameRoom.GetUserbInForcedBuyIn() && GetRemainTime() > 0;
}

void playerselfoperatepag::OnShowOperateButton() {
  if (!CanOpenOperation()) return;
  const bool tIsAnte = GetDecision() == Decision::Ante;
  Show("operationnode");
  Show("stagebetnode", tIsAnte);
  Show("stagechecknode", !tIsAnte);
  if (tIsAnte) StageBetShowOperation();
  UpdateDelayButton(miPagObj, miGameRoom.GetUserDelayPrice(), miThemeTables);  // shows it, with its price
}

void playerselfoperatepag::UpdateAntes() {
  if (!miPagObj.get("operationnode").visible()) return OnShowOperateButton();  // who had to buy in plays now
  if (GetDecision() == Decision::Ante) StageBetShowOperation();
}

void playerselfoperatepag::StageBetShowOperation() {
  const anterange tAntes(miGameRoom);
  // A button without an ante that the stack covers shows what it would stand for.
  const auto SetButton = [&](std::string_view aiButton, std::int64_t aiChip) {
    const std::int64_t tCovered = tAntes.ChipLimitCheck(aiChip);  // as much as the stack covers; 0: none
    SetAmount(aiButton, tCovered > 0 ? tCovered : aiChip);
    miPagObj.get<stage::Button>(aiButton).setEnabled(tCovered > 0);
  };
  SetButton("btnmax", tAntes.GetMax());
  SetButton("btnrebet", lLastChip);
  SetAmount("btnmin", tAntes.GetMin());
  SetText(miPagObj, "textchipmaxnew", SliderAmount(tAntes.GetChipBetMaxChip()));
  Show("btnjackpot", miGameRoom.IsJackpotPoolOpen());
  ChooseJackpot(bJackPot);
  if (miPagObj.get("chipsliderpanelnew").visible()) ShowSliderPercentByChip(tAntes.InRange(lChip));
}

void playerselfoperatepag::CloseSlider() {
  Show("chipsliderpanelnew", false);
  Show("btndeal", false);
  miPagObj.get<stage::Button>("btnchip").setEnabled(true);
}

void playerselfoperatepag::CloseOperation() {
  CloseSlider();
  Show("operationnode", false);
  Show("continuebutton", false);  // nobody should pay for time that is not needed any more
}

bool playerselfoperatepag::IsDealShown() const { return miPagObj.get("btndeal").shown(); }

// The ante.

void playerselfoperatepag::OpenSlider(std::int64_t aiChip) {
  Show("chipsliderpanelnew");
  Show("btndeal");
  miPagObj.get<stage::Button>("btnchip").setEnabled(false);  // it lies over Deal
  ShowSliderPercentByChip(aiChip);
}

void playerselfoperatepag::ShowSliderPercentByChip(std::int64_t aiChip) {
  lChip = aiChip;
  auto& tSlider = miPagObj.get<stage::Slider>("sldnew");  // stands upright: its width is its height
  const auto tShare = static_cast<float>(anterange(miGameRoom).ComputeSliderShare(aiChip));
  tSlider.setPercent(100 * tShare);
  miPagObj.get("textchipimgnew").setY(tSlider.position().y + tSlider.size().width * tShare);
  SetText(miPagObj, "textchipnew", SliderAmount(aiChip));
}

void playerselfoperatepag::OnScrollSlider(stage::Touch aiPhase, stage::Vec2 aiPoint) {
  const stage::Node& tThumb = miPagObj.get("textchipimgnew");
  const float tFinger = tThumb.parent()->toLocal(aiPoint).y;
  if (aiPhase == stage::Touch::Began) miThumbGrip = tThumb.position().y - tFinger;
  if (aiPhase != stage::Touch::Moved) return;
  const stage::Node& tSlider = miPagObj.get("sldnew");
  const float tShare = (tFinger + miThumbGrip - tSlider.position().y) / tSlider.size().width;
  ShowSliderPercentByChip(anterange(miGameRoom).ChipAt(std::clamp(tShare, 0.0f, 1.0f)));
}

void playerselfoperatepag::OnDealMaxButton() {
  const anterange tAntes(miGameRoom);
  if (const std::int64_t tChip = tAntes.ChipLimitCheck(tAntes.GetMax()); tChip > 0) OpenSlider(tChip);
}

void playerselfoperatepag::OnRebetButton() {
  const std::int64_t tChip = anterange(miGameRoom).ChipLimitCheck(lLastChip);
  if (tChip <= 0) return;
  ChooseJackpot(bLastJackpot);
  OpenSlider(tChip);
}

void playerselfoperatepag::ChooseJackpot(bool aiIsChosen) {
  bJackPot = aiIsChosen;
  PlayJackpotBtnAni(aiIsChosen);
}

void playerselfoperatepag::PlayJackpotBtnAni(bool aiIsGlowing) {
  const std::string& tPath = miThemeTables.Text("STR_TEXT_BTN_JACKPOT_PATH");
  auto& tSprite = miPagObj.get<stage::Sprite>("btnjackpotactnode");
  if (!aiIsGlowing) {
    tSprite.stopAction(Local_JackpotTag);
    tSprite.setFile(FormatText(tPath, 1));
  } else if (!tSprite.hasAction(Local_JackpotTag)) {
    stage::Animation tGlow{.secondsPerFrame = 0.1f};
    for (int tFrame = 2; tFrame <= Local_JackpotFrames; ++tFrame) {  // the first one says "not chosen"
      tGlow.frames.push_back(stage::loadFrame(FormatText(tPath, tFrame)));
    }
    tSprite.run(stage::forever(stage::animate(std::move(tGlow))), Local_JackpotTag);
  }
}

// What is sent.

void playerselfoperatepag::SendGameAction(const GameAction& aiAction) {
  crb::SendGameAction(miGameRoom, aiAction, miGameRoom.GetUserBettingIdByUuid().value_or(0));
  miWasOnItsWay = true;
  CloseOperation();
}

void playerselfoperatepag::OnDealButton() {
  if (GetDecision() != Decision::Ante) return;
  lLastChip = lChip;
  bLastJackpot = bJackPot;
  Show("btnrebet");
  const std::int64_t tPotAnte = bJackPot ? miGameRoom.GetPotAnte() : 0;
  SendGameAction({.miType = CRB_GAME_ACT_TYPE_BET, .miStacks = lChip, .miPotAnte = tPotAnte});
}

void playerselfoperatepag::OnRaiseButton() {
  if (GetDecision() != Decision::Raise) return;
  // The whole hand's stake. The panel doesn't know an ante that was placed before this table was opened.
  const std::int64_t tAnte = miGameRoom.GetUserBetInfoByUuid().miBetStacks;
  SendGameAction(
      {.miType = CRB_GAME_ACT_TYPE_RAISE, .miStacks = Amount(Exact{tAnte > 0 ? tAnte : lLastChip} * 3)});
}

void playerselfoperatepag::OnFoldButton() {
  if (GetDecision() == Decision::None) return;
  SendGameAction({.miType = CRB_GAME_ACT_TYPE_FOLD});
  stage::playEffect(SOUND_FILE_KEY_PFOLD);
}

void playerselfoperatepag::OnContinueButton() {
  miGameDesk.GetRequests().UseDelayItem(miGameRoom.GetUserBettingIdByUuid().value_or(0));
}

// The time.

std::int64_t playerselfoperatepag::GetRemainTime() const {
  return static_cast<std::int64_t>(GetSurplusAndAllTime(miSeat.GetTurnTime()).GetLeft());
}

void playerselfoperatepag::UpdateCountdownEffect() {
  const std::int64_t tSeconds = GetRemainTime();
  if (!miGameRoom.IsOperationStatus() || tSeconds <= 0) return;  // no own countdown runs
  const bool tIsCheck = RoomState() == CRB_ROOM_GAME_STATE_GAME_CHECK;
  CreateCountdownEffect(miPagObj.get(tIsCheck ? "btnfold" : "btnbetfold"),
                        {.miIcon = miThemeTables.Text("TIME_PROGRESS_ICON"), .miIsWidget = true},
                        miSeat.GetTurnTime(), miThemeTables);
  UpdateCountdownText(tSeconds);
}

void playerselfoperatepag::UpdateCountdownText(std::int64_t aiSeconds) {
  const std::string tText = std::to_string(aiSeconds) + "s";
  SetText(miPagObj, "btnbetfoldtime", tText);
  SetText(miPagObj, "btncheckfoldtime", tText);
}

void playerselfoperatepag::OnUpdate(float) {
  const bool tIsDealShown = IsDealShown();
  if (tIsDealShown != miWasDealShown) {  // the own seat's head makes room for the button
    miWasDealShown = tIsDealShown;
    miEventMgr.Dispatch({MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG, {}, ShowOrHide{!tIsDealShown}});
  }
  if (miWasOnItsWay != IsUnsettled(Asked::Decision))
    UpdateSelfOperateGameState();  // a refused decision is open again
  if (!miGameRoom.IsOperationStatus()) return miWarning.End();
  const std::int64_t tClock = Hub::GetLocationMilliTime() / 1000;
  if (tClock == miCountdownSecond) return;
  miCountdownSecond = tClock;
  UpdateCountdownText(GetRemainTime());
  UpdateWarning();
}

// Only who has bought time is warned of its end, also with a decision on its way: it may be refused.
void playerselfoperatepag::UpdateWarning() {
  if (miSeat.GetTurnTime().miDelayTime.value_or(0) > 0)
    miWarning.Update(static_cast<double>(GetRemainTime()));
}

void playerselfoperatepag::OnUpdateDelayTime() {
  if (miGameRoom.IsOperationStatus()) UpdateWarning();
  if (GetDecision() == Decision::None) return Show("continuebutton", false);
  OnShowOperateButton();  // a redraw may have closed it while the time was up
  UpdateCountdownEffect();
}

void playerselfoperatepag::OnUpdatePauseAndResume() {
  OnShowOperateButton();
  UpdateCountdownEffect();
}

// The hand.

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

// Counts as an animation that never ends, so that the result stays for as long as it may.
void playerselfoperatepag::OnGameResultAction(const GameResult& aiResult) {
  if (aiResult.miUuid != miGameRoom.GetUuid()) return;
  miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  if (!aiResult.miGameRoomInfo) return;
  for (const CrbUserGameInfoNet& tSeat : aiResult.miGameRoomInfo->vcrbusergameinfonet()) {
    if (tSeat.stuserinfo().uuid() != aiResult.miUuid || tSeat.igameresult() <= 0) continue;
    // Only a raise wins; it may still be on its way. A record without the state leaves it to the room model.
    const int tState = std::max(tSeat.ecrbusergamestate(), UserState());
    if (tState < CRB_USER_GAME_STATE_RAISE && !IsUnsettled(Asked::Decision)) continue;
    miEventMgr.NextDispatch(
        {MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG,
         {},
         WinOrLoss{aiResult.miUuid, tSeat.igameresult(), aiResult.miGameRoomInfo->lgamehandid()}});
  }
}

// A button shows what it bets: thousands only where two decimals tell all, and in one line however long.
void playerselfoperatepag::SetAmount(std::string_view aiButton, std::int64_t aiChip) {
  const bool tIsRound = !miGameRoom.IsCreditRoom() && aiChip % 10 == 0 && aiChip < Local_LargestRoundAmount;
  auto& tButton = miPagObj.get<stage::Button>(aiButton);
  stage::Text& tTitle = tButton.title();
  tTitle.setBox({});  // no width at which it breaks
  tTitle.setText(tIsRound ? G_Hub->GamegLobal->int64CoinToStr(aiChip) : SliderAmount(aiChip));
  tTitle.setScale(std::min(1.0f, 0.9f * tButton.size().width / tTitle.size().width));
}

std::string playerselfoperatepag::SliderAmount(std::int64_t aiChip) const {
  return miGameRoom.IsCreditRoom() ? HundredthsText(aiChip) : std::to_string(aiChip);
}

}  // namespace tableclient::crb
