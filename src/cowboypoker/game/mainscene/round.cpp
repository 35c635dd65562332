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
  LeaveLastResult();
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
  // If a redraw has shown this result before its event came, it is counted already.
  const std::int64_t tHandId = miTable.Room().ihandid();
  if (std::exchange(miTakenHandId, tHandId) == tHandId) return;
  const bool tHasSatOut = aiResult.miMyWinChips == 0 && miTable.miGameRoom.GetMyBetInfos().empty();
  if (!tHasSatOut) miContinousWinCount = aiResult.miMyWinChips > 0 ? miContinousWinCount + 1 : 0;
}

// If the app was away as the hand of the last own bets ended, no event has told what that hand has brought.
void Round::CatchUpOnResult() {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const std::int64_t tBetHandId = miOwnBetting.GetBetHandId();  // the hand of the last own bets
  const std::int64_t tShownHandId = tRoom.GetGameHandId();
  if (tBetHandId <= miTakenHandId) return;  // its result is counted already
  if (tBetHandId < tShownHandId) {          // nothing tells any more whether he has won: the streak ends
    miContinousWinCount = 0;
    miSelfPagObj.ClearContinousWinAnimation();
  } else if (tBetHandId == tShownHandId && tRoom.GetGameRoomState() == GAME_STATE_RESULT) {
    const auto tWin = tRoom.miOwnWin.GetWin(tRoom, tRoom.GetGameRoomInfo());
    TakeResult({.miMyWinChips = tWin ? tWin->miChips : -1});  // -1: he has left the game; it ends the streak
  }
}

// The table is about to be cleared. If the room has gone on to another hand, the last result is done with.
// Else this is a redraw in the midst of a result, whose payout begins anew.
void Round::LeaveLastResult() {
  CatchUpOnResult();  // a result that no event has told is counted first
  gameroomcowboy& tRoom = miTable.miGameRoom;
  const bool tIsStillOnShow =
      tRoom.GetGameRoomState() == GAME_STATE_RESULT && tRoom.GetGameHandId() == miTakenHandId;
  if (tIsStillOnShow) return;
  miShownResult.reset();
  tRoom.miOwnWin.PayOut();  // his chips show the win now, even if its coins have not flown
}

void Round::UpdateOtherPlayerInfo() {
  miTopPlayers.UpdateOtherPlayerInfo();
  miSelfPagObj.UpdateMySelfShensuanziOrDafuhao();  // the badge of who wins most often, or has bet most
}

void Round::OnEnterGameRoom(const EventData&) {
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
  miOwnBetting.StartTiming(/*aiIsFromBettingStart=*/false);  // bets tell the server how old this redraw is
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
  ClearTable();  // the deal may still be playing, or was missed
  miCards.DirectUpdateAllCards();
  PlayBettingCountDownTimerAnimation();
  miSelfPagObj.GetOperatePag().ResetOperateButtons();
}

void Round::PlayBettingCountDownTimerAnimation() {
  miClock.StartCountdown();
  miTable.miCanDoBet = true;
}

void Round::OnOtherPlayersBet(const OthersBets& aiBatch) {
  // The app was away as the betting began, so OnBettingStart never ran: a redraw starts the countdown.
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
  // Keeps the hand's next state waiting. No DelAnimationNum follows, so the result stays for all of its time.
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
  // A redraw begins the payout anew, but a big win fills the screen only once.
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
  if (miShownResult) {  // there may be none after a redraw, if no event has told this result
    if (miShownResult->miMyWinChips > 0) miSelfPagObj.ShowMyWinChipsAnimation(miShownResult->miMyWinChips);
    for (const auto& tSeat : miTopPlayers.Seats()) {
      const auto tWin = miShownResult->miUserWinChipsList.find(tSeat->GetUuid());
      tSeat->ShowWinChips(tWin == miShownResult->miUserWinChipsList.end() ? 0 : tWin->second);
    }
  }
  miSettlement.CheckDealerBoom();
}

}  // namespace tableclient::cowboy
