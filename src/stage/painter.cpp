#include "stage/painter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tableclient::stage {

void Painter::begin(Atlas* atlas, SDL_Point output, float scale) {
  atlas_ = atlas;
  scale_ = scale;
  output_ = {static_cast<float>(output.x), static_cast<float>(output.y)};
  clips_.assign(1, {0, 0, output.x, output.y});
  std::swap(now_, last_);
  now_.clear();
}

void Painter::enter(const Affine& toScreen, float opacity) {
  // On the screen y points up, in pixels down.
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
  constexpr Color MissingPanel{128, 136, 150};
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
  const int detail = !frame.texture->svg() || larger < 1.5f ? 1 : larger < 3 ? 2 : 4;
  const PagePlace& on = atlas_->place(*frame.texture, detail);
  if (!on.page) return;
  // Rounding, for which part() has drawablePart, hardly shows in a whole frame.
  addPicture(now_, clips_.back(), output_, {on, frame.part, frame.rotated}, outline(at), faded(color, 255));
}

void Painter::part(const Texture& texture, Rect pixels, Rect at, Color color) {
  const PagePlace& on = atlas_->place(texture);
  if (!on.page) return;
  // SDL's software renderer rounds a part to whole pixels of the page. A thin slice, as of a stretched panel,
  // may lose its picture by that, so drawablePart moves its edges first.
  pixels = drawablePart(pixels, on, nodeUpright_ && atlas_->isSoftware());
  addPicture(now_, clips_.back(), output_, {on, pixels}, outline(at), faded(color, 255));
}

void Painter::fill(Rect at, Color color, std::uint8_t opacity) {
  addPlain(now_, clips_.back(), outline(at), faded(color, opacity));
}

Outline Painter::outline(Rect at) const {
  const auto [width, height] = at.size;
  return {{toPixels_(at.origin), toPixels_(at.origin + Vec2{width, 0}),
           toPixels_(at.origin + Vec2{width, height}), toPixels_(at.origin + Vec2{0, height})},
          nodeUpright_};
}

void Painter::shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
                     bool additive) {
  const PagePlace on = texture ? atlas_->place(*texture) : PagePlace{};
  if ((texture && !on.page) || each < 3) return;
  const Triangles::Style style{on.page, additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND, clips_.back()};
  const auto toVertex = [&](const Corner& corner) {
    const Vec2 at = toPixels_(corner.at), onPage = on.fractionAt(corner.pixel);
    return SDL_Vertex{{at.x, at.y}, faded(corner.color, corner.opacity), {onPage.x, onPage.y}};
  };
  shape_.resize(each);
  for (; corners.size() >= each; corners = corners.subspan(each)) {
    std::ranges::transform(corners.first(each), shape_.begin(), toVertex);
    addShape(now_, style, shape_);
  }
}

// SDL clips only by upright rectangles: a turned node's is the smallest one round it.
void Painter::pushClip(Rect at) {
  float left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;
  for (const Vec2 corner : outline(at).corners) {
    left = std::min(left, corner.x), right = std::max(right, corner.x);
    top = std::min(top, corner.y), bottom = std::max(bottom, corner.y);
  }
  const auto pixel = [](float x) { return static_cast<int>(std::lround(std::clamp(x, -1e6f, 1e6f))); };
  const SDL_Rect area{pixel(left), pixel(top), pixel(right) - pixel(left), pixel(bottom) - pixel(top)};
  SDL_Rect inner;
  if (!SDL_IntersectRect(&area, &clips_.back(), &inner)) inner = {};
  clips_.push_back(inner);
}

}  // namespace tableclient::stage
