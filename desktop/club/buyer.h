// Gets chips for the player that plays by itself (autoplayer.h): takes a seat, and goes through the dialogs,
// to the shop and to its club when its wallet runs low.
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

class Club;
namespace stage {
class Node;
}

class Buyer {
 public:
  explicit Buyer(Club& aiClub) : miClub(aiClub) {}

  // Takes one step, at a player's pace. False: there is nothing to do, and the table is free for playing.
  // Ends with a std::runtime_error when the chips don't come.
  bool Play(const char* aiSeatWidget);
  void TopUp() { miWantsChips = true; }  // through the menu

 private:
  bool IsBusy() const;  // a seat or chips are still to come
  void TakeStep(const char* aiSeatWidget);
  void Buy(const stage::Node& aiDialog);

  Club& miClub;
  bool miWantsChips = false;
  std::int64_t miNextStep = 0;
  std::optional<std::int64_t> miBusySince;
};

}  // namespace tableclient
