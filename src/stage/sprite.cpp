// Draws pictures, whole and as an arc.
#include "stage/sprite.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

#include "stage/canvas.h"

namespace tableclient::stage {

std::shared_ptr<Sprite> Sprite::create(std::string_view file) {
  auto sprite = std::make_shared<Sprite>();
  sprite->setFile(file);
  return sprite;
}

void Sprite::setFrame(Frame frame) {
  frame_ = std::move(frame);
  if (!frame_.missing) setSize(frame_.size);  // in place of a missing picture the old size stays
  changed();
}

void Sprite::draw(Canvas& canvas) const { canvas.frame(frame_, {{}, size()}, color()); }

std::shared_ptr<ProgressRing> ProgressRing::create(std::string_view file) {
  auto ring = std::make_shared<ProgressRing>();
  ring->setFile(file);
  return ring;
}

void ProgressRing::setPercent(float percent) { setLook(percent_, std::clamp(percent, 0.0f, 100.0f)); }

void ProgressRing::draw(Canvas& canvas) const {
  const Frame& picture = frame();
  if (percent_ <= 0 || (!picture.texture && !picture.missing)) return;
  // The arc's outer edge runs along the picture's border: from the middle of the top to each corner on its
  // way, as far as the percentage goes. All in fractions of the picture, y down.
  constexpr std::array<std::pair<float, Vec2>, 5> Corners{
      {{0.125f, {1, 0}}, {0.375f, {1, 1}}, {0.625f, {0, 1}}, {0.875f, {0, 0}}, {1, {0.5f, 0}}}};
  const float part = percent_ / 100;
  const float angle = part * 2 * std::numbers::pi_v<float>;
  const Vec2 way{std::sin(angle), -std::cos(angle)};
  const float reach = 0.5f / std::max(std::abs(way.x), std::abs(way.y));
  const Vec2 last = Vec2{0.5f, 0.5f} + way * reach;

  const std::uint8_t opacity = picture.missing ? 96 : 255;  // then it is a panel in the ring's colour
  std::array<Canvas::Corner, 7> corners;
  std::size_t count = 0;
  const auto add = [&](Vec2 at) {
    if (reverse_) at.x = 1 - at.x;
    // A picture that lies turned in its sheet has its own top on the right there.
    const Vec2 in = picture.rotated ? Vec2{1 - at.y, at.x} : at;
    corners[count++] = {
        {at.x * size().width, (1 - at.y) * size().height},
        picture.part.origin + Vec2{in.x * picture.part.size.width, in.y * picture.part.size.height},
        color(),
        opacity};
  };
  add({0.5f, 0.5f});
  add({0.5f, 0});
  for (const auto& [reached, corner] : Corners) {
    add(part < reached ? last : corner);
    if (part <= reached) break;
  }
  canvas.shapes(picture.texture.get(), std::span(corners).first(count), count);
}

}  // namespace tableclient::stage
