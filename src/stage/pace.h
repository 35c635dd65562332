// When a window's next frame is due (Stage::pollWindow). Many drivers also wait for the display's refresh.
#pragma once

#include <algorithm>
#include <chrono>

namespace tableclient::stage {

class Pace {
 public:
  using Clock = std::chrono::steady_clock;
  using Time = Clock::time_point;

  // Until the next frame, rounded down: it may begin a part of a millisecond early.
  int millisecondsLeft(Time now, int framesPerSecond) const {
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(due(framesPerSecond) - now);
    return std::max(0, static_cast<int>(left.count()));
  }
  // A frame that begins early counts from when it was due, or the early parts would add up.
  void begin(Time now, int framesPerSecond) { last_ = std::max(now, due(framesPerSecond)); }

 private:
  // A hair early, so that a driver that waits for the refresh never misses one: displays round their rate.
  Time due(int framesPerSecond) const {
    return last_ + std::chrono::nanoseconds(std::chrono::seconds(1)) / (framesPerSecond + 1);
  }

  Time last_;
};

}  // namespace tableclient::stage
