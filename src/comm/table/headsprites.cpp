// Given: a picture is asked for at half the size of its place, less a rim, and shown at twice its own.
#include "comm/table/headsprites.h"

#include "gameglobal.h"
#include "hub.h"

namespace tableclient {

namespace {
constexpr int Local_FrameTag = 1002;
constexpr float Local_FrameScale = 1.1f;  // on top of that of the head, whose child the frame is

// Whatever size the host has the picture in, it is shown in the one that was asked for.
void SetPicture(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead,
                std::string_view aiOtherwise = {}) {
  const float tWidth = aiSize.width / 2 - HEAD_IMAGE_OFF;
  const float tHeight = aiSize.height / 2 - HEAD_IMAGE_OFF;
  const stage::Frame tPicture =
      G_Hub->GamegLobal->GetHeadImageTexture(aiHead.miUuid, aiHead.miUrl, aiHead.miGender, tWidth, tHeight);
  aiSprite.setFrame(tPicture.texture ? tPicture : stage::loadFrame(aiOtherwise));
  aiSprite.setSize({tWidth, tHeight});
}
}  // namespace

void SetHeadSprite(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead) {
  SetPicture(aiSprite, aiSize, aiHead, DEFAULT_HEAD);
  aiSprite.setAnchor({0.5f, 0.5f});
  aiSprite.setScale(G_Android_Scale_Ratio);
  aiSprite.setPosition({aiSize.width / 2, aiSize.height / 2});
}

stage::Sprite& PutHead(stage::Node& aiHolder, stage::Size aiSize, const Head& aiHead) {
  const auto tSprite = stage::Sprite::create();
  SetHeadSprite(*tSprite, aiSize, aiHead);
  tSprite->setPosition({aiHolder.size().width / 2, aiHolder.size().height / 2});
  aiHolder.removeAllChildren();
  aiHolder.addChild(tSprite);
  return *tSprite;
}

void SetHeadSpriteFrame(stage::Node& aiNode, stage::Size aiSize, const Head& aiFrame) {
  if (stage::Node* tOld = aiNode.childByTag(Local_FrameTag)) tOld->removeFromParent();
  if (aiFrame.miUrl.empty()) return;
  const auto tSprite = stage::Sprite::create();
  SetPicture(*tSprite, aiSize, aiFrame);
  tSprite->setScale(Local_FrameScale);
  tSprite->setPosition({aiNode.size().width / 2, aiNode.size().height / 2});
  aiNode.addChild(tSprite, 0, Local_FrameTag);
}

}  // namespace tableclient
