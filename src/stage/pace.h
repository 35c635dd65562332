// When a window's next frame is due. Where the display's driver waits for its refresh, frames come a hair
// later than that by themselves; where it doesn't, this is the only clock.
#pragma once

#include <algorithm>
#include <chrono>

namespace tableclient::stage {

class Pace {
 public:
  using Clock = std::chrono::steady_clock;
  using Time = Clock::time_point;

  // Whole milliseconds, so a frame may begin a part of one early. The next makes up for it.
  int wait(Time now, int framesPerSecond) const {
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(due(framesPerSecond) - now);
    return std::max(0, static_cast<int>(left.count()));
  }
  void begin(Time now, int framesPerSecond) { last_ = std::max(now, due(framesPerSecond)); }

 private:
  // A hair early: the display's number is rounded, and too long a frame misses a refresh now and then.
  Time due(int framesPerSecond) const {
    return last_ + std::chrono::nanoseconds(std::chrono::seconds(1)) / (framesPerSecond + 1);
  }

  Time last_;
};

}  // namespace tableclient::stage
