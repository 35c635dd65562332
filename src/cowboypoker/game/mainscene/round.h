// Plays the hands on the table scene. Each state of a hand begins with an event from
// roomstate/roomstates.cpp; by then the room model has its record:
//
//   the deal      OnRoundStartDealCards clears the table, and deals the cards.
//   the betting   OnBettingStart starts the countdown. At its end StopBetting closes the cells.
//   the result    OnGameResult turns the cards over. Then comes the payout: PlayWinBetAreaAnimation marks the
//                 winning cells, coins fly to the winners, and EndPayout lets the own chips show the win.
//
// A redraw, OnEnterGameRoom (on entering, after a reconnection, in a changed view), shows the state as it
// stands, and plays only the payout, from its beginning, and the end of a bank that has run dry.
#pragma once

#include "cowboypoker/game/mainscene/bettingclock.h"
#include "cowboypoker/game/mainscene/duel.h"
#include "cowboypoker/game/mainscene/history.h"
#include "cowboypoker/game/mainscene/otherbets.h"
#include "cowboypoker/game/mainscene/ownbetting.h"
#include "cowboypoker/game/mainscene/ownresults.h"
#include "cowboypoker/game/mainscene/settlement.h"
#include "cowboypoker/game/player/playerselfpag.h"

namespace tableclient::cowboy {

class Round {
 public:
  // Draws the room as it stands, and listens from then on.
  Round(Table& aiTable, const TableFit& aiFit);
  ~Round();
  // In a scene that is built anew for a window of another shape. Not when the player turns the table.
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
  void ClearTable();  // for a betting: as above, but an animation that fills the screen plays on
  void UpdateOtherPlayerInfo();

  // The pieces of a redraw. The first three draw only what belongs to the room's state.
  void DirectUpdateBetArea();
  void DirectUpdateCountDown();
  void DirectUpdatePokerType();
  void DirectUpdateExtraInfo();
  void DirectUpdateDebugInfo();

  void PlayBettingCountDownTimerAnimation();  // opens the betting, until StopBetting
  void StopBetting();
  void PlayGameResultAnimation(const GameResult& aiResult);
  void PlayWinBetAreaAnimation();  // begins the payout: the next two follow by themselves
  void PlayWinFlyCoinAnimation();
  void EndPayout();

  Table& miTable;
  EventMgr& miEventMgr;
  BetCells miCells;            // what users bet on, as "Cowboy wins"
  Coins miCoins;               // on the cells: one for each bet
  TableCards miCards;          // the nine of a hand
  Duel miDuel;                 // the cowboy and the cowgirl, who walk in for a hand, and of whom one cheers
  BettingClock miClock;        // the countdown, and the signs at its start and end
  TopPlayers miTopPlayers;     // who has bet most, and who wins most often
  OtherBets miOtherBets;       // lets the other users' coins fly in
  playerselfpag miSelfPagObj;  // the own head and chips, and the buttons for bets
  OwnBetting miOwnBetting;     // sends the own bets
  OwnResults miOwnResults;     // the result on show, and the own streak of wins
  Settlement miSettlement;     // marks the winning cells, and plays what fills the screen
  History miHistory;           // the dots that tell the results of past hands
  stage::Node& miPayoutTimeline;  // runs the payout's steps one after the other, until stopActions
};

}  // namespace tableclient::cowboy
