// Turns what nodes draw into triangles in pixels. Some steps are for SDL's software renderer, which serves
// where there is no graphics card: it rounds down, and copies or reckons some triangles in its own way.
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

// The nearest whole pixel; what lies just between two always goes the same way, so that sizes stay.
float wholePixel(float at) {
  constexpr float FractionsEnd = 12582912;  // floats of this size have no fractions, and adding one rounds
  return at - 0.001f + FractionsEnd - FractionsEnd;
}

// A hairline of half a pixel or more does not get lost.
std::pair<float, float> wholePixels(float start, float end) {
  const float first = wholePixel(start), last = wholePixel(end);
  const bool isLost = first == last && std::abs(end - start) >= 0.5f;
  return {first, isLost ? last + std::copysign(1.0f, end - start) : last};
}

// Cuts an upright picture down to the output, as the software renderer stretches all of it before it leaves
// out what is not seen. One pixel of the page always stays.
void trim(Box& box, Size output, Box& part, Size page) {
  if (std::abs(box.right - box.left) <= 2 * output.width &&
      std::abs(box.bottom - box.top) <= 2 * output.height)
    return;
  const auto cut = [](float& start, float& end, float most, float& first, float& last, float pagePixels) {
    const float pageAPixel = (last - first) / (end - start);
    const float origin = std::exchange(start, std::clamp(start, 0.0f, most));
    end = std::clamp(end, 0.0f, most);
    last = first + (end - origin) * pageAPixel;
    first = PagePlace::within(first + (start - origin) * pageAPixel);
    last = PagePlace::within(std::max(last, first + 1.01f / pagePixels));
  };
  cut(box.left, box.right, output.width, part.left, part.right, page.width);
  cut(box.top, box.bottom, output.height, part.top, part.bottom, page.height);
}

SDL_Vertex between(const SDL_Vertex& a, const SDL_Vertex& b) {
  using std::midpoint;
  return {{midpoint(a.position.x, b.position.x), midpoint(a.position.y, b.position.y)},
          {midpoint(a.color.r, b.color.r), midpoint(a.color.g, b.color.g), midpoint(a.color.b, b.color.b),
           midpoint(a.color.a, b.color.a)},
          {midpoint(a.tex_coord.x, b.tex_coord.x), midpoint(a.tex_coord.y, b.tex_coord.y)}};
}

// From the lower left corner, by way of the lower right one.
std::array<Vec2, 4> cornersOf(const Box& box) {
  return {{{box.left, box.bottom}, {box.right, box.bottom}, {box.right, box.top}, {box.left, box.top}}};
}

template <class Corners, class Position = std::identity>
Box around(const Corners& corners, Position position = {}) {
  Box box{INFINITY, INFINITY, -INFINITY, -INFINITY};
  for (const auto& corner : corners) {
    const auto& at = std::invoke(position, corner);
    box = {std::min(box.left, at.x), std::min(box.top, at.y), std::max(box.right, at.x),
           std::max(box.bottom, at.y)};
  }
  return box;
}

float distance(const SDL_Vertex& from, const SDL_Vertex& to) {
  return std::hypot(to.position.x - from.position.x, to.position.y - from.position.y);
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
  upright_ = toPixels_.b == 0 && toPixels_.c == 0;
  enlarged_ = std::sqrt(std::max(toScreen.a * toScreen.a + toScreen.b * toScreen.b,
                                 toScreen.c * toScreen.c + toScreen.d * toScreen.d));
  opacity_ = opacity;
}

SDL_Color Painter::faded(Color color, std::uint8_t opacity) const {
  return {color.r, color.g, color.b,
          static_cast<std::uint8_t>(static_cast<float>(opacity) * opacity_ + 0.5f)};
}

PagePlace Painter::place(const Texture& texture, Vec2 stretch) {
  if (!texture.drawing()) return atlas_->place(texture);
  // In few steps, so that a picture that grows is not drawn anew all the time.
  const float larger = enlarged_ * std::min(std::abs(stretch.x), std::abs(stretch.y));
  return atlas_->place(texture, larger < 1.5f ? 1 : larger < 3 ? 2 : 4);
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
  picture(place(*frame.texture, stretch), frame.part, frame.rotated, at, color);
}

void Painter::part(const Texture& texture, Rect pixels, Rect at, Color color) {
  const PagePlace on = atlas_->place(texture);
  if (!on.page) return;
  const Vec2 pagePixel{1 / (on.perPixel.x * on.pageSize.width), 1 / (on.perPixel.y * on.pageSize.height)};
  // The software renderer paints what is thinner than a pixel of the page as if it had no picture.
  pixels.size = {std::max(pixels.size.width, pagePixel.x), std::max(pixels.size.height, pagePixel.y)};
  // SDL 2's rounds down where the part ends, SDL 3's how long it is: a start on a whole pixel suits both.
  if (upright_ && atlas_->isSoftware()) {
    const Vec2 rest{std::fmod(pixels.origin.x + 0.01f, pagePixel.x) - 0.01f,
                    std::fmod(pixels.origin.y + 0.01f, pagePixel.y) - 0.01f};
    pixels = {pixels.origin - rest, {pixels.size.width + rest.x, pixels.size.height + rest.y}};
  }
  picture(on, pixels, false, at, color);
}

void Painter::picture(const PagePlace& on, Rect pixels, bool turned, Rect at, Color color) {
  if (!on.page) return;
  // The software renderer rounds down where a part starts and how long it is: each gets a hair more.
  constexpr Vec2 Hair{0.01f, 0.01f};
  const SDL_FPoint upperLeft = on(pixels.origin + Hair);
  const SDL_FPoint lowerRight = on(pixels.origin + Vec2{pixels.size.width, pixels.size.height} + Hair + Hair);
  quad(on, {upperLeft.x, upperLeft.y, lowerRight.x, lowerRight.y}, turned, at, faded(color, 255));
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) {
  quad({}, {}, false, at, faded(color, opacity));
}

void Painter::quad(const PagePlace& on, Box part, bool turned, Rect at, SDL_Color color) {
  if (color.a == 0) return;
  const bool isCopied = upright_ && !turned;  // by the software renderer, as a rectangle
  std::array<Vec2, 4> corners = inPixels(at);
  if (upright_) {
    // Whole pixels keep edges and letters sharp, and what touches stays together.
    const auto [left, right] = wholePixels(corners[0].x, corners[2].x);
    const auto [bottom, top] = wholePixels(corners[0].y, corners[2].y);
    Box box{left, top, right, bottom};
    if (on.page && isCopied) trim(box, output_, part, on.pageSize);
    corners = cornersOf(box);
  } else {
    // The software renderer rounds corners down to whole pixels: a hair less than one must not lose it.
    for (Vec2& corner : corners) corner = corner + Vec2{0.01f, 0.01f};
  }
  if (!isSeen(around(corners))) return;

  // A picture that lies turned clockwise has its own lower left corner at the upper left.
  std::array<Vec2, 4> onPage = cornersOf(part);
  if (turned) std::rotate(onPage.begin(), onPage.end() - 1, onPage.end());
  std::array<SDL_Vertex, 4> vertices;
  for (std::size_t i = 0; i < 4; ++i)
    vertices[i] = {{corners[i].x, corners[i].y}, color, {onPage[i].x, onPage[i].y}};

  // The quad is cut in two from its first corner to its third. Cut from the screen's upper left, the software
  // renderer takes an upright one for a rectangle and copies it, exactly and much faster. But it can't turn
  // what it copies: a picture that lies on its side, in its sheet or with its node, is cut the other way.
  const bool isOnItsSide = turned || corners[0].y == corners[3].y;
  const bool isFromUpperLeft = (corners[0].x < corners[2].x) == (corners[0].y < corners[2].y);
  if (isFromUpperLeft == (on.page && isOnItsSide))
    std::rotate(vertices.begin(), vertices.begin() + 1, vertices.end());
  const Triangles::Style style{on.page, SDL_BLENDMODE_BLEND, clips_.back()};
  isCopied ? now_.add(style, vertices) : shape(style, vertices);
}

std::array<Vec2, 4> Painter::inPixels(Rect at) const {
  const auto [width, height] = at.size;
  return {toPixels_(at.origin), toPixels_(at.origin + Vec2{width, 0}),
          toPixels_(at.origin + Vec2{width, height}), toPixels_(at.origin + Vec2{0, height})};
}

bool Painter::isSeen(const Box& box) const {
  const SDL_Rect& clip = clips_.back();
  return box.left < box.right && box.top < box.bottom && box.left < static_cast<float>(clip.x + clip.w) &&
         box.right > static_cast<float>(clip.x) && box.top < static_cast<float>(clip.y + clip.h) &&
         box.bottom > static_cast<float>(clip.y);
}

void Painter::shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
                     bool additive) {
  const PagePlace on = texture ? atlas_->place(*texture) : PagePlace{};
  if ((texture && !on.page) || each < 3) return;
  const Triangles::Style style{on.page, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND, clips_.back()};
  const auto toVertex = [&](const Corner& corner) {
    const Vec2 at = toPixels_(corner.at);
    return SDL_Vertex{{at.x, at.y}, faded(corner.color, corner.opacity), on(corner.pixel)};
  };
  shape_.resize(each);
  for (; corners.size() >= each; corners = corners.subspan(each)) {
    std::ranges::transform(corners.first(each), shape_.begin(), toVertex);
    shape(style, shape_);
  }
}

void Painter::shape(const Triangles::Style& style, std::span<const SDL_Vertex> corners) {
  const Box box = around(corners, &SDL_Vertex::position);
  if (!isSeen(box)) return;
  // No side is longer than the box is wide and high together, and that is little for most shapes.
  const float widthAndHeight = box.right - box.left + box.bottom - box.top;
  if (!style.page || widthAndHeight <= LongestSide) return now_.add(style, corners);
  std::size_t from = corners.size() - 1, to = 0;  // the ends of the longest side
  float longest = distance(corners[from], corners[to]);
  for (std::size_t i = 1; i < corners.size(); ++i) {
    const float side = distance(corners[i - 1], corners[i]);
    if (side > longest) longest = side, from = i - 1, to = i;
  }
  if (longest <= LongestSide) return now_.add(style, corners);
  if (corners.size() > 3) {
    for (std::size_t i = 2; i < corners.size(); ++i)
      shape(style, std::array{corners[0], corners[i - 1], corners[i]});
  } else if (longest < Endless) {
    // Whether a side is halved depends on its length alone, so neighbours are cut alike.
    for (const std::size_t cut : {from, to}) {
      std::array half{corners[0], corners[1], corners[2]};
      half[cut] = between(corners[from], corners[to]);
      shape(style, half);
    }
  }
}

void Painter::pushClip(Rect at) {
  const Box box = around(inPixels(at));
  const auto pixel = [](float value) {
    return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
  };
  const SDL_Rect area{pixel(box.left), pixel(box.top), pixel(box.right) - pixel(box.left),
                      pixel(box.bottom) - pixel(box.top)};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
}

}  // namespace tableclient::stage
