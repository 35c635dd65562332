// Conducts a hand at the table: for each of its steps, what the parts of the table do, and in which order.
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
  // When the view has changed its shape. A table that the player turns goes on by gamedeskcowboy::GoOnFrom.
  void TakeOver(const Round& aiFormer);
  void Update();

 private:
  void OnEnterGameRoom(const EventData&);  // redraws the whole table from the room
  void OnRoundStartDealCards(const DealCards& aiCards);
  void OnBettingStart(const EventData&);
  void OnOtherPlayersBet(const OthersBets& aiBatch);
  void OnGameResult(const GameResult& aiResult);
  void OnDoMyBetResponse(const BetAnswer& aiAnswer) { miOwnBetting.OnDoMyBetResponse(aiAnswer); }
  void OnRecvNHandsHistory(const HandHistory& aiHands) { miHistory.OnRecvNHandsHistory(aiHands); }
  void OnUpdateHeadImg(const ChangedUser& aiUser) { miOtherBets.OnUpdateHeadImg(aiUser.miUuid); }

  void CreatePlayerNode();
  void ClearAllAnimationsForNewRound();  // also for every redraw
  void ClearTable();                     // but for what fills the screen
  void TakeResult(const GameResult& aiResult);
  void TakeMissedResult();
  void DropLastResult();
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
  void PlayWinBetAreaAnimation();  // the payout, from its beginning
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
  std::optional<GameResult> miResult;  // on show, for its payout
  std::int64_t miResultHandId = 0;     // the last hand whose result was taken
  int miContinousWinCount = 0;         // hands that the own user has won in a row
};

}  // namespace tableclient::cowboy
