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

// A hand is settled when the host's record says what the player chose. For a refused one that never happens.
void openfavorites::Answer(bool aiIsRefused) {
  std::erase_if(miHands, [](const auto& aiEntry) {
    const auto& [tRoomId, tHand] = aiEntry.first;
    return (Host().IsCollection(Host().GetUuid(), tRoomId, tHand) == 1) == aiEntry.second;
  });
  // Two hands left after one refusal: one still awaits its answer. After the second refusal none does. Should
  // a refusal come twice, a star only shows the host's record too early.
  miRefusals += aiIsRefused;
  if (miRefusals >= std::ssize(miHands)) *this = {};
}

std::optional<bool> openfavorites::Find(std::int64_t aiRoomId, std::int64_t aiHand) const {
  const auto tHand = miHands.find({aiRoomId, aiHand});
  return tHand != miHands.end() && !IsLate() ? std::optional(tHand->second) : std::nullopt;
}

}  // namespace tableclient
