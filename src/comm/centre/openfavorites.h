// The hands that the player has just made favourites, or struck off. The host asks for that, and its answers
// name no hand: so each shows what the player chose, until the host's own record says the same.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <utility>

namespace tableclient {

class openfavorites {
 public:
  void Ask(std::int64_t aiRoomId, std::int64_t aiHand, bool aiIsFavorite);
  void Answer(bool aiIsRefused);
  std::optional<bool> Find(std::int64_t aiRoomId, std::int64_t aiHand) const;  // none: the host knows

 private:
  bool IsLate() const;

  // What the player chose, by room and hand.
  std::map<std::pair<std::int64_t, std::int64_t>, bool> miHands;
  std::int64_t miRefusals = 0;  // how many of them were refused, nobody can tell which
  std::int64_t miTime = 0;      // of the last request
};

}  // namespace tableclient
