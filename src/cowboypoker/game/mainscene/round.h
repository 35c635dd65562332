// Plays the hands on the table scene. A hand has three states: the deal, the betting and the result. An event
// begins each; by then the room model has its record. The result ends with the payout: coins fly to the
// winners, and only then do the own chips show the win. A redraw (on entering, after a reconnection, in a
// changed view) shows the state as it stands, and plays only the payout, from its beginning.
#pragma once

#include "cowboypoker/game/mainscene/bettingclock.h"
#include "cowboypoker/game/mainscene/duel.h"
#include "cowboypoker/game/mainscene/history.h"
#include "cowboypoker/game/mainscene/otherbets.h"
#include "cowboypoker/game/mainscene/ownbetting.h"
#include "cowboypoker/game/mainscene/settlement.h"
#include "cowboypoker/game/player/playerselfpag.h"

namespace tableclient::cowboy {

class Round {
 public:
  // Draws the room as it stands, and listens from then on.
  Round(Table& aiTable, const TableFit& aiFit);
  ~Round();
  // When the window has another shape. If the player turns the table, gamedeskcowboy::GoOnFrom runs instead.
  void TakeOver(const Round& aiFormer);
  void Update();

 private:
  void OnEnterGameRoom(const EventData&);  // the redraw
  void OnRoundStartDealCards(const DealCards& aiCards);
  void OnBettingStart(const EventData&);
  void OnOtherPlayersBet(const OthersBets& aiBatch);
  void OnGameResult(const GameResult& aiResult);
  void OnDoMyBetResponse(const BetAnswer& aiAnswer) { miOwnBetting.OnDoMyBetResponse(aiAnswer); }
  void OnRecvNHandsHistory(const HandHistory& aiHands) { miHistory.OnRecvNHandsHistory(aiHands); }
  void OnUpdateHeadImg(const ChangedUser& aiUser) { miOtherBets.OnUpdateHeadImg(aiUser.miUuid); }

  void CreatePlayerNode();
  void ClearAllAnimationsForNewRound();  // for a deal, and for every redraw
  void ClearTable();                     // the same, but an animation that fills the screen plays on
  void UpdateOtherPlayerInfo();

  // What a hand has brought the own user.
  void TakeResult(const GameResult& aiResult);  // keeps it for the payout, and counts it for the streak
  void CatchUpOnResult();                       // takes the one that came by no event
  void LeaveLastResult();  // before the table is cleared: pays out, unless the result is still on show

  // The pieces of a redraw. The first three draw only what belongs to the room's state.
  void DirectUpdateBetArea();
  void DirectUpdateCountDown();
  void DirectUpdatePokerType();
  void DirectUpdateExtraInfo();
  void DirectUpdateDebugInfo();

  void PlayBettingCountDownTimerAnimation();  // opens the betting, until StopBetting
  void StopBetting();
  void PlayGameResultAnimation(const GameResult& aiResult);
  void PlayWinBetAreaAnimation();  // the payout: marks the winning cells, and has the next two follow
  void PlayWinFlyCoinAnimation();
  void EndPayout();

  Table& miTable;
  EventMgr& miEventMgr;
  BetCells miCells;
  Coins miCoins;
  TableCards miCards;
  Duel miDuel;
  BettingClock miClock;
  TopPlayers miTopPlayers;
  OtherBets miOtherBets;
  playerselfpag miSelfPagObj;
  OwnBetting miOwnBetting;
  Settlement miSettlement;
  History miHistory;
  stage::Node& miPayoutTimeline;
  std::optional<GameResult> miShownResult;  // for its payout
  std::int64_t miTakenHandId = 0;           // the last hand whose result was taken: each counts once
  int miContinousWinCount = 0;              // in the streak, the hands that the own user has won in a row
};

}  // namespace tableclient::cowboy
