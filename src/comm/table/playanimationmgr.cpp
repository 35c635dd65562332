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

constexpr int PLAYANIMATE_NUMS_EVERY_FRAME = 5;  // each may have sheets to load
constexpr float LOCAL_FISH_LINE_DELTA = 130;     // from the sender's head to the tip of the rod
constexpr float Local_Scale = G_Android_Scale_Ratio;
constexpr float Local_HookHeight = 20;  // above the target's head
constexpr Size Local_MissingPicture{50, 50};

std::shared_ptr<Sprite> CreateItemSprite(const std::string& aiFile, Vec2 aiPos) {
  auto tSprite = Sprite::create(aiFile);
  if (tSprite->frame().missing) tSprite->setSize(Local_MissingPicture);
  tSprite->setPosition(aiPos);
  tSprite->setScale(Local_Scale);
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

// Turns the sprite along the way between two points, and makes it as long as the way, times the factor.
void Stretch(Sprite& aiSprite, Vec2 aiFrom, Vec2 aiTo, float aiFactor = 1) {
  const float tWidth = aiSprite.size().width;
  const float tDistance = std::hypot(aiTo.x - aiFrom.x, aiTo.y - aiFrom.y);
  aiSprite.setRotation(-Heading(aiFrom, aiTo));
  if (tWidth > 0) aiSprite.setScale(tDistance / tWidth * aiFactor, aiSprite.scaleY());
}

// A throw under way. The item's type decides which function plays it, and what the item's times mean.
struct Play {
  const GameItem& miItem;
  Vec2 miFrom, miTo;
  Sprite &miSender, &miFlying, &miTarget;  // the last two are hidden at first

  void Move() const;         // the sender's flies to the target, and plays there
  void MoveAndShow() const;  // the sender's plays as it flies, for fromtime; then the target's plays
  void Shoot() const;        // the sender's plays, then flies; the target's plays, and again when it is hit
  void ShowMoveAndShow() const;            // all three play, one after the other: the second after fromtime
  void ShowMoveAndShowByTheClock() const;  // all three play, each after a delay of its own
  void Fish() const;  // a line shows up to the target, and its picture is pulled to the sender

 private:
  // Pictures face to one side, and are mirrored for the other. Which side it is differs from kind to kind.
  void Face(bool aiIsMirrored) const {
    const float tScaleX = aiIsMirrored ? -Local_Scale : Local_Scale;
    if (miItem.fromisturn) miSender.setScale(tScaleX, Local_Scale);
    if (miItem.flyisturn) miFlying.setScale(tScaleX, Local_Scale);
    if (miItem.toisturn) miTarget.setScale(tScaleX, Local_Scale);
  }
  // The pointers stay valid: miItemList keeps the sprites until this action has taken them off the table.
  ActionPtr End() const {
    return call([tPlaying = std::array{&miSender, &miFlying, &miTarget}] { RemoveSprites(tPlaying); });
  }
};

void Play::Move() const {
  miSender.run(sequence(moveTo(miItem.flytime, miTo), CreateAnimate(miItem.fromsheet), End()));
}

void Play::MoveAndShow() const {
  Face(miTo.x > miFrom.x);
  miSender.run(sequence(together(CreateAnimate(miItem.fromsheet), moveTo(miItem.fromtime, miTo)), hide()));
  miTarget.run(sequence(delay(miItem.fromtime), show(), CreateAnimate(miItem.tosheet), End()));
}

void Play::Shoot() const {
  miSender.setScale(miTo.x > miFrom.x ? Local_Scale : -Local_Scale, Local_Scale);
  miTarget.setVisible(true);
  playEffect(miItem.itemvoice);
  miSender.run(sequence(CreateAnimate(miItem.fromsheet),
                        together(rotateBy(0, 90 - Heading(miFrom, miTo)),  // its top points ahead
                                 CreateAnimateOnce(miItem.flysheet), moveTo(miItem.flytime, miTo)),
                        hide()));
  // The hit comes in time if the target's first animation is as long as the sender's.
  miTarget.run(sequence(CreateAnimateOnce(miItem.tosheet), delay(miItem.flytime),
                        CreateAnimateOnce(miItem.killsheet), End()));
}

void Play::ShowMoveAndShow() const {
  Face(miTo.x <= miFrom.x);
  miSender.run(sequence(CreateAnimate(miItem.fromsheet), hide()));
  miFlying.run(sequence(delay(miItem.fromtime), show(),
                        together(CreateAnimate(miItem.flysheet), moveTo(miItem.flytime, miTo)), hide()));
  miTarget.run(
      sequence(delay(miItem.fromtime + miItem.flytime), show(), CreateAnimate(miItem.tosheet), End()));
}

void Play::ShowMoveAndShowByTheClock() const {
  Face(miTo.x < miFrom.x);
  playEffect(miItem.itemvoice);
  if (miItem.isflyturnangle) {
    miSender.setRotation(180 - Heading(miFrom, miTo));  // its left side points ahead
    miFlying.setPosition((miFrom + miTo) * 0.5f);
    Stretch(miFlying, miFrom, miTo, Local_Scale);  // given: twice as long as the way
  }
  miSender.run(sequence(CreateAnimate(miItem.fromsheet), hide()));
  ActionPtr tFlight = CreateAnimate(miItem.flysheet);
  if (miItem.isflymove) tFlight = together(std::move(tFlight), moveTo(miItem.flytime, miTo));
  miFlying.run(sequence(delay(miItem.flydelaytime), show(), std::move(tFlight), hide()));
  miTarget.run(sequence(delay(miItem.todelaytime), show(), CreateAnimate(miItem.tosheet), End()));
}

// The line lies from rod to target and thins, as given; then the target is pulled to the sender.
void Play::Fish() const {
  Face(miTo.x < miFrom.x);
  if (miItem.fromisturn && miTo.y < miFrom.y) miSender.setScale(miSender.scaleX(), -Local_Scale);
  const Vec2 tRod = miFrom + Vec2{0, miTo.y >= miFrom.y ? LOCAL_FISH_LINE_DELTA : -LOCAL_FISH_LINE_DELTA};
  miFlying.setAnchor({0, 0.5f});
  miFlying.setPosition(tRod);
  Stretch(miFlying, tRod, miTo + Vec2{0, Local_HookHeight});
  miSender.run(sequence(CreateAnimate(miItem.fromsheet), hide()));
  miFlying.run(sequence(delay(miItem.linedelayflytime), show(),
                        scaleTo(miItem.lineflytime, miFlying.scaleX(), 1), hide()));
  miTarget.run(sequence(delay(miItem.linedelayflytime + miItem.lineflytime), show(),
                        CreateAnimate(miItem.tosheet),
                        together(CreateAnimate(miItem.flysheet), moveTo(miItem.flytime, miFrom)), End()));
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
  const auto tItem = std::ranges::find(miItemDataObj, aiThrow.miData.sExtra, &GameItem::idname);
  if (!tParent || !IsSeated(aiThrow.miData.lFromUuid) || !IsSeated(aiThrow.miData.lToUuid) ||
      tItem == miItemDataObj.end())
    return My_Scrp_log(" file=[playanimationmgr] fun=[PlayAnimation]; dropped", aiThrow.miData.sExtra,
                       aiThrow.miData.lFromUuid, aiThrow.miData.lToUuid);
  const auto tSender = CreateItemSprite(tItem->from, aiThrow.miFromPos);
  const auto tFlying = CreateItemSprite(tItem->fly, aiThrow.miFromPos);
  const auto tTarget = CreateItemSprite(tItem->to, aiThrow.miToPos);
  tFlying->setVisible(false);
  tTarget->setVisible(false);
  // The one on the way is drawn over the others.
  for (const auto& tSprite : {tSender, tTarget, tFlying}) tParent->addChild(tSprite, aiThrow.miZOrder);
  const Sprites& tSprites = miItemList.emplace_back(Sprites{tSender, tFlying, tTarget});

  const Play tPlay{*tItem, aiThrow.miFromPos, aiThrow.miToPos, *tSender, *tFlying, *tTarget};
  switch (tItem->type) {
    case OTHER_INFO_FACE_TYPE_ENUM_TARGET: return tPlay.Move();
    case OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET: return tPlay.MoveAndShow();
    case OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET_SEVERAL_ACTION: return tPlay.Shoot();
    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_FLY_TARGET: return tPlay.ShowMoveAndShow();
    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET: return tPlay.ShowMoveAndShowByTheClock();
    case OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET_MOVE: return tPlay.Fish();
    default: RemoveSprites(tSprites);  // the table has a row that nobody can play
  }
}

}  // namespace tableclient
