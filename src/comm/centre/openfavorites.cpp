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

// An answer names no hand. Say the player has tapped the stars of the hands 1, 2 and 3:
//
//   a success   the host's record now says of hand 1 what the player chose: 1 is settled
//   a refusal   that of 2 or of 3, nobody can tell which: both stay
//   a refusal   as many refusals as hands are left: 2 and 3 were refused, and no answer is awaited any more
void openfavorites::Answer(bool aiIsRefused) {
  std::erase_if(miHands, [](const auto& aiEntry) {
    const auto& [tRoomId, tHand] = aiEntry.first;
    return (Host().IsCollection(Host().GetUuid(), tRoomId, tHand) == 1) == aiEntry.second;
  });
  miRefusals += aiIsRefused;
  if (miRefusals >= std::ssize(miHands)) *this = {};  // too early, but harmless, if one came twice
}

std::optional<bool> openfavorites::Find(std::int64_t aiRoomId, std::int64_t aiHand) const {
  const auto tHand = miHands.find({aiRoomId, aiHand});
  return tHand != miHands.end() && !IsLate() ? std::optional(tHand->second) : std::nullopt;
}

}  // namespace tableclient
