// A head that is still there when its user bets again stays where it is.
#include "cowboypoker/game/mainscene/bethead.h"

#include <algorithm>

namespace cowboy {
namespace {
constexpr float Local_EnterSeconds = 0.5f;
constexpr int Local_PauseTag = 1;
}  // namespace

using namespace stage;

BetHead::BetHead(const Table& aiTable, const TavorinCommon_pb::UserBaseInfoNet& aiUser)
    : miTable(aiTable),
      miUuid(aiUser.uuid()),
      miLayout(aiTable.LoadLayout("PLAYEROTHER_BETHEAD_NODE")),
      miHeadNode(miLayout.get("headnode")),
      miPicture(miLayout.get<Sprite>("headiconimage"), {122, 122}) {
  miPicture.Show(aiUser);
  miLayout.get<Text>("nametext").setText(aiUser.strnick());
  miLayout.get<Sprite>("shensuanzinode").setFile(aiTable.Text("COWBOY_SHENSUANZI_IMAGE"));
  aiTable.miPagObj.get("otherplayersbet_node").addChild(miLayout.root);
}

float BetHead::Enter() {
  miLayout.get("shensuanzinode").setVisible(miTable.miGameRoom.IsShensuanzi(miUuid));
  if (miAnimateState != State::Gone) return 0;
  const Size tPanel = miLayout.root->parent()->parent()->size();
  const bool tIsLeft = RandomBetween(1, 2) == 1;
  const auto tFromEdge = [&](float aiInset) { return tIsLeft ? aiInset : tPanel.width - aiInset; };
  const auto tY = static_cast<float>(RandomBetween(360, static_cast<int>(tPanel.height)));
  miLocalPos = {tFromEdge(static_cast<float>(RandomBetween(84, 110))),
                tY};  // its whole name is on the screen
  miHeadNode.stopActions();
  miHeadNode.setOpacity(255);
  miHeadNode.setVisible(true);
  miHeadNode.setPosition({tFromEdge(-200), tY});
  miHeadNode.run(moveTo(Local_EnterSeconds, miLocalPos));
  return Local_EnterSeconds;
}

void BetHead::Bob(int aiWaves, float aiDelay) {
  miWaitingThrowCoinNum = std::max(miWaitingThrowCoinNum, aiWaves);
  if (!assign(miAnimateState, State::Throwing)) return;
  miHeadNode.stopAction(Local_PauseTag);
  miHeadNode.run(After(aiDelay, [this] { NextBob(); }));
}

void BetHead::NextBob() {
  if (miWaitingThrowCoinNum == 0) {
    miAnimateState = State::Pausing;
    miHeadNode.run(After(1.5f, [this] { Leave(); }), Local_PauseTag);
    return;
  }
  --miWaitingThrowCoinNum;
  miHeadNode.run(sequence(moveBy(0.1f, {0, 20}), moveBy(0.1f, {0, -20}), call([this] { NextBob(); })));
}

void BetHead::Leave() {
  miAnimateState = State::Gone;
  miWaitingThrowCoinNum = 0;
  miHeadNode.stopActions();
  miHeadNode.run(sequence(fadeTo(0.3f, 0), hide()));
}

}  // namespace cowboy
