// Each kind of item moves three sprites in its own way: the sender's, one on the way, and the target's.
#include "comm/table/playanimationmgr.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "comm/desk/gamedeskmgr.h"
#include "comm/table/actionutil.h"
#include "globaldefine.h"
#include "hub.h"
#include "log.h"
#include "stage/audio.h"

namespace tableclient {

namespace {
using namespace stage;

constexpr int PLAYANIMATE_NUMS_EVERY_FRAME = 5;
constexpr float LOCAL_FISH_LINE_DELTA = 130;  // from the sender's head to the tip of the rod
constexpr float Local_HookHeight = 20;        // above the target's head
constexpr Size Local_MissingPicture{50, 50};

std::shared_ptr<Sprite> CreateItemSprite(const std::string& aiFile, Vec2 aiPos) {
  auto tSprite = Sprite::create(aiFile);
  if (tSprite->frame().missing) tSprite->setSize(Local_MissingPicture);
  tSprite->setPosition(aiPos);
  tSprite->setScale(G_Android_Scale_Ratio);
  return tSprite;
}

void RemoveSprites(const auto& aiSprites) {
  for (const auto& tSprite : aiSprites) tSprite->removeFromParent();
}

bool IsSeated(std::int64_t aiUuid) {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  const gamedeskbase* tDesk = tDesks.GetGameDesk(tDesks.GetCurGameRoomId());
  return aiUuid > 0 && tDesk && tDesk->GetGameRoom()->GetIsInCurDesk(aiUuid);
}

ActionPtr CreateAnimateOnce(SheetAnimation aiAnimation) {
  aiAnimation.repeatTimes = 1;
  return CreateAnimate(aiAnimation);
}

// Counter-clockwise from the x axis, while sprites turn clockwise.
float Heading(Vec2 aiFrom, Vec2 aiTo) {
  return std::atan2(aiTo.y - aiFrom.y, aiTo.x - aiFrom.x) * 180 / std::numbers::pi_v<float>;
}

// Lays the sprite along the way between two points, as long as that way is.
void Stretch(Sprite& aiSprite, Vec2 aiFrom, Vec2 aiTo, float aiFactor = 1) {
  const float tWidth = aiSprite.size().width;
  const float tDistance = std::hypot(aiTo.x - aiFrom.x, aiTo.y - aiFrom.y);
  aiSprite.setRotation(-Heading(aiFrom, aiTo));
  if (tWidth > 0) aiSprite.setScale(tDistance / tWidth * aiFactor, aiSprite.scaleY());
}
}  // namespace

void PlayAnimationMgr::Update() {
  for (int tStarted = 0; tStarted < PLAYANIMATE_NUMS_EVERY_FRAME && !miAnimationData.empty(); ++tStarted) {
    const ItemThrow tThrow = std::move(miAnimationData.front());
    miAnimationData.pop_front();
    PlayAnimation(tThrow);
  }
  OnClearItemList();
}

// Sprites that hang nowhere have played to their end, or their table has closed.
void PlayAnimationMgr::OnClearItemList() {
  std::erase_if(miItemList, [](const auto& aiSprites) { return !aiSprites.front()->parent(); });
}

void PlayAnimationMgr::OnInitItemList() {
  for (const Sprites& tSprites : miItemList) RemoveSprites(tSprites);
  miItemList.clear();
}

void PlayAnimationMgr::PlayAnimation(const ItemThrow& aiThrow) {
  const NodePtr tParent = aiThrow.miParentNode.lock();
  const auto tRow = std::ranges::find(miItemDataObj, aiThrow.miData.sextra(), &GameItem::idname);
  if (!tParent || !IsSeated(aiThrow.miData.lfromuuid()) || !IsSeated(aiThrow.miData.ltouuid()) ||
      tRow == miItemDataObj.end()) {
    My_Scrp_log(" file=[playanimationmgr] fun=[PlayAnimation]; dropped", aiThrow.miData.ShortDebugString());
    return;
  }
  const GameItem& tItem = *tRow;
  const Vec2 tFrom = aiThrow.miFromPos;
  const Vec2 tTo = aiThrow.miToPos;
  const auto tSender = CreateItemSprite(tItem.from, tFrom);
  const auto tFlying = CreateItemSprite(tItem.fly, tFrom);
  const auto tTarget = CreateItemSprite(tItem.to, tTo);
  tFlying->setVisible(false);
  tTarget->setVisible(false);
  for (const auto& tSprite : {tSender, tTarget, tFlying}) tParent->addChild(tSprite);

  const Sprites& tSprites = miItemList.emplace_back(Sprites{tSender, tFlying, tTarget});
  // The list owns the sprites for as long as they play.
  const auto tEnd = [tPlaying = std::array{tSender.get(), tFlying.get(), tTarget.get()}] {
    return call([tPlaying] { RemoveSprites(tPlaying); });
  };

  // Pictures face to one side, and are mirrored for the other. Which side it is differs from kind to kind.
  const float tScale = G_Android_Scale_Ratio;
  const bool tIsRight = tTo.x > tFrom.x;
  const auto tFace = [&](float aiScaleX) {
    if (tItem.fromisturn) tSender->setScale(aiScaleX, tScale);
    if (tItem.flyisturn) tFlying->setScale(aiScaleX, tScale);
    if (tItem.toisturn) tTarget->setScale(aiScaleX, tScale);
  };
  switch (tItem.type) {
    case OTHER_INFO_FACE_TYPE_ENUM_TARGET:
      tSender->run(sequence(moveTo(tItem.flytime, tTo), CreateAnimate(tItem.fromsheet), tEnd()));
      break;

    case OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET:
      tFace(tIsRight ? -tScale : tScale);
      tSender->run(sequence(together(CreateAnimate(tItem.fromsheet), moveTo(tItem.fromtime, tTo)), hide()));
      tTarget->run(sequence(delay(tItem.fromtime), show(), CreateAnimate(tItem.tosheet), tEnd()));
      break;

    case OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET_SEVERAL_ACTION:
      tSender->setScale(tIsRight ? tScale : -tScale, tScale);
      tTarget->setVisible(true);
      playEffect(tItem.itemvoice);
      tSender->run(sequence(CreateAnimate(tItem.fromsheet),
                            together(rotateBy(0, 90 - Heading(tFrom, tTo)),  // its top points ahead
                                     CreateAnimateOnce(tItem.flysheet), moveTo(tItem.flytime, tTo)),
                            hide()));
      tTarget->run(sequence(CreateAnimateOnce(tItem.tosheet), delay(tItem.flytime),
                            CreateAnimateOnce(tItem.killsheet), tEnd()));
      break;

    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_FLY_TARGET:
      tFace(tIsRight ? tScale : -tScale);
      tSender->run(sequence(CreateAnimate(tItem.fromsheet), hide()));
      tFlying->run(sequence(delay(tItem.fromtime), show(),
                            together(CreateAnimate(tItem.flysheet), moveTo(tItem.flytime, tTo)), hide()));
      tTarget->run(
          sequence(delay(tItem.fromtime + tItem.flytime), show(), CreateAnimate(tItem.tosheet), tEnd()));
      break;

    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET: {
      tFace(tTo.x < tFrom.x ? -tScale : tScale);
      playEffect(tItem.itemvoice);
      if (tItem.isflyturnangle) {
        tSender->setRotation(180 - Heading(tFrom, tTo));  // its left side points ahead
        tFlying->setPosition((tFrom + tTo) * 0.5f);
        Stretch(*tFlying, tFrom, tTo, tScale);
      }
      tSender->run(sequence(CreateAnimate(tItem.fromsheet), hide()));
      ActionPtr tFlight = CreateAnimate(tItem.flysheet);
      if (tItem.isflymove) tFlight = together(std::move(tFlight), moveTo(tItem.flytime, tTo));
      tFlying->run(sequence(delay(tItem.flydelaytime), show(), std::move(tFlight), hide()));
      tTarget->run(sequence(delay(tItem.todelaytime), show(), CreateAnimate(tItem.tosheet), tEnd()));
      break;
    }

    // An angler: the line runs to the target, which then is pulled to the sender.
    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET_MOVE: {
      tFace(tTo.x < tFrom.x ? -tScale : tScale);
      if (tItem.fromisturn && tTo.y < tFrom.y) tSender->setScale(tSender->scaleX(), -tScale);
      const Vec2 tRod = tFrom + Vec2{0, tTo.y >= tFrom.y ? LOCAL_FISH_LINE_DELTA : -LOCAL_FISH_LINE_DELTA};
      tFlying->setAnchor({0, 0.5f});
      tFlying->setPosition(tRod);
      Stretch(*tFlying, tRod, tTo + Vec2{0, Local_HookHeight});
      tSender->run(sequence(CreateAnimate(tItem.fromsheet), hide()));
      tFlying->run(sequence(delay(tItem.linedelayflytime), show(),
                            scaleTo(tItem.lineflytime, tFlying->scaleX(), 1), hide()));
      tTarget->run(sequence(delay(tItem.linedelayflytime + tItem.lineflytime), show(),
                            CreateAnimate(tItem.tosheet),
                            together(CreateAnimate(tItem.flysheet), moveTo(tItem.flytime, tFrom)), tEnd()));
      break;
    }

    default:  // the table has a row that nobody can play
      RemoveSprites(tSprites);
  }
}

}  // namespace tableclient
