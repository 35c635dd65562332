// The cowboy game's head pictures. They fill the given size, in which those of headsprites.h leave a rim.
#pragma once

#include "comm/table/headsprites.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient::cowboy {

// Without an address the head is the default one, whoever was shown before.
void SetHeadSpriteWithOriginalScale(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead);
// Puts a frame round that head, in place of its last one. miUrl is the frame's own; empty: there is none.
void SetHeadSpriteFrameWithOriginalScale(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiFrame);
// The same in the standings.
void SetHeadSpriteFrameStandBy(stage::Sprite& aiSprite, stage::Size aiSize, Head aiFrame);

// A head with its frame, which remembers whom it shows.
class HeadPicture {
 public:
  HeadPicture(stage::Sprite& aiSprite, stage::Size aiSize) : miSprite(aiSprite), miSize(aiSize) {}
  void Show(const TavorinCommon_pb::UserBaseInfoNet& aiUser);
  void OnUpdateHeadImg(std::int64_t aiUuid);  // that user's pictures have changed: it may be the one on show

 private:
  void Draw();

  stage::Sprite& miSprite;
  stage::Size miSize;
  Head miHead;
  std::string miFrameUrl;
};

}  // namespace tableclient::cowboy
