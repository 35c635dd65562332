// Shows a player's head picture, and the frame round it.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "stage/sprite.h"

namespace tableclient {

struct Head {  // which picture the host is asked for: a user's head, or the frame round it
  std::int64_t miUuid = 0;
  std::string miUrl;  // the picture's
  int miGender = 1;   // 0: a woman
};

inline constexpr std::string_view DEFAULT_HEAD = "game/game_layer/common/ic_game_defaulthead_man-i6p.png";

// Puts the picture, or else the default one, on the sprite, HEAD_IMAGE_OFF inside the size's edges.
void SetHeadSprite(stage::Sprite& aiSprite, stage::Size aiSize, const Head& aiHead);
// Puts a head of that size into the holder's middle, in place of all its children.
stage::Sprite& PutHead(stage::Node& aiHolder, stage::Size aiSize, const Head& aiHead);
// Puts the frame on a head of that size, in place of its last one. Without an address there is none.
void SetHeadSpriteFrame(stage::Node& aiHead, stage::Size aiSize, const Head& aiFrame);

}  // namespace tableclient
