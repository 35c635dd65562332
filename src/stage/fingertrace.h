// How fast a finger drags a list (scrollview.h), which glides on at that speed once it lifts. The time of
// each touch counts, not that of the frame which hears it: a slow frame hears several at once.
#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "stage/types.h"

namespace tableclient::stage {

class FingerTrace {
 public:
  void begin(double seconds) { moments_ = {{seconds, {}}}; }

  void move(Vec2 further, double seconds) {  // further than at the last touch
    constexpr double inOneGo = 0.002;        // closer touches were reported together, and count as one
    const Vec2 way = moments_.back().way + further;
    if (seconds > moments_.back().seconds + inOneGo) moments_.push_back({seconds, {}});
    moments_.back().way = way;
    while (moments_.size() > 2 && moments_[1].seconds <= seconds - measured) moments_.erase(moments_.begin());
  }

  Vec2 speedAtLift(double seconds) const {
    constexpr double rest = 0.05;  // a finger that stands so long before it lifts throws nothing
    if (moments_.size() < 2 || seconds - moments_.back().seconds > rest) return {};
    // A busy system tells the last move late, with the lift: the speed before it counts, if that is higher.
    const Vec2 last = speedUntil(moments_.end()[-1]), former = speedUntil(moments_.end()[-2]);
    return std::hypot(last.x, last.y) < std::hypot(former.x, former.y) ? former : last;
  }

 private:
  struct Moment {
    double seconds;
    Vec2 way;  // that the list has moved since the finger began
  };
  static constexpr double measured = 0.1;  // the speed is that of the last so many seconds

  Vec2 speedUntil(const Moment& last) const {
    constexpr double shortest = 0.02;  // seconds; touches that seem closer in time were held up on their way
    const double since = std::max(moments_.front().seconds, last.seconds - measured);
    return (last.way - wayAt(since)) * static_cast<float>(1 / std::max(last.seconds - since, shortest));
  }

  // How far the list had moved as the measured time began. Of the moments before that, move() keeps the last.
  Vec2 wayAt(double seconds) const {
    const Moment &first = moments_[0], &next = moments_[1];
    const auto share = static_cast<float>((seconds - first.seconds) / (next.seconds - first.seconds));
    return first.way + (next.way - first.way) * share;
  }

  std::vector<Moment> moments_;
};

}  // namespace tableclient::stage
