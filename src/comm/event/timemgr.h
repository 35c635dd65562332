// Millisecond timers, which the hub looks through once a frame. Dormant: nothing in the client adds one.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace tableclient {

class timemgr {
 public:
  // Calls back after the milliseconds given, once or again and again. The number returned names the timer.
  int AddListen(std::int64_t aiLength, bool aiOnce, std::function<void()> aiCallFun);
  void RemoveListen(int aiTimer);
  void Update();

 private:
  struct Timer {
    int miId;
    std::int64_t miTimeLegin;  // the length
    std::int64_t miEndTime;
    bool miOnce;
    std::function<void()> miCallFun;
  };
  std::vector<Timer> miListeners;
  int miLastId = 0;
};

}  // namespace tableclient
