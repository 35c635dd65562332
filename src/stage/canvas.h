// What nodes draw on. Successive shapes of one texture, clip and blending go out in one call.
#pragma once

#include <span>

#include "stage/texture.h"
#include "stage/types.h"

namespace tableclient::stage {

class Canvas {
 public:
  virtual ~Canvas() = default;
  virtual float scale() const = 0;  // pixels a design unit, before any node's own scale
  // The next calls are in a node's space; toScreen leads from there to the screen, in design units.
  virtual void enter(const Affine& toScreen, float opacity) = 0;
  // A frame stretched over a rectangle; a missing one is a plain panel.
  virtual void frame(const Frame& frame, Rect at, Color color) = 0;
  // A part of a texture, in its pixels.
  virtual void part(const Texture& texture, Rect pixels, Rect at, Color color) = 0;
  virtual void fill(Rect at, Color color, std::uint8_t opacity) = 0;
  // Shapes of `each` corners, in order round them. They are filled from their first corner, which must see
  // all others. Each corner has its place in the texture's pixels; without a texture they are plain.
  struct Corner {
    Vec2 at;
    Vec2 pixel;
    Color color;
    std::uint8_t opacity = 255;
  };
  virtual void shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
                      bool additive = false) = 0;
  virtual void pushClip(Rect at) = 0;  // in the node's space, and within the clips pushed before
  virtual void popClip() = 0;
};

}  // namespace tableclient::stage
