// The finished hands of the cowboy table: the last ones whole, and how often each bet has won in all of them.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "desktop/cowboy/cowboyrules.h"

namespace tableclient {

class CowboyPast {
 public:
  explicit CowboyPast(int aiKeptHands) : miKeptHands(aiKeptHands) {}

  void Add(cowboy::Hand aiHand);  // its id is one above the last one's; the first has 1
  void Forget();                  // all of them

  const std::vector<cowboy::Hand>& GetHands() const { return miHands; }  // that are kept, in order
  const cowboy::Hand* GetHand(std::int64_t aiHandId) const;              // null unless it is kept
  std::string Describe(std::int64_t aiHandId) const;                     // the winner, and the user's result
  int CountHands() const { return miCount; }                             // also those that aren't kept
  int CountWins(int aiPosition) const { return miWins.contains(aiPosition) ? miWins.at(aiPosition) : 0; }

 private:
  int miKeptHands;
  std::vector<cowboy::Hand> miHands;
  int miCount = 0;
  std::map<int, int> miWins;  // by the bet's position
};

}  // namespace tableclient
