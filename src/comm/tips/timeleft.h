// What the tips that count down share.
#pragma once

#include <algorithm>

#include "comm/room/tableroom.h"
#include "hub.h"

namespace tableclient {

// Of a span of seconds that began at a millisecond of the server's clock; 0 once it is over.
inline std::int64_t SecondsLeft(const tableroombase& aiRoom, std::int64_t aiBegin, int aiSpan) {
  const std::int64_t tNow = Hub::GetLocationMilliTime() / 1000 + aiRoom.GetTimeDifference();
  return std::max<std::int64_t>(aiSpan - (tNow - aiBegin / 1000), 0);
}

}  // namespace tableclient
