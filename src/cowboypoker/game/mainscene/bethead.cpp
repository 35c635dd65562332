// A head that is still there when its user bets again stays where it is.
#include "cowboypoker/game/mainscene/bethead.h"

#include <algorithm>

#include "stage/stage.h"

namespace tableclient::cowboy {

constexpr stage::Size Local_HeadSize{104, 104};
constexpr float Local_Beyond = 200;  // so far outside the screen it sets out
constexpr int Local_PauseTag = 1;

using namespace stage;

BetHead::BetHead(const Table& aiTable, const TavorinCommon_pb::UserBaseInfoNet& aiUser)
    : miUuid(aiUser.uuid()),
      miLayout(aiTable.LoadLayout("PLAYEROTHER_BETHEAD_NODE")),
      miHeadNode(miLayout.get("headnode")),
      miPicture(miLayout.get<Sprite>("headiconimage"), Local_HeadSize) {
  miPicture.Show(aiUser);
  miLayout.get<Text>("nametext").setText(aiUser.strnick());
  // The badge of who wins most often. All heads are removed before another user gets it.
  auto& tBadge = miLayout.get<Sprite>("shensuanzinode");
  tBadge.setFile(aiTable.Text("COWBOY_SHENSUANZI_IMAGE"));
  tBadge.setVisible(aiTable.miGameRoom.IsShensuanzi(miUuid));
  aiTable.miPagObj.get("otherplayersbet_node").addChild(miLayout.root);
}

void BetHead::Enter(Vec2 aiRestingPoint) {
  const float tWidth = Stage::current().visibleSize().width;
  miLocalPos = aiRestingPoint;
  miHeadNode.stopActions();
  miHeadNode.setOpacity(255);
  miHeadNode.setVisible(true);
  miHeadNode.setPosition({miLocalPos.x < tWidth / 2 ? -Local_Beyond : tWidth + Local_Beyond, miLocalPos.y});
  miHeadNode.run(moveTo(ENTER_SECONDS, miLocalPos));
}

void BetHead::Bob(int aiWaves, float aiDelay) {
  miWaitingThrowCoinNum = std::max(miWaitingThrowCoinNum, aiWaves);  // new waves fly beside the former ones
  if (!assign(miAnimateState, State::Throwing)) return;
  miHeadNode.stopAction(Local_PauseTag);
  miHeadNode.run(After(aiDelay, [this] { OnHeadThrowCoinCallback(); }));
}

void BetHead::OnHeadThrowCoinCallback() {
  if (miWaitingThrowCoinNum == 0) {
    miAnimateState = State::Pausing;
    miHeadNode.run(After(1.5f, [this] { Leave(); }), Local_PauseTag);
    return;
  }
  --miWaitingThrowCoinNum;
  miHeadNode.run(
      sequence(moveBy(0.1f, {0, 20}), moveBy(0.1f, {0, -20}), call([this] { OnHeadThrowCoinCallback(); })));
}

void BetHead::Leave() {
  miAnimateState = State::Gone;
  miWaitingThrowCoinNum = 0;
  miHeadNode.stopActions();
  miHeadNode.run(sequence(fadeTo(0.3f, 0), hide()));
}

}  // namespace tableclient::cowboy
