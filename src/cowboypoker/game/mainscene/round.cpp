#include "cowboypoker/game/mainscene/round.h"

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
  miOwnResults = aiFormer.miOwnResults;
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
  const bool tIsStreakLost = miOwnResults.CountMissed(miTable.miGameRoom, miOwnBetting.GetBetHandId());
  if (tIsStreakLost) miSelfPagObj.ClearContinousWinAnimation();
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
  miHistory.UpdatePailuNode();     // the dots of the last results
  miSettlement.CheckDealerBoom();  // if the bank has run dry, plays that, and then the room ends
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
  miClock.PlayStopBettingAnimation();  // unless the countdown has ended, and played it
  miOwnResults.Count(miTable.miGameRoom, aiResult);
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
  if (miOwnResults.TakeBigWin(miTable.miGameRoom)) miSettlement.PlayAnimMyBigWin();
  miHistory.UpdatePailuNode();
}

void Round::EndPayout() {
  miCoins.Sweep();
  miTable.miGameRoom.miOwnWin.PayOut();                                  // from now on the own chips have it
  miEventMgr.Dispatch({GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG});  // shows them
  miSelfPagObj.GetOperatePag().OfferGears(miTable.miGameRoom.GetFreeChips());
  const int tStreak = miOwnResults.GetStreak();
  tStreak > 1 ? miSelfPagObj.ShowContinousWinAnimation(tStreak) : miSelfPagObj.ClearContinousWinAnimation();
  if (const GameResult* tResult = miOwnResults.GetShown(miTable.miGameRoom)) {
    if (tResult->miMyWinChips > 0) miSelfPagObj.ShowMyWinChipsAnimation(tResult->miMyWinChips);
    for (const auto& tSeat : miTopPlayers.Seats()) {
      const auto tWin = tResult->miUserWinChipsList.find(tSeat->GetUuid());
      tSeat->ShowWinChips(tWin == tResult->miUserWinChipsList.end() ? 0 : tWin->second);
    }
  }
  miSettlement.CheckDealerBoom();
}

}  // namespace tableclient::cowboy
