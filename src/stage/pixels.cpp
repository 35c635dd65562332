// The threads and their queue.
#include "stage/pixels.h"

#include <algorithm>
#include <system_error>

namespace tableclient::stage {

// One core is the stage's own. Where there is but one, a worker still has the time between the frames; where
// no thread starts, the stage makes all pixels itself.
Workers::Workers() {
  const unsigned cores = std::thread::hardware_concurrency();
  try {
    for (unsigned i = 0; i < std::clamp(cores, 2u, 8u) - 1; ++i) threads_.emplace_back([this] { run(); });
  } catch (const std::system_error&) {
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
    if (ended_) return;
    const std::weak_ptr<Pixels> next = std::move(due_.front());
    due_.pop_front();
    lock.unlock();
    if (const auto pixels = next.lock(); pixels && pixels->begin()) pixels->make();
    lock.lock();
  }
}

}  // namespace tableclient::stage
