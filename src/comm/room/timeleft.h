// How much has passed of a time that the server began, and what is left: in whole seconds of its clock.
#pragma once

#include "comm/room/amount.h"
#include "comm/room/tableroombase.h"
#include "hub.h"

namespace tableclient {

constexpr int Local_Dispose_Time = 150;  // the seconds that the creator has for his word on a purchase

// Since aiBegin, a moment of the server's clock in milliseconds.
inline std::int64_t SecondsSince(const tableroombase& aiRoom, std::int64_t aiBegin) {
  return Hub::GetLocationMilliTime() / 1000 + aiRoom.GetTimeDifference() - aiBegin / 1000;
}
// Since the room began to demand chips. A pause stops the count; after it the server sends a new beginning.
inline std::int64_t ForcedBuyinSeconds(const tableroombase& aiRoom, UserId aiUuid = {}) {
  const std::int64_t tBegin = aiRoom.GetUserlForcedBuyInEnterTime(aiUuid);
  const std::int64_t tUntilPause = aiRoom.GetGamePauseTime().value_or(0) / 1000 - tBegin / 1000;
  return std::max<std::int64_t>(aiRoom.GetIsGamePause() ? tUntilPause : SecondsSince(aiRoom, tBegin), 0);
}
inline std::int64_t SecondsLeft(std::int64_t aiLength, std::int64_t aiPassed) {
  return Amount(std::max<Exact>(Exact{aiLength} - aiPassed, 0));
}

}  // namespace tableclient
