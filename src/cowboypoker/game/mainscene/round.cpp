#include "cowboypoker/game/mainscene/round.h"

#include <utility>

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;
constexpr float Local_PayoutSeconds = 0.5f;  // before the coins leave, and for their way
}  // namespace

Round::Round(Table& aiTable, const TableFit& aiFit)
    : miTable(aiTable),
      miEventMgr(aiTable.miGameDesk.GetEventMgr()),
      miCells(aiTable, aiFit, [this](const BetCell& aiCell) { miOwnBetting.OnBetButton(aiCell); }),
      miCoins(aiTable, miCells),
      miCards(aiTable),
      miDuel(aiTable),
      miClock(aiTable),
      miTopPlayers(aiTable, aiFit),
      miOtherBets(aiTable, aiFit, miCells, miCoins, miTopPlayers),
      miSelfPagObj(aiTable, aiFit),
      miOwnBetting(aiTable, miCells, miCoins, miSelfPagObj.GetOperatePag()),
      miSettlement(aiTable, miCells),
      miHistory(aiTable, miCells),
      miPayoutTimeline(aiTable.NewTimeline()) {
  CreatePlayerNode();
  OnEnterGameRoom({});
  miSelfPagObj.UpdateSelfGameState();
  miEventMgr.Listen(GAME_MSG_ENTER_GAME_ROOM_MSG, this, &Round::OnEnterGameRoom);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_START_MSG, this, &Round::OnBettingStart);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_DEAL_CARDS_MSG, this, &Round::OnRoundStartDealCards);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_OTHER_MSG, this, &Round::OnOtherPlayersBet);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, this, &Round::OnGameResult);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG, this, &Round::OnDoMyBetResponse);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RECV_N_HAND_HISTORY_MSG, this, &Round::OnRecvNHandsHistory);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &Round::OnUpdateHeadImg);
}

void Round::TakeOver(const Round& aiFormer) {
  miShownResult = aiFormer.miShownResult;
  miTakenHandId = aiFormer.miTakenHandId;
  miContinousWinCount = aiFormer.miContinousWinCount;
  miSelfPagObj.KeepStreak(aiFormer.miSelfPagObj);
  miOwnBetting.TakeOver(aiFormer.miOwnBetting);
  miHistory.TakeOver(aiFormer.miHistory);
}

Round::~Round() { miEventMgr.RemoveListenFromObj(this); }

void Round::CreatePlayerNode() {
  miTable.miPagObj.get("bottompanel").addChild(miSelfPagObj.GetRootNode()->shared_from_this());
  miSelfPagObj.SetPlayerUuid(miTable.miGameRoom.GetUuid());
}

void Round::Update() {
  miCoins.NextFrame();
  miSelfPagObj.Update();
  miOwnBetting.Update();
  miHistory.Update();
  if (miClock.Update()) StopBetting();
}

void Round::ClearAllAnimationsForNewRound() {
  ClearTable();
  miSettlement.HideFullScreen();
}

void Round::ClearTable() {
  miPayoutTimeline.stopActions();  // it would sweep the next hand's coins away
  miSettlement.ClearMarks();
  miDuel.Reset();
  miCards.resetAllCardsToBack();
  miClock.Clear();
  miCells.Clear();
  miOtherBets.Clear();
  miOwnBetting.DropUnsureRepeat();  // asks the coins which bets are unanswered
  miCoins.Clear();
  miSelfPagObj.ClearMyWinChipsAnimation();
}

void Round::TakeResult(const GameResult& aiResult) {
  miShownResult = aiResult;
  const std::int64_t tHandId = miTable.Room().ihandid();
  const bool tIsNew = miTakenHandId != tHandId;  // else a redraw has taken the result before its event came
  miTakenHandId = tHandId;
  const bool tHasSatOut = aiResult.miMyWinChips == 0 && miTable.miGameRoom.GetMyBetInfos().empty();
  if (tIsNew && !tHasSatOut) miContinousWinCount = aiResult.miMyWinChips > 0 ? miContinousWinCount + 1 : 0;
}

// While the app was away, the last hand with own bets may have ended without its event.
void Round::CatchUpOnResult() {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const std::int64_t tBetHandId = miOwnBetting.GetBetHandId();
  if (tBetHandId <= miTakenHandId) return;   // the result of that hand was taken
  if (tBetHandId < tRoom.GetGameHandId()) {  // whether he won is never told now: the streak ends
    miContinousWinCount = 0;
    miSelfPagObj.ClearContinousWinAnimation();
  } else if (tBetHandId == tRoom.GetGameHandId() && tRoom.GetGameRoomState() == GAME_STATE_RESULT) {
    const auto tWin = tRoom.miOwnWin.GetWin(tRoom, tRoom.GetGameRoomInfo());
    TakeResult({.miMyWinChips = tWin ? tWin->miChips : -1});  // -1: he has left the game; it ends the streak
  }
}

void Round::LeaveLastResult() {
  CatchUpOnResult();
  gameroomcowboy& tRoom = miTable.miGameRoom;
  const bool tIsOnShow =
      tRoom.GetGameRoomState() == GAME_STATE_RESULT && tRoom.GetGameHandId() == miTakenHandId;
  if (tIsOnShow) return;  // this is a redraw, which begins the payout anew
  miShownResult.reset();
  tRoom.miOwnWin.PayOut();  // his chips show the win now, even if its coins have not flown
}

void Round::UpdateOtherPlayerInfo() {
  miTopPlayers.UpdateOtherPlayerInfo();
  miSelfPagObj.UpdateMySelfShensuanziOrDafuhao();  // the badge of who wins most often, or has bet most
}

void Round::OnEnterGameRoom(const EventData&) {
  LeaveLastResult();
  ClearAllAnimationsForNewRound();
  miCards.DirectUpdateAllCards();
  UpdateOtherPlayerInfo();  // before the coins, of which the best predictor's are tinted
  DirectUpdateBetArea();
  DirectUpdateCountDown();
  DirectUpdatePokerType();
  miHistory.UpdatePailuNode();  // the dots of the last results
  miSettlement.CheckDealerBoom();
  DirectUpdateExtraInfo();
  DirectUpdateDebugInfo();
  miOwnBetting.StartTiming(/*aiIsFromBettingStart=*/false);  // each bet tells the server the time since now
}

void Round::DirectUpdateBetArea() {
  const int tState = miTable.Room().egamestate();
  if (tState != GAME_STATE_BETTING && tState != GAME_STATE_RESULT) return;
  miCoins.LayMissing(Coins::Whose::All);
  miCells.UpdateAllBetNum();
  miOwnBetting.UpdateMyBetNum();
  if (tState == GAME_STATE_RESULT) PlayWinBetAreaAnimation();
}

void Round::DirectUpdateCountDown() {
  const int tState = miTable.Room().egamestate();
  if (tState == GAME_STATE_PREFLOP) miClock.ShowBettingStart();
  if (tState == GAME_STATE_BETTING) PlayBettingCountDownTimerAnimation();
}

void Round::DirectUpdatePokerType() {
  if (miTable.Room().egamestate() == GAME_STATE_RESULT)
    miDuel.HighlightBoyAndGirl(miCards.ShowMaxPokerType());
}

void Round::DirectUpdateExtraInfo() {
  SetText(miTable.miPagObj, "roomname_text", miTable.miGameRoom.GetGameRoomName());
}

void Round::DirectUpdateDebugInfo() {
  SetText(miTable.miPagObj, "debug_text",
          fmt::format("HandId:{}, BankChip:{}", miTable.Room().ihandid(),
                      miTable.Room().stcowboybankinfo().lcurrentbankchips()));
}

void Round::OnRoundStartDealCards(const DealCards& aiCards) {
  LeaveLastResult();
  ClearAllAnimationsForNewRound();
  const int tFirst = aiCards.miPublicCardList.empty() ? -1 : aiCards.miPublicCardList.front();
  miDuel.PlayVSAnimation([this, tFirst] { miCards.PlayDealCardsAnimation(tFirst); });
  miClock.PlayBettingStartAnimation();
  UpdateOtherPlayerInfo();
  miHistory.OnNewHand();
  DirectUpdateDebugInfo();
  miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});  // redraws the own seat
}

void Round::OnBettingStart(const EventData&) {
  miOwnBetting.StartTiming(/*aiIsFromBettingStart=*/true);
  LeaveLastResult();  // as the deal has done, unless it was missed
  ClearTable();       // the deal may still be playing
  miCards.DirectUpdateAllCards();
  PlayBettingCountDownTimerAnimation();
  miSelfPagObj.GetOperatePag().ResetOperateButtons();
}

void Round::PlayBettingCountDownTimerAnimation() {
  miClock.StartCountdown();
  miTable.miCanDoBet = true;
}

void Round::OnOtherPlayersBet(const OthersBets& aiBatch) {
  // The app was away just as the betting began.
  if (!miClock.HasStartedInThisHand()) return OnEnterGameRoom({});
  if (miTable.miCanDoBet) miOtherBets.AddToOtherPlayersBetAnimationList(aiBatch);
  miCells.UpdateAllBetNum();
  miOwnBetting.UpdateMyBetNum();
}

void Round::StopBetting() {
  miTable.miCanDoBet = false;
  miOtherBets.Stop();
}

void Round::OnGameResult(const GameResult& aiResult) {
  miClock.PlayStopBettingAnimation();
  TakeResult(aiResult);
  PlayGameResultAnimation(aiResult);
}

void Round::PlayGameResultAnimation(const GameResult& aiResult) {
  StopBetting();
  // This animation is never reported as ended, so that the result stays for all of its time.
  miTable.miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  miClock.HideCountdown();
  miPayoutTimeline.stopActions();
  miCoins.LayMissing(Coins::Whose::All);  // of bets that no event has told
  miCells.UpdateAllBetNum();
  miOwnBetting.UpdateMyBetNum();
  miCards.PlayFlipCardsAnimation([this] {
    const Winners tWinners = miCards.ShowMaxPokerType();
    miDuel.HighlightBoyAndGirl(tWinners);
    miDuel.PlayBoyAndGirlWinAnim(tWinners);
    miSettlement.PlayRareWins();
    PlayWinBetAreaAnimation();
  });
}

void Round::PlayWinBetAreaAnimation() {
  miSettlement.MarkWinners();
  miPayoutTimeline.run(stage::sequence(After(Local_PayoutSeconds, [this] { PlayWinFlyCoinAnimation(); }),
                                       After(Local_PayoutSeconds, [this] { EndPayout(); })));
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG});  // for an open trend map
  miHistory.UpdateNHandResultEveryRound();
}

void Round::PlayWinFlyCoinAnimation() {
  for (BetCell& tCell : miCells) tCell.HideMyAmount();
  const stage::Vec2 tOutside = miTable.StandingsPoint();
  miCoins.PayOut(Local_PayoutSeconds, [&](std::int64_t aiUuid) {
    if (aiUuid == miTable.miGameRoom.GetUuid())
      return miCoins.FromScreen(miSelfPagObj.GetHeadNode().toScreen({}));
    const playerotherpag* tSeat = miTopPlayers.FindSeat(aiUuid);
    return miCoins.FromScreen(tSeat ? tSeat->GetRootNode()->toScreen({}) : tOutside);
  });
  // Once, however often the payout begins anew.
  if (miShownResult && std::exchange(miShownResult->miIsMyBigWin, false)) miSettlement.PlayAnimMyBigWin();
  miHistory.UpdatePailuNode();
}

void Round::EndPayout() {
  miCoins.Sweep();
  miTable.miGameRoom.miOwnWin.PayOut();                                  // the own chips have it from now on
  miEventMgr.Dispatch({GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG});  // shows them
  miSelfPagObj.GetOperatePag().UpdateBetGearStatus(miTable.miGameRoom.GetFreeChips());
  miContinousWinCount > 1 ? miSelfPagObj.ShowContinousWinAnimation(miContinousWinCount)
                          : miSelfPagObj.ClearContinousWinAnimation();
  if (miShownResult) {
    if (miShownResult->miMyWinChips > 0) miSelfPagObj.ShowMyWinChipsAnimation(miShownResult->miMyWinChips);
    for (const auto& tSeat : miTopPlayers.Seats()) {
      const auto tWin = miShownResult->miUserWinChipsList.find(tSeat->GetUuid());
      tSeat->ShowWinChips(tWin == miShownResult->miUserWinChipsList.end() ? 0 : tWin->second);
    }
  }
  miSettlement.CheckDealerBoom();
}

}  // namespace tableclient::cowboy
