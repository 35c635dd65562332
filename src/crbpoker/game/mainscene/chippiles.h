// The three chip piles in the middle of the Caribbean stud table, to which the table's scene lets the chips
// of bets fly. A pile is nothing but pictures of chips: whoever wants to know an amount asks the room.
#pragma once

#include <array>
#include <cstdint>

#include "stage/layout.h"

namespace tableclient::crb {

enum class Pile { Ante, Raise, Jackpot };  // the last is of the side bets

class chippiles {
 public:
  static constexpr std::array Local_Chip_Type = {10000, 5000, 2000, 1000, 500, 200, 100,
                                                 50,    25,   20,   10,   5,   2,   1};
  using ChipItem = std::array<std::int64_t, Local_Chip_Type.size()>;
  static ChipItem GetChipItem(std::int64_t aiAmount);  // how many chips of each type: 40 is 25 + 10 + 5

  explicit chippiles(const stage::Layout& aiTable) : miTable(aiTable) {}
  // Amounts are in whole chips.
  void Add(Pile aiPile, std::int64_t aiAmount);                      // at once
  void Fly(Pile aiPile, std::int64_t aiAmount, stage::Vec2 aiFrom);  // from a point of the screen
  void PlayJackpotChipEffect();
  void RemoveAllBetChipAction();  // also what is on its way

 private:
  static void PoolNodeAddItem(stage::Node& aiNode, std::int64_t aiAmount);

  const stage::Layout& miTable;
};

}  // namespace tableclient::crb
