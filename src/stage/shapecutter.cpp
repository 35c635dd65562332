// SDL's software renderer has three habits. What is done for them here does no harm on a graphics card.
// - Two triangles that make an upright rectangle, and meet along its falling diagonal, it takes for a whole
//   picture, and copies that: exactly, at any size, but never turned. So all rectangles are cut along the
//   falling diagonal, except a picture that is turned by a quarter, on its page or with its node: it may fill
//   an upright rectangle again, would be copied, and so lose the turn.
// - All other triangles it fills pixel by pixel. In large ones it garbles the picture, so they are cut up.
// - It rounds down. So what should be whole gets a hair more: as fractions of a page are inexact, a part may
//   start at 6.9999 in place of 7, and would show a line of pixel 6.
#include "stage/shapecutter.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace tableclient::stage {
namespace {
constexpr float Hair = 0.01f;  // of a pixel

// The longest side of a piece, in pixels. With larger triangles the software renderer's numbers of 32 bits
// overflow, and the picture is garbled. With this side they are right up to a page's 2048th pixel.
constexpr float LongestSide = 512;
constexpr float Endless = 16384;  // so long a side comes of a damaged file: its shape isn't drawn

// Rounds both ends of a length to whole pixels. Halves go down, so that lengths stay: 10.5 to 21.5 becomes 10
// to 21. What is at least half a pixel long becomes a whole one or more, so no thin line is lost.
std::pair<float, float> wholePixels(float start, float end) {
  const float first = std::nearbyint(start - 0.001f), last = std::nearbyint(end - 0.001f);
  const bool isLost = first == last && std::abs(end - start) >= 0.5f;
  return {first, isLost ? last + std::copysign(1.0f, end - start) : last};
}

enum Corner { LowerLeft, LowerRight, UpperRight, UpperLeft };  // the places in a Quad

Quad upright(Vec2 upperLeft, Vec2 lowerRight) {
  return {{{upperLeft.x, lowerRight.y}, lowerRight, {lowerRight.x, upperLeft.y}, upperLeft}};
}

// Whole pixels keep an upright rectangle's edges and letters sharp, and what touches stays together.
Quad onOutput(const Outline& at) {
  Quad quad = at.corners;
  if (at.isUpright) {
    const auto [left, right] = wholePixels(quad[LowerLeft].x, quad[UpperRight].x);
    const auto [bottom, top] = wholePixels(quad[LowerLeft].y, quad[UpperRight].y);
    return upright({left, top}, {right, bottom});
  }
  for (Vec2& corner : quad) corner = corner + Vec2{Hair, Hair};
  return quad;
}

// The renderer would stretch all of an upright picture, seen or not. So if it is far larger than the output,
// its place there (target, in pixels) and on the page (source, in fractions) are cut down to what is seen.
void trim(Quad& target, Size output, Quad& source, Size page) {
  const Vec2 start = target[UpperLeft], size = target[LowerRight] - start;
  if (std::abs(size.x) <= 2 * output.width && std::abs(size.y) <= 2 * output.height) return;
  const auto seen = [output](Vec2 at) {
    return Vec2{std::clamp(at.x, 0.0f, output.width), std::clamp(at.y, 0.0f, output.height)};
  };
  const Vec2 first = source[UpperLeft], all = source[LowerRight] - first;
  const auto onPage = [=](Vec2 at) {  // the place on the page of what is drawn there
    return first + Vec2{(at.x - start.x) * (all.x / size.x), (at.y - start.y) * (all.y / size.y)};
  };
  target = upright(seen(target[UpperLeft]), seen(target[LowerRight]));
  const Vec2 from = onPage(target[UpperLeft]), to = onPage(target[LowerRight]);
  // At least a pixel of the page stays, as in drawablePart, but nothing past the page's edge may be read.
  const Vec2 least = from + Vec2{(1 + Hair) / page.width, (1 + Hair) / page.height};
  const Vec2 end{std::max(to.x, least.x), std::max(to.y, least.y)};
  source = upright(from, {PagePlace::within(end.x), PagePlace::within(end.y)});
}

enum class Diagonal { Falling, Rising };

// Lists a rectangle's corners so that it is cut along that diagonal, as seen on the output: Triangles::add
// cuts from the first in the list to the third. So the list begins with corner 0, or with corner 1:
//    3---2                   2---3  mirrored:
//    |   |  0 to 2 rises,    |   |  0 to 2 falls,
//    0---1  1 to 3 falls     1---0  1 to 3 rises
std::array<SDL_Vertex, 4> cut(Diagonal along, const Quad& quad, const Quad& onPage, SDL_Color color) {
  std::array<SDL_Vertex, 4> corners;
  for (std::size_t i = 0; i < 4; ++i)
    corners[i] = {{quad[i].x, quad[i].y}, color, {onPage[i].x, onPage[i].y}};
  const bool falls0To2 = (quad[0].x < quad[2].x) == (quad[0].y < quad[2].y);  // y points down
  if (falls0To2 != (along == Diagonal::Falling))
    std::rotate(corners.begin(), corners.begin() + 1, corners.end());
  return corners;
}

bool isSeen(std::span<const SDL_Vertex> corners, const SDL_Rect& clip) {
  float left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;
  for (const auto& [at, color, onPage] : corners) {
    left = std::min(left, at.x), right = std::max(right, at.x);
    top = std::min(top, at.y), bottom = std::max(bottom, at.y);
  }
  return left < right && top < bottom &&  // neither a line nor a point
         left < static_cast<float>(clip.x + clip.w) && top < static_cast<float>(clip.y + clip.h) &&
         right > static_cast<float>(clip.x) && bottom > static_cast<float>(clip.y);
}

SDL_Vertex between(const SDL_Vertex& a, const SDL_Vertex& b) {
  using std::midpoint;
  return {{midpoint(a.position.x, b.position.x), midpoint(a.position.y, b.position.y)},
          {midpoint(a.color.r, b.color.r), midpoint(a.color.g, b.color.g), midpoint(a.color.b, b.color.b),
           midpoint(a.color.a, b.color.a)},
          {midpoint(a.tex_coord.x, b.tex_coord.x), midpoint(a.tex_coord.y, b.tex_coord.y)}};
}

// How far to move a part's start back, so that it lies at a whole pixel of the page: 0.4 for a start at 7.4.
// A start that is less than a hair too low counts as whole. `pagePixel` is the length of a pixel of the page.
float wayToWhole(float start, float pagePixel) { return std::fmod(start + Hair, pagePixel) - Hair; }
}  // namespace

Rect drawablePart(Rect pixels, const PagePlace& on, bool fromWholePixel) {
  // One pixel of the page, in the picture's pixels, as all lengths here.
  const Vec2 pagePixel{1 / (on.perPixel.x * on.pageSize.width), 1 / (on.perPixel.y * on.pageSize.height)};
  const Size size{std::max(pixels.size.width, pagePixel.x), std::max(pixels.size.height, pagePixel.y)};
  if (!fromWholePixel) return {pixels.origin, size};
  // The start moves, the end stays. A copy that starts within a pixel would depend on SDL's version: SDL 2
  // rounds down the part's end, SDL 3 its length.
  const Vec2 back{wayToWhole(pixels.origin.x, pagePixel.x), wayToWhole(pixels.origin.y, pagePixel.y)};
  return {pixels.origin - back, {size.width + back.x, size.height + back.y}};
}

void addPlain(Triangles& frame, const SDL_Rect& clip, const Outline& at, SDL_Color color) {
  addShape(frame, {nullptr, SDL_BLENDMODE_BLEND, clip}, cut(Diagonal::Falling, onOutput(at), {}, color));
}

void addPicture(Triangles& frame, const SDL_Rect& clip, Size output, const PicturePart& part,
                const Outline& at, SDL_Color tint) {
  const auto& [on, pixels, liesTurned] = part;
  if (!on.page || tint.a == 0) return;
  const Triangles::Style style{on.page, SDL_BLENDMODE_BLEND, clip};
  // A hair for the start, and one for the length: the software renderer rounds down either.
  const Vec2 start = pixels.origin + Vec2{Hair, Hair};
  const Vec2 end = start + Vec2{pixels.size.width + Hair, pixels.size.height + Hair};
  Quad source = upright(on.fractionAt(start), on.fractionAt(end));
  Quad target = onOutput(at);
  if (at.isUpright && !liesTurned) {  // it is copied, at any size: so it goes whole
    trim(target, output, source, on.pageSize);
    const auto corners = cut(Diagonal::Falling, target, source, tint);
    if (isSeen(corners, clip)) frame.add(style, corners);
    return;
  }
  // With its top on the right, a part has its own lower left corner at the upper left on the page, and so on.
  if (liesTurned) source = {source[UpperLeft], source[LowerLeft], source[LowerRight], source[UpperRight]};
  // By a quarter: on its page, or with its node, whose left side then is level.
  const bool isTurned = liesTurned || target[LowerLeft].y == target[UpperLeft].y;
  addShape(frame, style, cut(isTurned ? Diagonal::Rising : Diagonal::Falling, target, source, tint));
}

void addShape(Triangles& frame, const Triangles::Style& style, std::span<const SDL_Vertex> corners) {
  if (!isSeen(corners, style.clip)) return;
  if (!style.page) return frame.add(style, corners);  // plain colours may be of any size
  float length = 0;
  std::size_t from = 0, to = 0;  // the ends of the longest side
  for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
    const SDL_FPoint a = corners[before].position, b = corners[i].position;
    const float side = std::hypot(b.x - a.x, b.y - a.y);
    if (i == 0 || side > length) from = before, to = i, length = side;
  }
  if (length <= LongestSide) return frame.add(style, corners);
  if (corners.size() > 3) {
    for (std::size_t i = 2; i < corners.size(); ++i)
      addShape(frame, style, std::array{corners[0], corners[i - 1], corners[i]});
  } else if (length < Endless) {
    // Halves the triangle across its longest side. A neighbour's side is cut at the same point: no gap opens.
    for (const std::size_t moved : {from, to}) {
      std::array half{corners[0], corners[1], corners[2]};
      half[moved] = between(corners[from], corners[to]);
      addShape(frame, style, half);
    }
  }
}

}  // namespace tableclient::stage
