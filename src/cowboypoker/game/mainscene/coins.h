// The coins on the cells: one for each single bet, all cut from one sheet.
#pragma once

#include <list>
#include <map>
#include <memory>
#include <tuple>

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

struct Coin {
  const BetCell& miCell;
  std::int64_t miUuid;
  std::int64_t miAmount;
  stage::Vec2 miTargetPos;
  std::shared_ptr<stage::Sprite> miSprite;
  bool miIsSuccess = true;  // false for an own coin until the server has confirmed it
};

class Coins {
 public:
  Coins(const Table& aiTable, BetCells& aiCells);

  stage::Vec2 FromScreen(stage::Vec2 aiPoint) const { return miFlyCoinBatchNode.toLocal(aiPoint); }

  // An own coin flies from aiFrom. Its request may have more: the answer confirms or takes back all of them.
  void PlayMyBetFlyInAnimation(const BetCell& aiCell, std::int64_t aiAmount, stage::Vec2 aiFrom,
                               std::int64_t aiSeqNo);
  void Confirm(std::int64_t aiSeqNo);
  void TakeBack(std::int64_t aiSeqNo);
  bool HasUnanswered() const { return !miCoinSeqNoDict.empty(); }
  void TakeBackUnanswered();

  // Another user's coin waits unseen, flies and spins.
  struct Flight {
    stage::Vec2 miFrom;
    float miDelay = 0;
    bool miIsOfCrowd = false;  // no head shows its bettor: it flies slower, without a sound
  };
  void Throw(const BetCell& aiCell, std::int64_t aiUuid, std::int64_t aiAmount, const Flight& aiFlight);
  void LandWaiting();  // betting has ended: the coins that still wait fly now

  // Lays the coins of the bets that the room's record holds and the table lacks. They don't fly.
  enum class Whose { Own, All };
  void LayMissing(Whose aiWhose);

  // Confirmed coins on winning cells fly to where their user is; all others fade.
  void PayOut(float aiSeconds, const std::function<stage::Vec2(std::int64_t aiUuid)>& aiHomeOf);
  void Sweep();  // after the payout: the coins go, but count as shown, so LayMissing lays none of them again
  void Clear();  // for a new hand or a redraw: LayMissing lays all that the record holds
  void NextFrame() { miHasClinked = false; }

 private:
  using Bet = std::tuple<std::int64_t, std::int64_t, std::size_t>;  // whose, how much, and the cell's Index()
  using CoinList = std::list<Coin>;

  Coin& Add(const BetCell& aiCell, std::int64_t aiUuid, std::int64_t aiAmount);
  void Clink();

  const Table& miTable;
  BetCells& miCells;
  stage::Node& miFlyCoinBatchNode;
  const stage::NodePtr miPlain = stage::Node::create();
  const stage::NodePtr miTinted = stage::Node::create();  // the best predictor's lie on top
  const stage::Frame miSheet;
  CoinList miCoins;
  std::map<std::int64_t, std::vector<CoinList::iterator>> miCoinSeqNoDict;  // not yet answered
  std::map<Bet, int> miVBets;  // how many coins each bet has had in this hand
  bool miHasClinked = false;   // in this frame: one coin is enough
};

}  // namespace tableclient::cowboy
