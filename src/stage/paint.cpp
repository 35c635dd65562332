#include "stage/paint.h"

#include <algorithm>

namespace tableclient::stage {
namespace {
// Where the three columns, or the three rows, begin and end: in the picture and on the screen.
struct Cuts {
  float from[4];
  float to[4];
};

Cuts cut(float length, float start, float middle, float target) {
  start = std::clamp(start, 0.0f, length);
  const float end = std::clamp(length - start - middle, 0.0f, length - start);
  // Too small for both edges: they share what there is.
  const float squeeze = start + end > target ? target / (start + end) : 1;
  return {{0, start, length - end, length}, {0, start * squeeze, target - end * squeeze, target}};
}
}  // namespace

void paint(Canvas& canvas, const Frame& frame, Rect at, Color color, const std::optional<Rect>& middle) {
  if (!frame.texture && !frame.missing) return;
  if (!middle || !frame.texture || frame.rotated || frame.size.width <= 0 || frame.size.height <= 0)
    return canvas.frame(frame, at, color);
  const Cuts x = cut(frame.size.width, middle->origin.x, middle->size.width, at.size.width);
  const Cuts y = cut(frame.size.height, middle->origin.y, middle->size.height, at.size.height);
  // Both are 1, unless a sheet has cut off the picture's margins: the rest of it then fills their place, too.
  const float pixelsX = frame.part.size.width / frame.size.width;
  const float pixelsY = frame.part.size.height / frame.size.height;
  const float top = at.origin.y + at.size.height;  // the picture's y runs down from here, the canvas's up
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Size source{x.from[column + 1] - x.from[column], y.from[row + 1] - y.from[row]};
      const Size target{x.to[column + 1] - x.to[column], y.to[row + 1] - y.to[row]};
      if (source.width <= 0 || source.height <= 0 || target.width <= 0 || target.height <= 0) continue;
      canvas.part(
          *frame.texture,
          {{frame.part.origin.x + x.from[column] * pixelsX, frame.part.origin.y + y.from[row] * pixelsY},
           {source.width * pixelsX, source.height * pixelsY}},
          {{at.origin.x + x.to[column], top - y.to[row + 1]}, target}, color);
    }
  }
}

void paintPart(Canvas& canvas, const Frame& frame, Rect at, Color color, float from, float to) {
  if (to <= from) return;
  const Rect shown{{at.origin.x + at.size.width * from, at.origin.y},
                   {at.size.width * (to - from), at.size.height}};
  if (!frame.texture || frame.rotated) return paint(canvas, frame, shown, color);
  const Rect pixels{{frame.part.origin.x + frame.part.size.width * from, frame.part.origin.y},
                    {frame.part.size.width * (to - from), frame.part.size.height}};
  canvas.part(*frame.texture, pixels, shown, color);
}

Color darker(Color color) {
  const auto dim = [](std::uint8_t part) { return static_cast<std::uint8_t>(part * 3 / 4); };
  return {dim(color.r), dim(color.g), dim(color.b)};
}

}  // namespace tableclient::stage
