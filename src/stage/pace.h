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
    using std::chrono::milliseconds;
    const auto left = std::chrono::duration_cast<milliseconds>(due(framesPerSecond) - now);
    return static_cast<int>(std::max(left, milliseconds(0)).count());  // a pause may be longer than int holds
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
