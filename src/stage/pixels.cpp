// Brings pixels into a page's form; the threads and their queue.
#include "stage/pixels.h"

#include <algorithm>
#include <span>
#include <system_error>
#include <utility>

namespace tableclient::stage {

Bitmap::Bitmap(SurfacePtr drawn) : memory_(std::move(drawn)) {
  if (!memory_) return;
  const Uint32 format = memory_->format->format;
  const bool borrowsPixels = memory_->flags & SDL_PREALLOC;  // their owner draws from them again: copy them
  if (borrowsPixels || (format != SDL_PIXELFORMAT_ARGB8888 && format != SDL_PIXELFORMAT_ABGR8888)) {
    memory_.reset(SDL_ConvertSurfaceFormat(memory_.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  } else if (format == SDL_PIXELFORMAT_ABGR8888) {  // red and blue change places, without a copy
    for (int y = 0; y < height(); ++y) {
      for (std::uint32_t& pixel : std::span(row(y), static_cast<std::size_t>(width())))
        pixel = (pixel & 0xff00ff00) | (pixel & 0xff) << 16 | (pixel >> 16 & 0xff);
    }
  }
  if (memory_) spreadEdges();
}

// A scaled picture mixes neighbouring pixels, so clear ones take the colour of the edge beside them.
void Bitmap::spreadEdges() {
  constexpr std::uint32_t Alpha = 0xff000000;
  const int right = width() - 1, bottom = height() - 1;
  for (int y = 0; y <= bottom; ++y) {
    std::uint32_t* const here = row(y);
    const std::uint32_t* const above = row(std::max(y - 1, 0));
    const std::uint32_t* const below = row(std::min(y + 1, bottom));
    for (int x = 0; x <= right; ++x) {
      if (here[x] & Alpha) continue;
      for (const std::uint32_t beside :
           {here[std::max(x - 1, 0)], here[std::min(x + 1, right)], above[x], below[x]}) {
        if (beside & Alpha) here[x] = beside & ~Alpha;
      }
    }
  }
}

// One core is the stage's own; if it is the only one, a worker still has the time between the frames.
Workers::Workers() {
  const unsigned cores = std::thread::hardware_concurrency();
  try {
    for (unsigned i = 0; i < std::clamp(cores, 2u, 8u) - 1; ++i) threads_.emplace_back([this] { run(); });
  } catch (const std::system_error&) {  // the device gives no more threads
  }
}

Workers::~Workers() {
  {
    const std::lock_guard lock(mutex_);
    ended_ = true;
  }
  wake_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Workers::add(const std::shared_ptr<Pixels>& pixels) {
  {
    const std::lock_guard lock(mutex_);
    due_.push_back(pixels);
  }
  wake_.notify_one();
}

void Workers::run() {
  for (std::unique_lock lock(mutex_);;) {
    wake_.wait(lock, [this] { return ended_ || !due_.empty(); });
    if (ended_) return;  // what still waits is no longer needed
    const std::weak_ptr<Pixels> next = std::move(due_.front());
    due_.pop_front();
    ++busy_;
    lock.unlock();
    if (const auto pixels = next.lock(); pixels && pixels->begin()) pixels->make();
    lock.lock();
    --busy_;
  }
}

}  // namespace tableclient::stage
