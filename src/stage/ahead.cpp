// All of this runs on the stage's thread. Only the pixels themselves are made on others.
#include "stage/ahead.h"

#include <atomic>
#include <utility>

namespace tableclient::stage {
namespace {
constexpr int MostHeld = 12'000'000;   // pixels, of four bytes: a few screens
constexpr int MostAFrame = 512 * 512;  // a frame that has brought over so many leaves the rest to the next
constexpr int LargeFrom = 256 * 256;   // smaller ones go over in no time, with the frame that shows them

Ahead* current = nullptr;
std::atomic<int> held = 0;  // pixels that no frame has shown yet; a worker may be the last to let some go

// A drawing's pixels. They go when the atlas has taken them, or with their drawing.
struct HeldPixels : Pixels {
  HeldPixels(Source source, float scale, int count) : Pixels(std::move(source), scale), count(count) {
    held += count;
  }
  ~HeldPixels() { held -= count; }
  const int count;
};
}  // namespace

Ahead::Ahead(std::function<float()> scale) : scale_(std::move(scale)) {
  if (workers_.any()) current = this;
}
Ahead::~Ahead() { current = nullptr; }

bool Ahead::isWanted(const Texture& texture) {
  return texture.svg() && !texture.ahead_ && !Atlas::holds(texture);  // neither begun nor shown yet
}

void Ahead::ask(const Texture& texture) {
  if (!current || !isWanted(texture)) return;
  current->waiting_.push_back(texture.weak_from_this());
  current->startMaking();
}

bool Ahead::isBusy() { return current && current->workers_.areBusy(); }

void Ahead::startMaking() {
  for (; held < MostHeld && !waiting_.empty(); waiting_.pop_front()) {
    const auto texture = waiting_.front().lock();
    if (!texture || !isWanted(*texture)) continue;
    const float scale = scale_();
    const int count = static_cast<int>(texture->size().width * scale * texture->size().height * scale);
    texture->ahead_ = std::make_shared<HeldPixels>(texture->source_, scale, count);
    workers_.add(texture->ahead_);
    if (count >= LargeFrom) large_.push_back(texture);
  }
}

void Ahead::endFrame(Atlas& atlas) {
  std::erase_if(large_, [&](const auto& next) {  // true: nothing is left to do for it
    const auto texture = next.lock();
    if (!texture || !texture->ahead_) return true;  // it has gone, or a frame has shown it
    if (!texture->ahead_->ready() || atlas.brought() >= MostAFrame) return false;  // a later frame brings it
    atlas.place(*texture);
    return true;
  });
  startMaking();  // the frame may have made room
}

}  // namespace tableclient::stage
