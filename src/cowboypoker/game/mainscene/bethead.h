// Upright, the head of a user who bets: it looks in from an edge, bobs once for each wave of coins, and
// fades.
#pragma once

#include "cowboypoker/game/drawing/heads.h"
#include "cowboypoker/game/mainscene/table.h"

namespace cowboy {

class BetHead {
 public:
  BetHead(const Table& aiTable, const TavorinCommon_pb::UserBaseInfoNet& aiUser);
  BetHead(const BetHead&) = delete;
  ~BetHead() { miLayout.root->removeFromParent(); }

  float Enter();  // gives the seconds until it can throw; none if it is there already
  stage::Vec2 RestingPoint() const { return miLocalPos; }
  void Bob(int aiWaves, float aiDelay);
  void Leave();
  void ReloadPicture() { miPicture.Reload(miUuid); }

 private:
  void NextBob();

  const Table& miTable;
  const std::int64_t miUuid;
  const stage::Layout miLayout;
  stage::Node& miHeadNode;
  HeadPicture miPicture;
  stage::Vec2 miLocalPos;
  enum class State { Gone, Throwing, Pausing } miAnimateState = State::Gone;
  int miWaitingThrowCoinNum = 0;
};

}  // namespace cowboy
