#include "cowboypoker/game/drawing/heads.h"

#include "globaldefine.h"

namespace tableclient::cowboy {

constexpr int Local_StandByGender = 10;  // given: the host gets it for a frame in the standings

// What SetHeadSprite has to be given for a head of this size: it leaves a rim of HEAD_IMAGE_OFF free.
static stage::Size WithRim(stage::Size aiSize) {
  return {aiSize.width + 2 * HEAD_IMAGE_OFF, aiSize.height + 2 * HEAD_IMAGE_OFF};
}

void SetHeadSpriteWithOriginalScale(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead) {
  if (aiHead.miUrl.empty()) {  // the host isn't asked: it might have a picture by the user's id alone
    aiSprite.setFile(DEFAULT_HEAD);
    // Half the size at twice the scale, as SetHeadSprite does it: a frame is its child, and counts on that.
    aiSprite.setSize({aiSize.width / G_Android_Scale_Ratio, aiSize.height / G_Android_Scale_Ratio});
    aiSprite.setScale(G_Android_Scale_Ratio);
    return;
  }
  SetHeadSprite(aiSprite, WithRim(aiSize), aiHead);
}

void SetHeadSpriteFrameWithOriginalScale(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiFrame) {
  SetHeadSpriteFrame(aiSprite, WithRim(aiSize), aiFrame);
}

void SetHeadSpriteFrameStandBy(stage::Sprite& aiSprite, stage::Size aiSize, Head aiFrame) {
  aiFrame.miGender = Local_StandByGender;
  SetHeadSpriteFrameWithOriginalScale(aiSprite, aiSize, aiFrame);
}

void HeadPicture::Show(const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
  miHead = {aiUser.uuid(), aiUser.has_strcover() ? aiUser.strcover() : aiUser.strsmallcover(),
            aiUser.igender()};
  miFrameUrl = aiUser.strcoverframe();
  Draw();
}

void HeadPicture::OnUpdateHeadImg(std::int64_t aiUuid) {
  if (aiUuid != 0 && aiUuid == miHead.miUuid) Draw();
}

void HeadPicture::Draw() {
  SetHeadSpriteWithOriginalScale(miSprite, miSize, miHead);
  SetHeadSpriteFrameWithOriginalScale(miSprite, miSize, {miHead.miUuid, miFrameUrl, miHead.miGender});
}

}  // namespace tableclient::cowboy
