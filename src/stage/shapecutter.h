// Cuts what nodes draw into triangles, and adds these to a frame, unless they lie outside the clip. Painter
// draws everything by these functions. A graphics card takes triangles of any cut. Without one, SDL's
// software renderer draws, and shows a picture right only if it is cut as here. Pictures lie on pages: large
// textures, which many pictures share.
#pragma once

#include "stage/atlas.h"
#include "stage/triangles.h"

namespace tableclient::stage {

// A rectangle's own corners: lower left, lower right, upper right, upper left, wherever they lie now.
using Quad = std::array<Vec2, 4>;

struct Outline {   // where a node's rectangle lies on the output
  Quad corners;    // in pixels; y points down
  bool isUpright;  // neither turned nor slanted, though perhaps mirrored
};

struct PicturePart {
  PagePlace on;             // where the whole picture lies
  Rect pixels;              // the part that is shown, in the picture's pixels
  bool liesTurned = false;  // by a quarter in its picture, a sprite sheet, with its top on the right
};

// Widens a part to a pixel of the page: a thinner one would be painted as a plain colour. For the software
// renderer an upright one also has to start at a whole pixel of the page.
Rect drawablePart(Rect pixels, const PagePlace& on, bool fromWholePixel);

void addPlain(Triangles& frame, const SDL_Rect& clip, const Outline& at, SDL_Color color);
void addPicture(Triangles& frame, const SDL_Rect& clip, Size output, const PicturePart& part,
                const Outline& at, SDL_Color tint);
// Any other shape. Its triangles all begin at its first corner, so that one must see all others.
void addShape(Triangles& frame, const Triangles::Style& style, std::span<const SDL_Vertex> corners);

}  // namespace tableclient::stage
