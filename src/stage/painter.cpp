// Turns what nodes draw into triangles that SDL's software renderer draws well, too. It serves where there is
// no graphics card, and has three habits. What is done for them here does no harm on a card.
// - It copies a picture whose two triangles make an upright rectangle and meet along its falling diagonal:
//   exactly, and at any size, but never turned. So upright pictures are cut like that.
// - Other triangles it fills pixel by pixel, and garbles the pictures of large ones. So these are cut up.
// - It rounds down. So what should be whole gets a hair more.
#include "stage/painter.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>
#include <utility>

namespace tableclient::stage {
namespace {
constexpr Color MissingPanel{128, 136, 150};
constexpr float Hair = 0.01f;  // with it 6.9999, which should be 7, isn't rounded down to 6; nobody sees it

// The longest side of a piece, in pixels. With larger triangles the software renderer's numbers of 32 bits
// overflow, and the picture is garbled. With this side they are right up to a page's 2048th pixel.
constexpr float LongestSide = 512;
constexpr float Endless = 16384;  // a side that comes of a damaged file: cutting it up would not end

// The nearest whole pixel; of two the lower one, so that lengths stay: 10.5 to 21.5 becomes 10 to 21.
float wholePixel(float at) { return std::nearbyint(at - 0.001f); }

// Both ends of a length. One of half a pixel or more gets at least a whole pixel, so no thin line is lost.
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

struct Box {  // on the output or on a page; y points down
  Vec2 upperLeft, lowerRight;
};

Painter::Quad quadOf(const Box& box) {
  const auto [left, top] = box.upperLeft;
  const auto [right, bottom] = box.lowerRight;
  return {{{left, bottom}, {right, bottom}, {right, top}, {left, top}}};
}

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

// Moves the start of a part back to a whole pixel of the page; its end stays. Within a pixel SDL's software
// renderers would differ: for a copy SDL 2 rounds down the part's end, SDL 3 its length.
Rect fromWholePixel(Rect part, Vec2 pagePixel) {
  const Vec2 back{std::fmod(part.origin.x + Hair, pagePixel.x) - Hair,
                  std::fmod(part.origin.y + Hair, pagePixel.y) - Hair};
  return {part.origin - back, {part.size.width + back.x, part.size.height + back.y}};
}

// Cuts an upright picture that is far larger than the output down to it, and its part of the page alike: the
// software renderer would stretch all of it, seen or not. One pixel of the page always stays.
void trim(Box& target, Size output, Box& source, Size page) {
  const Vec2 start = target.upperLeft, size = target.lowerRight - start;
  if (std::abs(size.x) <= 2 * output.width && std::abs(size.y) <= 2 * output.height) return;
  for (Vec2* corner : {&target.upperLeft, &target.lowerRight})
    *corner = {std::clamp(corner->x, 0.0f, output.width), std::clamp(corner->y, 0.0f, output.height)};
  const Vec2 all = source.lowerRight - source.upperLeft;
  const auto sourceOf = [&](Vec2 at) {
    return source.upperLeft + Vec2{(at.x - start.x) * (all.x / size.x), (at.y - start.y) * (all.y / size.y)};
  };
  const Vec2 from = sourceOf(target.upperLeft), to = sourceOf(target.lowerRight);
  const Vec2 least = from + Vec2{(1 + Hair) / page.width, (1 + Hair) / page.height};
  source = {from, {PagePlace::within(std::max(to.x, least.x)), PagePlace::within(std::max(to.y, least.y))}};
}

// The numbers of a Quad's corners: in an upright picture, and on the page in one that lies turned there.
//   3 - 2      0 - 3
//   |   |      |   |
//   0 - 1      1 - 2
enum class Diagonal { Falling, Rising };  // from the upper left corner, or from the lower left one

// A quad's corners. The first is an end of that diagonal, as add() cuts a quad from its first to its third.
std::array<SDL_Vertex, 4> cut(Diagonal along, const Painter::Quad& quad, const Painter::Quad& onPage,
                              SDL_Color color) {
  std::array<SDL_Vertex, 4> corners;
  for (std::size_t i = 0; i < 4; ++i)
    corners[i] = {{quad[i].x, quad[i].y}, color, {onPage[i].x, onPage[i].y}};
  const bool isFalling = (quad[0].x < quad[2].x) == (quad[0].y < quad[2].y);
  if (isFalling != (along == Diagonal::Falling))
    std::rotate(corners.begin(), corners.begin() + 1, corners.end());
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
  for (std::size_t i = 1; i < corners.size(); ++i)
    longest = std::ranges::max(longest, side(i - 1, i), {}, &Side::length);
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
  // `at` is for the whole frame. A sheet may lack its empty margins: the part lies `offset` from the middle.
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
  // One pixel of the page, in pixels of the picture. A thinner part would be painted as a plain colour.
  const Vec2 pagePixel{1 / (on.perPixel.x * on.pageSize.width), 1 / (on.perPixel.y * on.pageSize.height)};
  pixels.size = {std::max(pixels.size.width, pagePixel.x), std::max(pixels.size.height, pagePixel.y)};
  if (nodeUpright_ && atlas_->isSoftware()) pixels = fromWholePixel(pixels, pagePixel);
  picture(on, pixels, /*liesTurned=*/false, at, color);
}

void Painter::picture(const PagePlace& on, Rect pixels, bool liesTurned, Rect at, Color color) {
  const SDL_Color tint = faded(color, 255);
  if (tint.a == 0) return;
  // A hair for the start, and one for the length: the software renderer rounds down either.
  const Vec2 start = pixels.origin + Vec2{Hair, Hair};
  const Vec2 end = start + Vec2{pixels.size.width + Hair, pixels.size.height + Hair};
  Box source{on(start), on(end)};  // as fractions of the page
  const Quad quad = onOutput(at);
  const Triangles::Style style{on.page, SDL_BLENDMODE_BLEND, clips_.back()};
  if (nodeUpright_ && !liesTurned) {  // the software renderer copies it: at any size, so it goes whole
    Box target{quad[3], quad[1]};     // the picture's own upper left and lower right: it may be mirrored
    trim(target, output_, source, on.pageSize);
    return add(style, cut(Diagonal::Falling, quadOf(target), quadOf(source), tint));
  }
  Quad onPage = quadOf(source);
  // What lies turned clockwise has its own lower left corner at the upper left.
  if (liesTurned) std::rotate(onPage.begin(), onPage.end() - 1, onPage.end());
  // After a quarter turn, on the page or of the node, a picture may fill an upright rectangle again. With the
  // falling diagonal the software renderer would copy it, and so lose the turn.
  const bool isQuarterTurned = liesTurned || quad[0].y == quad[3].y;
  addInPieces(style, cut(isQuarterTurned ? Diagonal::Rising : Diagonal::Falling, quad, onPage, tint));
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) {
  add({nullptr, SDL_BLENDMODE_BLEND, clips_.back()},
      cut(Diagonal::Falling, onOutput(at), {}, faded(color, opacity)));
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
    return quadOf({{left, top}, {right, bottom}});
  }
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
  if (!isSeen(corners, style.clip)) return;
  const auto [from, to, length] = longestSide(corners);
  if (!style.page || length <= LongestSide) {  // plain colours may be of any size
    now_.add(style, corners);
  } else if (corners.size() > 3) {
    for (std::size_t i = 2; i < corners.size(); ++i)
      addInPieces(style, std::array{corners[0], corners[i - 1], corners[i]});
  } else if (length < Endless) {
    // Halves the longest side, until none is too long. A neighbour's side is cut at the same points.
    for (const std::size_t moved : {from, to}) {
      std::array half{corners[0], corners[1], corners[2]};
      half[moved] = between(corners[from], corners[to]);
      addInPieces(style, half);
    }
  }
}

void Painter::pushClip(Rect at) {
  const auto [upperLeft, lowerRight] = around(inPixels(at));
  const auto pixel = [](float x) { return static_cast<int>(std::lround(std::clamp(x, -1e6f, 1e6f))); };
  const int left = pixel(upperLeft.x), top = pixel(upperLeft.y);
  const SDL_Rect area{left, top, pixel(lowerRight.x) - left, pixel(lowerRight.y) - top};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
}

}  // namespace tableclient::stage
