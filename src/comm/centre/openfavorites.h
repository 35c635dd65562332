// The hands that the player has just made favourites, or no longer wants as such. The host sends that itself,
// and the answers name no hand: as long as one is on its way, each hand is what the player made it.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <utility>

namespace tableclient {

class openfavorites {
 public:
  void Ask(std::int64_t aiRoomId, std::int64_t aiHand, bool aiIsFavorite);
  void Answer() { miAnswers += miAnswers < miRequests; }
  std::optional<bool> Find(std::int64_t aiRoomId, std::int64_t aiHand) const;  // none: the host knows

 private:
  bool IsOpen() const;

  std::map<std::pair<std::int64_t, std::int64_t>, bool> miHands;
  int miRequests = 0;
  int miAnswers = 0;
  std::int64_t miTime = 0;  // of the last request
};

}  // namespace tableclient
