// The measurements. Each prints its figures, and gives the worst of its ratios where it has any. What is
// compared takes turns, so that whatever else the machine does slows both.
#pragma once

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fstream>
#include <vector>

namespace tableclient {

constexpr const char* Games[] = {"stud", "pineapple", "cowboy"};

double measurePackets();
struct FrameRatios {
  double busy = 0, idle = 0, inVain = 0;
};
FrameRatios measureFrames();
double measureLayouts();
double measureCrowd();
double measureRows();
// These want a process that has not loaded anything yet.
double measureHitch();
void measureStart();
void measureScreens();

using Times = std::vector<double>;

inline double median(Times times) {
  const auto middle = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2);
  std::ranges::nth_element(times, middle);
  return *middle;
}

// For short work, which is seldom interrupted: this clock costs next to nothing to read.
template <class Work>
double microseconds(Work work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

inline double milliseconds(clockid_t clock) {
  timespec now;
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}
// For long work: the milliseconds for which the processor has run this thread, or all of the process.
inline double threadClock() { return milliseconds(CLOCK_THREAD_CPUTIME_ID); }
inline double processClock() { return milliseconds(CLOCK_PROCESS_CPUTIME_ID); }
// Those that a player waits for: also while the stage sleeps until a worker has made a picture, but not while
// this thread was ready to run and the machine ran others.
inline double waitingClock() {
  double ran = 0, ready = 0;  // nanoseconds
  std::ifstream("/proc/thread-self/schedstat") >> ran >> ready;
  return milliseconds(CLOCK_MONOTONIC) - ready / 1e6;
}
// Those in which SDL cleared pages for pictures, as a graphics card does by itself.
inline double clearingClock = 0;

}  // namespace tableclient
