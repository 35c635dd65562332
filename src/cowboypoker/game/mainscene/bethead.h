// Upright, a betting user's head: it looks in from an edge, bobs for each wave of coins, and fades.
#pragma once

#include "cowboypoker/game/drawing/heads.h"
#include "cowboypoker/game/mainscene/table.h"

namespace tableclient::cowboy {

class BetHead {
 public:
  BetHead(const Table& aiTable, const TavorinCommon_pb::UserBaseInfoNet& aiUser);
  BetHead(const BetHead&) = delete;
  ~BetHead() { miLayout.root->removeFromParent(); }

  static constexpr float ENTER_SECONDS = 0.5f;
  void Enter(stage::Vec2 aiRestingPoint);  // from the nearer edge; it counts as there once Bob is called
  bool IsThere() const { return miAnimateState != State::Gone; }
  stage::Vec2 RestingPoint() const { return miLocalPos; }
  void Bob(int aiWaves, float aiDelay);  // begins after the delay; a while after the last wave it leaves
  void Leave();
  void OnUpdateHeadImg() { miPicture.OnUpdateHeadImg(miUuid); }

 private:
  void OnHeadThrowCoinCallback();  // bobs for one wave after the other, then pauses and leaves

  const std::int64_t miUuid;
  const stage::Layout miLayout;
  stage::Node& miHeadNode;
  HeadPicture miPicture;
  stage::Vec2 miLocalPos;  // where it rests
  enum class State { Gone, Throwing, Pausing } miAnimateState = State::Gone;
  int miWaitingThrowCoinNum = 0;  // waves of coins that it has still to bob for
};

}  // namespace tableclient::cowboy
