// Five seconds after the last tap on a star, on any hand's, all of them show again what the host says.
#include "comm/centre/openfavorites.h"

#include "comm/centre/openrequests.h"
#include "hub.h"

namespace tableclient {

bool openfavorites::IsLate() const {
  return Hub::GetSteadyMilliTime() - miTime >= openrequests::LONGEST_ANSWER;
}

void openfavorites::Ask(std::int64_t aiRoomId, std::int64_t aiHand, bool aiIsFavorite) {
  if (IsLate()) *this = {};
  miHands[{aiRoomId, aiHand}] = aiIsFavorite;
  miTime = Hub::GetSteadyMilliTime();
}

// The host's record tells which hands are settled. Counting answers wouldn't, as one may come twice.
void openfavorites::Answer(bool aiIsRefused) {
  std::erase_if(miHands, [](const auto& aiEntry) {
    const auto& [tRoomId, tHand] = aiEntry.first;
    return (Host().IsCollection(Host().GetUuid(), tRoomId, tHand) == 1) == aiEntry.second;
  });
  // What is left was refused, or awaits its answer. Once as many refusals have come as are left, all were.
  miRefusals += aiIsRefused;
  if (miRefusals >= std::ssize(miHands)) *this = {};
}

std::optional<bool> openfavorites::Find(std::int64_t aiRoomId, std::int64_t aiHand) const {
  const auto tHand = miHands.find({aiRoomId, aiHand});
  return tHand != miHands.end() && !IsLate() ? std::optional(tHand->second) : std::nullopt;
}

}  // namespace tableclient
