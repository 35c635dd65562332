// Turns what nodes draw into triangles in pixels.
#include "stage/painter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace stage {
namespace {

constexpr SDL_Color MissingPanel{128, 136, 150, 96};

SDL_Color sdl(Color color, std::uint8_t opacity) { return {color.r, color.g, color.b, opacity}; }

// Both ends of a length. A hairline of half a pixel or more does not get lost.
std::pair<float, float> wholePixels(float start, float length) {
  const float from = std::floor(start + 0.5f);
  const float to = std::floor(start + length + 0.5f);
  if (from == to && std::abs(length) >= 0.5f) return {from, from + std::copysign(1.0f, length)};
  return {from, to};
}

}  // namespace

void Painter::begin(SDL_Renderer* renderer, Atlas* atlas, SDL_Point output, float scale) {
  renderer_ = renderer;
  atlas_ = atlas;
  scale_ = scale;
  height_ = static_cast<float>(output.y);
  page_ = nullptr;
  blend_ = SDL_BLENDMODE_BLEND;
  clips_.assign(1, {0, 0, output.x, output.y});
  SDL_RenderSetClipRect(renderer_, nullptr);
}

void Painter::end() {
  flush();
  SDL_RenderSetClipRect(renderer_, nullptr);
}

void Painter::enter(const Affine& toScreen, float opacity) {
  toPixels_ = Affine{scale_, 0, 0, -scale_, 0, height_} * toScreen;
  upright_ = toPixels_.b == 0 && toPixels_.c == 0;
  opacity_ = opacity;
}

std::uint8_t Painter::faded(std::uint8_t opacity) const {
  return static_cast<std::uint8_t>(static_cast<float>(opacity) * opacity_ + 0.5f);
}

void Painter::frame(const Frame& frame, Rect at, Color color) {
  if (frame.missing) {
    const SDL_Color panel = MissingPanel;
    fill(at, {panel.r, panel.g, panel.b}, panel.a);
    return;
  }
  if (!frame.texture || frame.size.width <= 0 || frame.size.height <= 0) return;
  const Vec2 stretch{at.size.width / frame.size.width, at.size.height / frame.size.height};
  Size shown = frame.part.size;
  if (frame.rotated) std::swap(shown.width, shown.height);
  // A drawing's own pixels are units; so are those of a sheet.
  const Vec2 corner{(frame.size.width - shown.width) / 2 + frame.offset.x,
                    (frame.size.height - shown.height) / 2 + frame.offset.y};
  const Rect place{{at.origin.x + corner.x * stretch.x, at.origin.y + corner.y * stretch.y},
                   {shown.width * stretch.x, shown.height * stretch.y}};
  if (!frame.rotated) {
    part(*frame.texture, frame.part, place, color);
    return;
  }
  const auto on = atlas_->place(*frame.texture);
  if (!on.page) return;
  const float left = on.corner.x + frame.part.origin.x * on.perPixel.x;
  const float top = on.corner.y + frame.part.origin.y * on.perPixel.y;
  const float right = left + frame.part.size.width * on.perPixel.x;
  const float bottom = top + frame.part.size.height * on.perPixel.y;
  // It lies turned clockwise: its own top is on the right.
  quad(on.page, place, {{{left, top}, {left, bottom}, {right, bottom}, {right, top}}}, sdl(color, faded(255)));
}

void Painter::part(const Texture& texture, Rect pixels, Rect at, Color color) {
  const auto on = atlas_->place(texture);
  if (!on.page) return;
  const float left = on.corner.x + pixels.origin.x * on.perPixel.x;
  const float top = on.corner.y + pixels.origin.y * on.perPixel.y;
  const float right = left + pixels.size.width * on.perPixel.x;
  const float bottom = top + pixels.size.height * on.perPixel.y;
  quad(on.page, at, {{{left, bottom}, {right, bottom}, {right, top}, {left, top}}}, sdl(color, faded(255)));
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) { quad(nullptr, at, {}, sdl(color, faded(opacity))); }

void Painter::quad(SDL_Texture* page, Rect at, const std::array<SDL_FPoint, 4>& places, SDL_Color color) {
  if (color.a == 0) return;
  std::array<SDL_FPoint, 4> corners;
  if (upright_) {
    // Whole pixels keep edges and letters sharp, and what touches stays together.
    const auto [left, right] = wholePixels(toPixels_.a * at.origin.x + toPixels_.tx, toPixels_.a * at.size.width);
    const auto [bottom, top] = wholePixels(toPixels_.d * at.origin.y + toPixels_.ty, toPixels_.d * at.size.height);
    corners = {{{left, bottom}, {right, bottom}, {right, top}, {left, top}}};
  } else {
    const auto corner = [&](float x, float y) {
      const Vec2 pixel = toPixels_({at.origin.x + x, at.origin.y + y});
      return SDL_FPoint{pixel.x, pixel.y};
    };
    corners = {corner(0, 0), corner(at.size.width, 0), corner(at.size.width, at.size.height),
               corner(0, at.size.height)};
  }
  const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  if (!seen(left, top, right, bottom)) return;
  use(page, SDL_BLENDMODE_BLEND);

  // SDL's software renderer reckons with 32 bits and garbles large triangles: a large picture goes in tiles.
  constexpr float Tile = 256;  // pixels
  const float width = std::hypot(corners[1].x - corners[0].x, corners[1].y - corners[0].y);
  const float height = std::hypot(corners[3].x - corners[0].x, corners[3].y - corners[0].y);
  const int columns = page ? std::max(1, static_cast<int>(std::ceil(width / Tile))) : 1;
  const int rows = page ? std::max(1, static_cast<int>(std::ceil(height / Tile))) : 1;
  const auto edge = [](int tile, int tiles, float length) {
    return tile == tiles ? 1 : static_cast<float>(tile) * Tile / std::max(length, 1.0f);
  };
  const auto within = [](const std::array<SDL_FPoint, 4>& four, float x, float y) {
    const auto between = [](SDL_FPoint from, SDL_FPoint to, float part) {
      return SDL_FPoint{std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part)};
    };
    return between(between(four[0], four[1], x), between(four[3], four[2], x), y);
  };
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      if (row < rows && column < columns) {
        const int corner = static_cast<int>(vertices_.size());
        for (const int i : {0, 1, columns + 2, 0, columns + 2, columns + 1}) indices_.push_back(corner + i);
      }
      const float x = edge(column, columns, width);
      const float y = edge(row, rows, height);
      SDL_FPoint pixel = within(corners, x, y);
      if (upright_) pixel = {std::round(pixel.x), std::round(pixel.y)};
      vertices_.push_back({pixel, color, within(places, x, y)});
    }
  }
}

bool Painter::seen(float left, float top, float right, float bottom) const {
  const SDL_Rect& clip = clips_.back();
  return left < right && top < bottom && left < static_cast<float>(clip.x + clip.w) && right > static_cast<float>(clip.x) &&
         top < static_cast<float>(clip.y + clip.h) && bottom > static_cast<float>(clip.y);
}

void Painter::triangles(const Texture* texture, std::span<const Corner> corners, bool additive) {
  const auto on = texture ? atlas_->place(*texture) : Atlas::Place{};
  if (texture && !on.page) return;
  use(on.page, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
    std::array<Vec2, 3> at;
    for (std::size_t k = 0; k < 3; ++k) at[k] = toPixels_(corners[i + k].at);
    const auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x});
    const auto [top, bottom] = std::minmax({at[0].y, at[1].y, at[2].y});
    if (!seen(left, top, right, bottom)) continue;
    for (std::size_t k = 0; k < 3; ++k) {
      const Corner& corner = corners[i + k];
      indices_.push_back(static_cast<int>(vertices_.size()));
      vertices_.push_back({{at[k].x, at[k].y},
                           sdl(corner.color, faded(corner.opacity)),
                           {on.corner.x + corner.pixel.x * on.perPixel.x, on.corner.y + corner.pixel.y * on.perPixel.y}});
    }
  }
}

void Painter::pushClip(Rect at) {
  flush();
  const Vec2 corners[] = {toPixels_(at.origin), toPixels_(at.origin + Vec2{at.size.width, 0}),
                          toPixels_(at.origin + Vec2{0, at.size.height}),
                          toPixels_(at.origin + Vec2{at.size.width, at.size.height})};
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
  const auto [top, bottom] = std::ranges::minmax(corners, {}, &Vec2::y);
  const auto pixel = [](float value) { return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f))); };
  const SDL_Rect area{pixel(left.x), pixel(top.y), pixel(right.x) - pixel(left.x), pixel(bottom.y) - pixel(top.y)};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
  SDL_RenderSetClipRect(renderer_, &inner);
}

void Painter::popClip() {
  flush();
  clips_.pop_back();
  SDL_RenderSetClipRect(renderer_, &clips_.back());
}

void Painter::use(SDL_Texture* page, SDL_BlendMode blend) {
  if (page == page_ && blend == blend_) return;
  flush();
  page_ = page;
  blend_ = blend;
}

void Painter::flush() {
  if (vertices_.empty()) return;
  if (page_) {
    SDL_SetTextureBlendMode(page_, blend_);
  } else {
    SDL_SetRenderDrawBlendMode(renderer_, blend_);
  }
  SDL_RenderGeometry(renderer_, page_, vertices_.data(), static_cast<int>(vertices_.size()), indices_.data(),
                     static_cast<int>(indices_.size()));
  vertices_.clear();
  indices_.clear();
}

}  // namespace stage
