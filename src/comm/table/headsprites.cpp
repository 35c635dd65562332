#include "comm/table/headsprites.h"

#include "hub.h"

namespace tableclient {
namespace {
constexpr float Local_HeadScale = G_Android_Scale_Ratio;
constexpr float Local_FrameScale = 1.1f;  // of the head, whose child the frame is
constexpr int Local_FrameTag = 1002;

// Given: half the head's size, less HEAD_IMAGE_OFF. For a head of 160 that is 72, shown at twice that: 144.
stage::Size PictureSize(stage::Size aiHead) {
  return {aiHead.width / Local_HeadScale - HEAD_IMAGE_OFF, aiHead.height / Local_HeadScale - HEAD_IMAGE_OFF};
}

// Whatever size the host has the picture in, the sprite has the one that was asked for.
void SetPicture(stage::Sprite& aiSprite, stage::Size aiHeadSize, const Head& aiPicture,
                std::string_view aiOtherwise = {}) {
  const stage::Size tSize = PictureSize(aiHeadSize);
  const stage::Frame tPicture = G_Hub->GamegLobal->GetHeadImageTexture(
      aiPicture.miUuid, aiPicture.miUrl, aiPicture.miGender, tSize.width, tSize.height);
  aiSprite.setFrame(tPicture.texture ? tPicture : stage::loadFrame(aiOtherwise));
  aiSprite.setSize(tSize);
}
}  // namespace

void SetHeadSprite(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead) {
  SetPicture(aiSprite, aiSize, aiHead, DEFAULT_HEAD);
  aiSprite.setAnchor({0.5f, 0.5f});
  aiSprite.setScale(Local_HeadScale);
}

stage::Sprite& PutHead(stage::Node& aiHolder, stage::Size aiSize, const Head& aiHead) {
  const auto tSprite = stage::Sprite::create();
  SetHeadSprite(*tSprite, aiSize, aiHead);
  tSprite->setPosition({aiHolder.size().width / 2, aiHolder.size().height / 2});
  aiHolder.removeAllChildren();
  aiHolder.addChild(tSprite);
  return *tSprite;
}

void SetHeadSpriteFrame(stage::Node& aiHead, stage::Size aiSize, const Head& aiFrame) {
  if (stage::Node* tOld = aiHead.childByTag(Local_FrameTag)) tOld->removeFromParent();
  if (aiFrame.miUrl.empty()) return;
  const auto tSprite = stage::Sprite::create();
  SetPicture(*tSprite, aiSize, aiFrame);
  tSprite->setScale(Local_FrameScale);
  tSprite->setPosition({aiHead.size().width / 2, aiHead.size().height / 2});
  aiHead.addChild(tSprite, 0, Local_FrameTag);
}

}  // namespace tableclient
