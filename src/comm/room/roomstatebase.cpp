/*
 * Times a state from its start and counts its running animations, which together decide when it is
 * over.
 */
#include "comm/room/roomstatebase.h"

#include "hub.h"
#include "log.h"

namespace tableclient {

void roomstatebase::Enter() {
  miProtectBeginTime = Hub::GetSteadyMilliTime();
  OnEnter();
}

bool roomstatebase::IsOver() const {
  // Also true right after Enter if OnEnter has begun no animation.
  if (miLength.miUntilAnimationsEnd && miAnimationNum == 0) return true;
  return Hub::GetSteadyMilliTime() - miProtectBeginTime >= miLength.miMilliseconds;
}

bool roomstatebase::IsOwn(const AnimateData& aiData) const {
  if (aiData == miAnimateData) return true;
  logging::Line(
      " file=[roomstatebase] fun=[IsOwn]; animation of room=[{}] state=[{}] in room=[{}] state=[{}]",
      aiData.miGameRoomId, aiData.miRoomStateType, miAnimateData.miGameRoomId, GetRoomStateType());
  return false;
}

void roomstatebase::AddAnimationNum(const AnimateData& aiData) {
  if (IsOwn(aiData)) ++miAnimationNum;
}

void roomstatebase::DelAnimationNum(const AnimateData& aiData) {
  if (!IsOwn(aiData)) return;
  // Below zero, the next animation would bring the count back to 0 and end the state while it
  // still plays.
  if (miAnimationNum == 0)
    return My_Scrp_log(" file=[roomstatebase] fun=[DelAnimationNum]; error more animations ended than began");
  --miAnimationNum;
}

}  // namespace tableclient
