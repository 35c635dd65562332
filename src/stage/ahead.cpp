// Keeps the list of what comes next. All of it happens on the stage's thread.
#include "stage/ahead.h"

#include <algorithm>
#include <utility>

namespace tableclient::stage {
namespace {

constexpr int MostHeld = 12'000'000;   // pixels, of four bytes: a few screens
constexpr int MostAFrame = 512 * 512;  // a frame that has brought over so many leaves the rest to the next
constexpr int LargeFrom = 256 * 256;   // smaller ones go over in no time, with the frame that shows them

Ahead* current = nullptr;

}  // namespace

Ahead::Ahead(std::function<float()> scale) : scale_(std::move(scale)) {
  if (workers_.any()) current = this;
}
Ahead::~Ahead() { current = nullptr; }

void Ahead::ask(const Texture& texture) {
  if (!current || !texture.drawing() || texture.pixels_ || Atlas::holds(texture)) return;
  current->waiting_.push_back(texture.weak_from_this());
  current->begin();
}

bool Ahead::isBusy() {
  return current && std::ranges::any_of(current->begun_, [](const Begun& begun) {
           const auto texture = begun.texture.lock();
           return texture && texture->pixels_ && !texture->pixels_->ready();
         });
}

void Ahead::begin() {
  for (; held_ < MostHeld && !waiting_.empty(); waiting_.pop_front()) {
    const auto texture = waiting_.front().lock();
    if (!texture || texture->pixels_ || Atlas::holds(*texture)) continue;
    const float scale = scale_();
    texture->pixels_ = std::make_shared<Pixels>(texture->source_, scale);
    workers_.add(texture->pixels_);
    const Size size = texture->size();
    const Begun& begun =
        begun_.emplace_back(Begun{texture, static_cast<int>(size.width * scale * size.height * scale)});
    held_ += begun.pixels;
    large_ += begun.pixels >= LargeFrom;
  }
}

void Ahead::endFrame(Atlas& atlas) {
  if (large_ == 0 && waiting_.empty()) return;  // nothing to bring over, and nothing waits for room
  std::erase_if(begun_, [&](const Begun& next) {
    const bool isLarge = next.pixels >= LargeFrom;
    const auto texture = next.texture.lock();
    if (texture && texture->pixels_) {  // no frame has shown it yet
      if (!isLarge || atlas.brought() >= MostAFrame || !texture->pixels_->ready()) return false;
      atlas.place(*texture);  // brings it over, and takes its pixels_
    }
    held_ -= next.pixels;
    large_ -= isLarge;
    return true;
  });
  begin();
}

}  // namespace tableclient::stage
