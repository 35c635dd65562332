// After a long frame a repeated timer fires only once: its time begins anew in the frame in which it fires.
#include "comm/event/timemgr.h"

#include <algorithm>

#include "hub.h"

namespace tableclient {

int timemgr::AddListen(std::int64_t aiLength, bool aiOnce, std::function<void()> aiCallFun) {
  miListeners.push_back(
      {++miLastId, aiLength, Hub::GetSteadyMilliTime() + aiLength, aiOnce, std::move(aiCallFun)});
  return miLastId;
}

void timemgr::RemoveListen(int aiTimer) {
  std::erase_if(miListeners, [=](const Timer& aiEntry) { return aiEntry.miId == aiTimer; });
}

void timemgr::Update() {
  if (miListeners.empty()) return;
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  std::vector<int> tDue;
  for (const Timer& tTimer : miListeners) {
    if (tNow >= tTimer.miEndTime) tDue.push_back(tTimer.miId);
  }
  for (const int tId : tDue) {
    const auto tAt = std::ranges::find(miListeners, tId, &Timer::miId);
    if (tAt == miListeners.end()) continue;  // removed by a callback of this sweep
    const auto tCall = tAt->miCallFun;
    if (tAt->miOnce) {
      miListeners.erase(tAt);
    } else {
      tAt->miEndTime = tNow + tAt->miTimeLegin;
    }
    tCall();
  }
}

}  // namespace tableclient
