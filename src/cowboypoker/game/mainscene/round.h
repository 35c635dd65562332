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

// How many hands in a row the player has won.
class WinStreak {
 public:
  // Counts a hand once, though a redraw may bring its result again. The win is less the stakes.
  void Count(std::int64_t aiHandId, std::int64_t aiWin, bool aiHasBet) {
    if (std::exchange(miCountedHandId, aiHandId) == aiHandId) return;
    const bool tHasSatOut = aiWin == 0 && !aiHasBet;  // which keeps the streak
    if (!tHasSatOut) miContinousWinCount = aiWin > 0 ? miContinousWinCount + 1 : 0;
  }
  void Break() { miContinousWinCount = 0; }
  std::int64_t GetCountedHandId() const { return miCountedHandId; }  // the last one
  int GetLength() const { return miContinousWinCount; }

 private:
  std::int64_t miCountedHandId = 0;
  int miContinousWinCount = 0;
};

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
  bool IsTakenResultOnShow() const;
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
  void CheckDealerBoom();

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
  std::optional<GameResult> miResult;  // that the payout shows; none for who has entered since, and not bet
  WinStreak miWinStreak;
};

}  // namespace tableclient::cowboy
