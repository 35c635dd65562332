// The pixels of pictures, which threads make before a frame needs them. The atlas copies them onto its pages.
#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include <SDL.h>

namespace tableclient::stage {

// For a unique_ptr to what a C library has made: Destroy is the library's function that frees such an object.
template <auto Destroy>
struct Destroyer {
  template <class T>
  void operator()(T* object) const {
    Destroy(object);
  }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, Destroyer<SDL_FreeSurface>>;

// A picture in the form that the atlas's pages have, ARGB8888, so that a frame only has to copy its pixels.
class Bitmap {
 public:
  Bitmap() = default;
  explicit Bitmap(SurfacePtr drawn);
  int width() const { return memory_ ? memory_->w : 0; }
  int height() const { return memory_ ? memory_->h : 0; }
  std::uint32_t* row(int y) const {
    return reinterpret_cast<std::uint32_t*>(static_cast<std::uint8_t*>(memory_->pixels) + y * memory_->pitch);
  }

 private:
  void spreadEdges();
  SurfacePtr memory_;  // its pixels are ARGB8888, even where its format still says ABGR8888
};

// One picture's pixels at one scale: asked for, begun, then ready. The thread that begins them makes them.
class Pixels {
 public:
  using Source = std::function<SurfacePtr(float scale)>;
  Pixels(Source source, float scale) : source_(std::move(source)), scale_(scale) {}
  float scale() const { return scale_; }
  bool ready() const { return ready_; }
  bool begin() { return !begun_.exchange(true); }  // false: another thread makes them
  void make() {
    picture_ = Bitmap(source_(scale_));
    ready_ = true;
    ready_.notify_all();
  }
  // For a frame, which needs them now: makes them, or waits for the thread that has begun already.
  Bitmap take() {
    begin() ? make() : ready_.wait(false);
    return std::move(picture_);
  }

 private:
  Source source_;
  float scale_;
  Bitmap picture_;
  std::atomic<bool> begun_ = false, ready_ = false;
};

// The threads. They make pixels in the order of add(), and leave out those that nobody holds any more.
class Workers {
 public:
  Workers();
  ~Workers();
  bool any() const { return !threads_.empty(); }  // false: the device gives no threads
  void add(const std::shared_ptr<Pixels>& pixels);
  bool areBusy() {
    const std::lock_guard lock(mutex_);
    return busy_ > 0 || !due_.empty();
  }

 private:
  void run();

  std::mutex mutex_;
  std::condition_variable wake_;
  std::deque<std::weak_ptr<Pixels>> due_;
  int busy_ = 0;  // threads
  bool ended_ = false;
  std::vector<std::thread> threads_;
};

}  // namespace tableclient::stage
