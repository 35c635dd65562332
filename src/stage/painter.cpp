// Turns what nodes draw into triangles in pixels. Some steps are for SDL's software renderer, which serves
// where there is no graphics card: it rounds down, and copies or reckons some triangles in its own way.
#include "stage/painter.h"

#include <algorithm>
#include <cmath>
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

SDL_Color sdl(Color color, std::uint8_t opacity) { return {color.r, color.g, color.b, opacity}; }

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

// Cuts one direction of an upright picture down to the output: it reaches from `start` to `end` there, and
// from `first` to `last` on its page. One pixel of the page always stays.
void trim(float& start, float& end, float output, float& first, float& last, int page) {
  const float pageAPixel = (last - first) / (end - start);
  const float origin = std::exchange(start, std::clamp(start, 0.0f, output));
  end = std::clamp(end, 0.0f, output);
  last = first + (end - origin) * pageAPixel;
  first = Atlas::onPage(first + (start - origin) * pageAPixel);
  last = Atlas::onPage(std::max(last, first + 1.01f / static_cast<float>(page)));
}

SDL_Vertex between(const SDL_Vertex& a, const SDL_Vertex& b) {
  using std::midpoint;
  return {{midpoint(a.position.x, b.position.x), midpoint(a.position.y, b.position.y)},
          {midpoint(a.color.r, b.color.r), midpoint(a.color.g, b.color.g), midpoint(a.color.b, b.color.b),
           midpoint(a.color.a, b.color.a)},
          {midpoint(a.tex_coord.x, b.tex_coord.x), midpoint(a.tex_coord.y, b.tex_coord.y)}};
}

// Buffers that only grow, written in place: a frame fills them with thousands of corners.
template <class T>
T* room(std::vector<T>& buffer, std::size_t used, std::size_t more) {
  if (used + more > buffer.size()) buffer.resize(2 * (used + more));
  return buffer.data() + used;
}

}  // namespace

void Painter::begin(Atlas* atlas, SDL_Point output, float scale) {
  atlas_ = atlas;
  scale_ = scale;
  output_ = {static_cast<float>(output.x), static_cast<float>(output.y)};
  clips_.assign(1, {0, 0, output.x, output.y});
  std::swap(now_, last_);
  now_.batches.clear();
  now_.end = {};
}

void Painter::end(SDL_Renderer* renderer) {
  for (auto batch = now_.batches.begin(); batch != now_.batches.end(); ++batch) {
    const Mark length = (batch + 1 == now_.batches.end() ? now_.end : batch[1].start) - batch->start;
    if (length.index == 0) continue;
    SDL_RenderSetClipRect(renderer, &batch->clip);
    batch->page ? SDL_SetTextureBlendMode(batch->page, batch->blend)
                : SDL_SetRenderDrawBlendMode(renderer, batch->blend);
    const auto& [at, onPage] = now_.places[batch->start.vertex];
    SDL_RenderGeometryRaw(renderer, batch->page, &at.x, sizeof now_.places[0],
                          &now_.colors[batch->start.vertex], sizeof(SDL_Color), &onPage.x,
                          sizeof now_.places[0], static_cast<int>(length.vertex),
                          &now_.indices[batch->start.index], static_cast<int>(length.index), sizeof(int));
  }
  SDL_RenderSetClipRect(renderer, nullptr);
}

void Painter::repeat(Mark from, Mark length) {
  if (length.index == 0) return;  // hidden, as most of a table is
  const Mark end = from + length;
  auto next =
      std::ranges::upper_bound(last_.batches, from.index, {}, [](const Batch& b) { return b.start.index; });
  while (from.index < end.index) {  // batch by batch, as each counts its indices from its own start
    const Batch& old = next[-1];    // in which `from` lies
    const Mark stop = next == last_.batches.end() || next->start.index > end.index ? end : next->start;
    const Mark part = stop - from;
    use(old.page, old.blend, old.clip);
    std::copy_n(&last_.places[from.vertex], part.vertex, room(now_.places, now_.end.vertex, part.vertex));
    std::copy_n(&last_.colors[from.vertex], part.vertex, room(now_.colors, now_.end.vertex, part.vertex));
    const int shift = static_cast<int>(now_.end.vertex - now_.batches.back().start.vertex) -
                      static_cast<int>(from.vertex - old.start.vertex);
    const int* const indices = &last_.indices[from.index];
    int* const copy = room(now_.indices, now_.end.index, part.index);
    if (shift == 0) {
      std::copy_n(indices, part.index, copy);
    } else {
      std::transform(indices, indices + part.index, copy, [shift](int index) { return index + shift; });
    }
    now_.end = now_.end + part;
    from = stop;
    ++next;
  }
}

void Painter::enter(const Affine& toScreen, float opacity) {
  toPixels_ = Affine{scale_, 0, 0, -scale_, 0, output_.height} * toScreen;
  upright_ = toPixels_.b == 0 && toPixels_.c == 0;
  enlarged_ = std::sqrt(std::max(toScreen.a * toScreen.a + toScreen.b * toScreen.b,
                                 toScreen.c * toScreen.c + toScreen.d * toScreen.d));
  opacity_ = opacity;
}

std::uint8_t Painter::faded(std::uint8_t opacity) const {
  return static_cast<std::uint8_t>(static_cast<float>(opacity) * opacity_ + 0.5f);
}

Atlas::Place Painter::place(const Texture& texture, Vec2 stretch) {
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
  const Atlas::Place on = atlas_->place(texture);
  if (!on.page) return;
  // The software renderer paints what is thinner than a pixel of the page as if it had no picture.
  int access;
  SDL_Point page;
  SDL_QueryTexture(on.page, nullptr, &access, &page.x, &page.y);
  const Vec2 pagePixel{1 / (on.perPixel.x * static_cast<float>(page.x)),
                       1 / (on.perPixel.y * static_cast<float>(page.y))};
  pixels.size = {std::max(pixels.size.width, pagePixel.x), std::max(pixels.size.height, pagePixel.y)};
  // SDL 2's software renderer rounds down where the part ends, SDL 3's how long it is: a start on a whole
  // pixel suits both. Only the software renderer has streaming pages (atlas.cpp).
  if (upright_ && access == SDL_TEXTUREACCESS_STREAMING) {
    const Vec2 rest{std::fmod(pixels.origin.x + 0.01f, pagePixel.x) - 0.01f,
                    std::fmod(pixels.origin.y + 0.01f, pagePixel.y) - 0.01f};
    pixels = {pixels.origin - rest, {pixels.size.width + rest.x, pixels.size.height + rest.y}};
  }
  picture(on, pixels, false, at, color);
}

void Painter::picture(const Atlas::Place& on, Rect pixels, bool turned, Rect at, Color color) {
  if (!on.page) return;
  // The software renderer rounds down where a part starts and how long it is: each gets a hair more, the end
  // two.
  constexpr Vec2 Over{0.01f, 0.01f};
  const SDL_FPoint upperLeft = on(pixels.origin + Over);  // on the page, as a fraction of it
  const SDL_FPoint lowerRight = on(pixels.origin + Vec2{pixels.size.width, pixels.size.height} + Over + Over);
  quad(on.page, at, {upperLeft.x, upperLeft.y, lowerRight.x, lowerRight.y, turned}, sdl(color, faded(255)));
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) {
  quad(nullptr, at, {}, sdl(color, faded(opacity)));
}

// Writes so many corners behind the frame's end. Unless fan() takes them, the next pen writes over them.
auto Painter::pen(std::size_t corners) {
  return [place = room(now_.places, now_.end.vertex, corners),
          color = room(now_.colors, now_.end.vertex, corners)](const SDL_Vertex& corner) mutable {
    *place++ = {corner.position, corner.tex_coord};
    *color++ = corner.color;
  };
}

void Painter::quad(SDL_Texture* page, Rect at, Part part, SDL_Color color) {
  if (color.a == 0) return;
  const std::optional<Corners> corners = upright_ ? onWholePixels(page, at, part) : aslant(at);
  if (!corners) return;
  use(page, SDL_BLENDMODE_BLEND, clips_.back());
  const auto [lowerLeft, lowerRight, upperRight, upperLeft] = *corners;
  // A picture that lies turned clockwise has its own lower left corner at the upper left.
  std::array<SDL_Vertex, 4> vertices{
      {{{lowerLeft.x, lowerLeft.y}, color, {part.left, part.turned ? part.top : part.bottom}},
       {{lowerRight.x, lowerRight.y}, color, {part.turned ? part.left : part.right, part.bottom}},
       {{upperRight.x, upperRight.y}, color, {part.right, part.turned ? part.bottom : part.top}},
       {{upperLeft.x, upperLeft.y}, color, {part.turned ? part.right : part.left, part.top}}}};
  if (page && (!upright_ || part.turned) &&
      std::max(std::hypot(lowerRight.x - lowerLeft.x, lowerRight.y - lowerLeft.y),
               std::hypot(upperLeft.x - lowerLeft.x, upperLeft.y - lowerLeft.y)) > LongestSide) {
    triangle({vertices[0], vertices[1], vertices[2]});
    return triangle({vertices[0], vertices[2], vertices[3]});
  }
  // fan() cuts the four corners from the first to the third. Cut from the upper left one, the software
  // renderer takes them for a rectangle and copies it, exactly and much faster. But it can't turn what it
  // copies: a picture that lies on its side, in its sheet or with its node, is cut the other way.
  const bool mayBeCopied = !part.turned && !(page && lowerLeft.y == upperLeft.y);
  const bool isCutFromUpperLeft = (lowerLeft.x < upperRight.x) == (lowerLeft.y < upperRight.y);
  if (isCutFromUpperLeft != mayBeCopied) std::rotate(vertices.begin(), vertices.begin() + 1, vertices.end());
  std::ranges::for_each(vertices, pen(4));
  fan(4);
}

// Whole pixels keep edges and letters sharp, and what touches stays together.
std::optional<Painter::Corners> Painter::onWholePixels(SDL_Texture* page, Rect at, Part& part) const {
  auto [left, right] = wholePixels(toPixels_.a * at.origin.x + toPixels_.tx,
                                   toPixels_.a * (at.origin.x + at.size.width) + toPixels_.tx);
  auto [bottom, top] = wholePixels(toPixels_.d * at.origin.y + toPixels_.ty,
                                   toPixels_.d * (at.origin.y + at.size.height) + toPixels_.ty);
  if (!seen(std::min(left, right), std::min(top, bottom), std::max(left, right), std::max(top, bottom)))
    return {};
  // The software renderer stretches all of a picture before it cuts off what is not seen.
  if (page && !part.turned &&
      (std::abs(right - left) > 2 * output_.width || std::abs(bottom - top) > 2 * output_.height)) {
    SDL_Point pageSize;
    SDL_QueryTexture(page, nullptr, nullptr, &pageSize.x, &pageSize.y);
    trim(left, right, output_.width, part.left, part.right, pageSize.x);
    trim(top, bottom, output_.height, part.top, part.bottom, pageSize.y);
  }
  return Corners{{{left, bottom}, {right, bottom}, {right, top}, {left, top}}};
}

std::optional<Painter::Corners> Painter::aslant(Rect at) const {
  Corners corners = inPixels(at);
  // The software renderer rounds corners down to whole pixels: a hair less than one must not lose it.
  for (Vec2& corner : corners) corner = corner + Vec2{0.01f, 0.01f};
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
  const auto [top, bottom] = std::ranges::minmax(corners, {}, &Vec2::y);
  return seen(left.x, top.y, right.x, bottom.y) ? std::optional(corners) : std::nullopt;
}

Painter::Corners Painter::inPixels(Rect at) const {
  const auto [width, height] = at.size;
  return {toPixels_(at.origin), toPixels_(at.origin + Vec2{width, 0}),
          toPixels_(at.origin + Vec2{width, height}), toPixels_(at.origin + Vec2{0, height})};
}

bool Painter::seen(float left, float top, float right, float bottom) const {
  const SDL_Rect& clip = clips_.back();
  return left < right && top < bottom && left < static_cast<float>(clip.x + clip.w) &&
         right > static_cast<float>(clip.x) && top < static_cast<float>(clip.y + clip.h) &&
         bottom > static_cast<float>(clip.y);
}

void Painter::shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
                     bool additive) {
  const auto on = texture ? atlas_->place(*texture) : Atlas::Place{};
  if ((texture && !on.page) || each < 3) return;
  use(on.page, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND, clips_.back());
  const auto toVertex = [&](const Corner& corner) {
    const Vec2 at = toPixels_(corner.at);
    return SDL_Vertex{{at.x, at.y}, sdl(corner.color, faded(corner.opacity)), on(corner.pixel)};
  };
  for (; corners.size() >= each; corners = corners.subspan(each)) {
    auto write = pen(each);
    float left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;
    for (const Corner& corner : corners.first(each)) {
      const SDL_Vertex vertex = toVertex(corner);
      write(vertex);
      const SDL_FPoint at = vertex.position;
      left = std::min(left, at.x);
      top = std::min(top, at.y);
      right = std::max(right, at.x);
      bottom = std::max(bottom, at.y);
    }
    if (!seen(left, top, right, bottom)) continue;
    if (!texture || std::max(right - left, bottom - top) <= LongestSide) {
      fan(each);
      continue;
    }
    for (std::size_t i = 2; i < each; ++i) {
      triangle({toVertex(corners[0]), toVertex(corners[i - 1]), toVertex(corners[i])});
    }
  }
}

// Whether a side is halved depends on its length alone, so neighbours are cut alike.
void Painter::triangle(const std::array<SDL_Vertex, 3>& corners) {
  const SDL_FPoint a = corners[0].position, b = corners[1].position, c = corners[2].position;
  const auto [left, right] = std::minmax({a.x, b.x, c.x});
  const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
  if (!seen(left, top, right, bottom)) return;
  const std::array sides{std::hypot(b.x - a.x, b.y - a.y), std::hypot(c.x - b.x, c.y - b.y),
                         std::hypot(a.x - c.x, a.y - c.y)};
  if (!std::ranges::all_of(sides, [](float side) { return side < Endless; })) return;
  const std::size_t from = std::ranges::max_element(sides) - sides.begin();
  if (sides[from] <= LongestSide) {
    std::ranges::for_each(corners, pen(3));
    return fan(3);
  }
  const std::size_t to = (from + 1) % 3;
  for (const std::size_t cut : {from, to}) {
    auto half = corners;
    half[cut] = between(corners[from], corners[to]);
    triangle(half);
  }
}

// Takes so many corners that were written after the frame's end as a shape, filled from the first of them.
void Painter::fan(std::size_t corners) {
  const Mark length{corners, (corners - 2) * 3};
  const int first = static_cast<int>(now_.end.vertex - now_.batches.back().start.vertex);
  int* index = room(now_.indices, now_.end.index, length.index);
  for (int i = 2; i < static_cast<int>(corners); ++i) {
    for (const int corner : {0, i - 1, i}) *index++ = first + corner;
  }
  now_.end = now_.end + length;
}

void Painter::pushClip(Rect at) {
  const Corners corners = inPixels(at);
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
  const auto [top, bottom] = std::ranges::minmax(corners, {}, &Vec2::y);
  const auto pixel = [](float value) {
    return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
  };
  const SDL_Rect area{pixel(left.x), pixel(top.y), pixel(right.x) - pixel(left.x),
                      pixel(bottom.y) - pixel(top.y)};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
}

void Painter::popClip() { clips_.pop_back(); }

void Painter::use(SDL_Texture* page, SDL_BlendMode blend, const SDL_Rect& clip) {
  if (!now_.batches.empty()) {
    const Batch& last = now_.batches.back();
    if (last.page == page && last.blend == blend && SDL_RectEquals(&last.clip, &clip)) return;
  }
  now_.batches.push_back({page, blend, clip, now_.end});
}

}  // namespace tableclient::stage
