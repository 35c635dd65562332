// The table scene says who sits here; the seat only shows what it is told.
#include "cowboypoker/game/player/playerotherpag.h"

#include <algorithm>

#include "numbertexts.h"
#include "stage/action.h"

namespace tableclient::cowboy {

constexpr int Local_ShakeTag = 1;

playerotherpag::playerotherpag(gamedeskbase& aiDesk) : cowboypag(aiDesk) {
  miPagObj = LoadLayout("PLAYEROTHER_NODE");
  miPicture.emplace(miPagObj.get<stage::Sprite>("headiconimage"), miPagObj.get("headbutton").size());
  miHeadNode = &miPagObj.get("head_node");
  // The resting place is read before any shake can move the head; NextShake and StopShaking lead
  // back to it.
  miOriginalPos = miHeadNode->position();
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &playerotherpag::OnUpdateHeadImg);
}

void playerotherpag::UpdateInfo(const TavorinCowBoy_pb::CowBoyUserGameInfoNet* aiUser, Title aiTitle) {
  miPagObj.get("playerinfo_node").setVisible(aiUser);
  miPagObj.get("dummyicon").setVisible(!aiUser);
  const bool tIsNew = stage::assign(miUuid, aiUser ? aiUser->stuserbaseinfonet().uuid() : 0);
  if (tIsNew) ShowWinChips(0);  // that was the last user's
  // What follows reads the user's record, which an empty seat lacks.
  if (!aiUser) return;
  // Only another user needs another picture; the stack and the title are drawn in each call.
  if (tIsNew) miPicture->Show(aiUser->stuserbaseinfonet());
  SetText(miPagObj, "stacktext", Global_ConversionNumToStr(static_cast<double>(aiUser->lremainchip()) / 100));
  auto& tBadge = miPagObj.get<stage::Image>("badge_image");
  tBadge.setVisible(aiTitle != Title::None);
  tBadge.setFile(
      miThemeTables.Text(aiTitle == Title::Dafuhao ? "COWBOY_DAFUHAO_IMAGE" : "COWBOY_SHENSUANZI_IMAGE"));
}

void playerotherpag::ShowWinChips(std::int64_t aiWinChips) {
  stage::Node& tWin = miPagObj.get("winnode");
  // Drops the hiding that an earlier win has still to come, or it would cut this one short.
  tWin.stopActions();
  tWin.setVisible(aiWinChips > 0);
  if (aiWinChips <= 0) return;
  SetText(miPagObj, "wintext", cowboy::ConvertSocreToString(aiWinChips));
  tWin.run(stage::sequence(stage::delay(2), stage::hide()));
}

void playerotherpag::Shake(int aiTimes) {
  // The larger count, not the sum: with 3 waves to go, 2 more leave it at 3.
  miWaitingThrowCoinNum = std::max(miWaitingThrowCoinNum, aiTimes);
  // A shake under way takes the raised count along when it ends and calls NextShake.
  if (!miHeadNode->hasAction(Local_ShakeTag)) NextShake();
}

void playerotherpag::NextShake() {
  using namespace stage;
  if (miWaitingThrowCoinNum == 0) return;
  --miWaitingThrowCoinNum;
  // Back to the resting place itself, not by -20, so that no offset adds up over many shakes.
  miHeadNode->run(sequence(moveBy(0.1f, {20, 0}), moveTo(0.1f, miOriginalPos), call([this] { NextShake(); })),
                  Local_ShakeTag);
}

void playerotherpag::StopShaking() {
  // Without this a later Shake(1) would also run what was left, as it takes the larger count.
  miWaitingThrowCoinNum = 0;
  miHeadNode->stopActions();
  // The shake may have been stopped halfway out.
  miHeadNode->setPosition(miOriginalPos);
}

}  // namespace tableclient::cowboy
