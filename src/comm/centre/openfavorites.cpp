// An answer that got lost is not awaited for ever.
#include "comm/centre/openfavorites.h"

#include "hub.h"

namespace tableclient {

namespace {
constexpr std::int64_t Local_LongestAnswerWait = 5000;  // milliseconds
}

bool openfavorites::IsOpen() const {
  return miAnswers < miRequests && Hub::GetSteadyMilliTime() - miTime < Local_LongestAnswerWait;
}

void openfavorites::Ask(std::int64_t aiRoomId, std::int64_t aiHand, bool aiIsFavorite) {
  if (!IsOpen()) *this = {};
  miHands[{aiRoomId, aiHand}] = aiIsFavorite;
  ++miRequests;
  miTime = Hub::GetSteadyMilliTime();
}

std::optional<bool> openfavorites::Find(std::int64_t aiRoomId, std::int64_t aiHand) const {
  const auto tHand = miHands.find({aiRoomId, aiHand});
  return tHand != miHands.end() && IsOpen() ? std::optional(tHand->second) : std::nullopt;
}

}  // namespace tableclient
