// The star in a hand review: whether the host keeps the shown hand as a favourite, and how many it has.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "stage/layout.h"

namespace tableclient {

class tableroombase;

class reviewstar {
 public:
  reviewstar(const tableroombase& aiRoom, const stage::Layout& aiLayout)
      : miGameRoom(aiRoom), miPagObj(aiLayout) {}
  void ShowHand(std::int64_t aiHand);  // 0: no hand has ended
  void UpdateCollectionData();         // the number of favourites, and the star
  void OnCollectionButton();
  void OnUpdate();                                 // every frame
  std::vector<std::int64_t> GetShownHand() const;  // as the host names a hand

 private:
  std::optional<bool> GetUnanswered() const;  // the player's choice, until the host has taken it
  bool IsFavorite() const;
  void UpdateCollectCheckBox();

  const tableroombase& miGameRoom;
  const stage::Layout& miPagObj;
  std::int64_t miHandid = 0;
  bool miIsFullCollection = false;  // the host keeps no more favourites
  bool miWasUnanswered = false;     // in the last frame
};

}  // namespace tableclient
