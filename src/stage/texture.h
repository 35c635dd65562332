// Pictures in memory. Each file is loaded once, under the name asked for.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "stage/types.h"

namespace tableclient::stage {

class Texture;  // a picture (atlas.h), owned by the cache and by whoever shows it
using TexturePtr = std::shared_ptr<const Texture>;

// What a sprite shows: a whole picture, or a part of a sprite sheet, which lacks the part's clear margins.
struct Frame {
  TexturePtr texture = {};
  Rect part = {};        // in the texture's pixels, from its upper left corner
  Size size = {};        // as drawn, with its margins, in the units of the layouts
  Vec2 offset = {};      // of the part's centre from the middle of size
  bool rotated = false;  // lies turned in its sheet, with its top on the right
  bool missing = false;  // no such file: a plain panel is drawn in its place
};

// A picture file from the search paths, or an SVG of that name where it is missing. Without a name: nothing.
Frame loadFrame(std::string_view file);
// A picture from memory (a head image from the host), 32 bits a pixel, red first.
Frame makeFrame(int width, int height, const std::uint8_t* pixels);
TexturePtr loadTexture(std::string_view file);  // for a sprite sheet, which shows only parts. Null: none

// For a cache: who shows the copy owns the kept frame, too, whose use_count so tells whether anybody does.
inline Frame lend(const std::shared_ptr<const Frame>& kept) {
  Frame copy = *kept;
  if (copy.texture) copy.texture = {kept, copy.texture.get()};
  return copy;
}

void purgeTextures();  // forgets the pictures that nothing shows, and all drawn letters
// The next to ask for the file gets it read anew, whoever still shows the old one.
void forgetTexture(std::string_view file);

// Frames shown one after the other.
struct Animation {
  std::vector<Frame> frames = {};
  float secondsPerFrame = 0.1f;
  int loops = 1;
};

}  // namespace tableclient::stage
