// Turns what nodes draw into triangles in pixels. Some steps serve SDL's software renderer, and do no harm on
// a graphics card: it rounds down, and copies or reckons some triangles in its own way.
#include "stage/painter.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>
#include <utility>

namespace tableclient::stage {
namespace {

constexpr Color MissingPanel{128, 136, 150};

// The software renderer garbles a triangle's picture where a side is longer than this, in pixels, as it
// reckons in 32 bits: such triangles go in halves. Plain colours may be longer, and so may upright pictures:
// it copies them as rectangles.
constexpr float LongestSide = 512;
constexpr float Endless = 16384;  // comes of a damaged file, and is left out: its halves would not end

constexpr float Hair = 0.01f;  // more than rounding loses, and less than anybody sees

// The nearest whole pixel; what lies just between two always goes the same way, so that sizes stay.
float wholePixel(float at) { return std::nearbyint(at - 0.001f); }

// A hairline of half a pixel or more does not get lost.
std::pair<float, float> wholePixels(float start, float end) {
  const float first = wholePixel(start), last = wholePixel(end);
  const bool isLost = first == last && std::abs(end - start) >= 0.5f;
  return {first, isLost ? last + std::copysign(1.0f, end - start) : last};
}

SDL_Vertex between(const SDL_Vertex& a, const SDL_Vertex& b) {
  using std::midpoint;
  return {{midpoint(a.position.x, b.position.x), midpoint(a.position.y, b.position.y)},
          {midpoint(a.color.r, b.color.r), midpoint(a.color.g, b.color.g), midpoint(a.color.b, b.color.b),
           midpoint(a.color.a, b.color.a)},
          {midpoint(a.tex_coord.x, b.tex_coord.x), midpoint(a.tex_coord.y, b.tex_coord.y)}};
}

Painter::Quad quadOf(Vec2 upperLeft, Vec2 lowerRight) {
  const auto [left, top] = upperLeft;
  const auto [right, bottom] = lowerRight;
  return {{{left, bottom}, {right, bottom}, {right, top}, {left, top}}};
}

struct Box {  // in pixels of the output; y points down
  Vec2 upperLeft, lowerRight;
};

template <class Points, class Position = std::identity>
Box around(const Points& points, Position position = {}) {
  Box box{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
  for (const auto& point : points) {
    const auto& at = std::invoke(position, point);
    box = {{std::min(box.upperLeft.x, at.x), std::min(box.upperLeft.y, at.y)},
           {std::max(box.lowerRight.x, at.x), std::max(box.lowerRight.y, at.y)}};
  }
  return box;
}

// Cuts a huge upright picture down to the output, and the part of its page alike: the software renderer
// stretches all of it before it leaves out what is not seen. One pixel of the page always stays.
void trim(Painter::Quad& quad, Size output, Painter::Quad& onPage, Size page) {
  const Vec2 start = quad[3], size = quad[1] - start;
  if (std::abs(size.x) <= 2 * output.width && std::abs(size.y) <= 2 * output.height) return;
  for (Vec2& corner : quad)
    corner = {std::clamp(corner.x, 0.0f, output.width), std::clamp(corner.y, 0.0f, output.height)};
  const Vec2 all = onPage[1] - onPage[3];
  const auto find = [&](Vec2 at) {
    return onPage[3] + Vec2{(at.x - start.x) * (all.x / size.x), (at.y - start.y) * (all.y / size.y)};
  };
  const Vec2 from = find(quad[3]), to = find(quad[1]);
  onPage = quadOf(from, {PagePlace::within(std::max(to.x, from.x + (1 + Hair) / page.width)),
                         PagePlace::within(std::max(to.y, from.y + (1 + Hair) / page.height))});
}

// The renderer gets a quad in two triangles, cut from its first corner to its third. To the software renderer
// it is a rectangle if its sides are level and the cut comes from the upper left: then it is copied, exactly
// and much faster.
std::array<SDL_Vertex, 4> cut(const Painter::Quad& quad, const Painter::Quad& onPage, SDL_Color color,
                              bool asRectangle) {
  std::array<SDL_Vertex, 4> corners;
  for (std::size_t i = 0; i < 4; ++i)
    corners[i] = {{quad[i].x, quad[i].y}, color, {onPage[i].x, onPage[i].y}};
  const bool isFromUpperLeft = (quad[0].x < quad[2].x) == (quad[0].y < quad[2].y);
  if (isFromUpperLeft != asRectangle) std::rotate(corners.begin(), corners.begin() + 1, corners.end());
  return corners;
}

bool isSeen(std::span<const SDL_Vertex> corners, const SDL_Rect& clip) {
  const auto [upperLeft, lowerRight] = around(corners, &SDL_Vertex::position);
  const Vec2 start{static_cast<float>(clip.x), static_cast<float>(clip.y)};
  const Vec2 end{static_cast<float>(clip.x + clip.w), static_cast<float>(clip.y + clip.h)};
  return upperLeft.x < lowerRight.x && upperLeft.y < lowerRight.y &&  // neither a line nor a point
         upperLeft.x < end.x && upperLeft.y < end.y && lowerRight.x > start.x && lowerRight.y > start.y;
}

struct Side {
  std::size_t from, to;  // two corners
  float length;
};

Side longestSide(std::span<const SDL_Vertex> corners) {
  const auto side = [corners](std::size_t from, std::size_t to) {
    const SDL_FPoint a = corners[from].position, b = corners[to].position;
    return Side{from, to, std::hypot(b.x - a.x, b.y - a.y)};
  };
  Side longest = side(corners.size() - 1, 0);
  for (std::size_t i = 1; i < corners.size(); ++i) {
    if (const Side next = side(i - 1, i); next.length > longest.length) longest = next;
  }
  return longest;
}

}  // namespace

void Painter::begin(Atlas* atlas, SDL_Point output, float scale) {
  atlas_ = atlas;
  scale_ = scale;
  output_ = {static_cast<float>(output.x), static_cast<float>(output.y)};
  clips_.assign(1, {0, 0, output.x, output.y});
  std::swap(now_, last_);
  now_.clear();
}

void Painter::enter(const Affine& toScreen, float opacity) {
  toPixels_ = Affine{scale_, 0, 0, -scale_, 0, output_.height} * toScreen;
  nodeUpright_ = toPixels_.b == 0 && toPixels_.c == 0;
  enlarged_ = std::sqrt(std::max(toScreen.a * toScreen.a + toScreen.b * toScreen.b,
                                 toScreen.c * toScreen.c + toScreen.d * toScreen.d));
  opacity_ = opacity;
}

SDL_Color Painter::faded(Color color, std::uint8_t opacity) const {
  return {color.r, color.g, color.b,
          static_cast<std::uint8_t>(static_cast<float>(opacity) * opacity_ + 0.5f)};
}

void Painter::frame(const Frame& frame, Rect at, Color color) {
  if (frame.missing) return fill(at, MissingPanel, 96);
  if (!frame.texture || frame.size.width <= 0 || frame.size.height <= 0) return;
  const Vec2 stretch{at.size.width / frame.size.width, at.size.height / frame.size.height};
  Size shown = frame.part.size;
  if (frame.rotated) std::swap(shown.width, shown.height);
  const Vec2 corner{(frame.size.width - shown.width) / 2 + frame.offset.x,
                    (frame.size.height - shown.height) / 2 + frame.offset.y};
  at = {{at.origin.x + corner.x * stretch.x, at.origin.y + corner.y * stretch.y},
        {shown.width * stretch.x, shown.height * stretch.y}};
  // A drawing that is shown larger gets more pixels, in few steps: a growing one isn't always redrawn.
  const float larger = enlarged_ * std::min(std::abs(stretch.x), std::abs(stretch.y));
  const int detail = !frame.texture->drawing() || larger < 1.5f ? 1 : larger < 3 ? 2 : 4;
  const PagePlace on = atlas_->place(*frame.texture, detail);
  if (on.page) picture(on, frame.part, frame.rotated, at, color);
}

void Painter::part(const Texture& texture, Rect pixels, Rect at, Color color) {
  const PagePlace on = atlas_->place(texture);
  if (!on.page) return;
  const auto makeReadable = [&](float& start, float& length, float pixel) {  // of the page
    // The software renderer paints what is thinner than a pixel of the page as if it had no picture.
    length = std::max(length, pixel);
    if (!nodeUpright_ || !atlas_->isSoftware()) return;
    // SDL 2's rounds down where the part ends, SDL 3's how long it is: a start on a whole pixel suits both.
    const float rest = std::fmod(start + Hair, pixel) - Hair;
    start -= rest;
    length += rest;
  };
  makeReadable(pixels.origin.x, pixels.size.width, 1 / (on.perPixel.x * on.pageSize.width));
  makeReadable(pixels.origin.y, pixels.size.height, 1 / (on.perPixel.y * on.pageSize.height));
  picture(on, pixels, false, at, color);
}

void Painter::picture(const PagePlace& on, Rect pixels, bool liesTurned, Rect at, Color color) {
  const SDL_Color shown = faded(color, 255);
  if (shown.a == 0) return;  // as many a part of an animation
  // The software renderer rounds down where a part starts and how long it is: each gets a hair more.
  const Vec2 start = pixels.origin + Vec2{Hair, Hair};
  const Vec2 end = start + Vec2{pixels.size.width + Hair, pixels.size.height + Hair};
  Quad onPage = quadOf(on(start), on(end));
  // What lies turned clockwise has its own lower left corner at the upper left.
  if (liesTurned) std::rotate(onPage.begin(), onPage.end() - 1, onPage.end());

  Quad quad = onOutput(at);
  const bool isUpright = nodeUpright_ && !liesTurned;
  if (isUpright) trim(quad, output_, onPage, on.pageSize);

  // A picture on its side has level sides, too, but can't be copied.
  const bool isOnItsSide = liesTurned || quad[0].y == quad[3].y;  // on its page, or with its node
  const auto corners = cut(quad, onPage, shown, /*asRectangle=*/!isOnItsSide);
  const Triangles::Style style{on.page, SDL_BLENDMODE_BLEND, clips_.back()};
  isUpright ? add(style, corners) : addInPieces(style, corners);
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) {
  add({nullptr, SDL_BLENDMODE_BLEND, clips_.back()},
      cut(onOutput(at), {}, faded(color, opacity), /*asRectangle=*/true));
}

Painter::Quad Painter::inPixels(Rect at) const {
  const auto [width, height] = at.size;
  return {toPixels_(at.origin), toPixels_(at.origin + Vec2{width, 0}),
          toPixels_(at.origin + Vec2{width, height}), toPixels_(at.origin + Vec2{0, height})};
}

// Whole pixels keep an upright quad's edges and letters sharp, and what touches stays together.
Painter::Quad Painter::onOutput(Rect at) const {
  Quad quad = inPixels(at);
  if (nodeUpright_) {
    const auto [left, right] = wholePixels(quad[0].x, quad[2].x);
    const auto [bottom, top] = wholePixels(quad[0].y, quad[2].y);
    return quadOf({left, top}, {right, bottom});
  }
  // The software renderer rounds these down, too: a hair less than a whole pixel must not lose it.
  for (Vec2& corner : quad) corner = corner + Vec2{Hair, Hair};
  return quad;
}

void Painter::shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
                     bool additive) {
  const PagePlace on = texture ? atlas_->place(*texture) : PagePlace{};
  if ((texture && !on.page) || each < 3) return;
  const Triangles::Style style{on.page, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND, clips_.back()};
  const auto toVertex = [&](const Corner& corner) {
    const Vec2 at = toPixels_(corner.at), onPage = on(corner.pixel);
    return SDL_Vertex{{at.x, at.y}, faded(corner.color, corner.opacity), {onPage.x, onPage.y}};
  };
  shape_.resize(each);
  for (; corners.size() >= each; corners = corners.subspan(each)) {
    std::ranges::transform(corners.first(each), shape_.begin(), toVertex);
    addInPieces(style, shape_);
  }
}

void Painter::add(const Triangles::Style& style, std::span<const SDL_Vertex> corners) {
  if (isSeen(corners, style.clip)) now_.add(style, corners);
}

void Painter::addInPieces(const Triangles::Style& style, std::span<const SDL_Vertex> corners) {
  if (!style.page) return add(style, corners);
  if (!isSeen(corners, style.clip)) return;
  const auto [from, to, length] = longestSide(corners);
  if (length <= LongestSide) {
    now_.add(style, corners);
  } else if (corners.size() > 3) {
    for (std::size_t i = 2; i < corners.size(); ++i)
      addInPieces(style, std::array{corners[0], corners[i - 1], corners[i]});
  } else if (length < Endless) {
    // Whether a side is halved depends on its length alone, so neighbours are cut alike.
    for (const std::size_t cut : {from, to}) {
      std::array half{corners[0], corners[1], corners[2]};
      half[cut] = between(corners[from], corners[to]);
      addInPieces(style, half);
    }
  }
}

void Painter::pushClip(Rect at) {
  const Box box = around(inPixels(at));
  const auto pixel = [](float value) {
    return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
  };
  const int left = pixel(box.upperLeft.x), top = pixel(box.upperLeft.y);
  const SDL_Rect area{left, top, pixel(box.lowerRight.x) - left, pixel(box.lowerRight.y) - top};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
}

}  // namespace tableclient::stage
