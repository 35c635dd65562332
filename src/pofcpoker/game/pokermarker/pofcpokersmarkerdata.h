// Which of the 52 cards have been seen in a hand. Jokers are not counted.
#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "globaldefine.h"

class pofcpokersmarkerdata {
 public:
  static constexpr int Poker_Count = 52;
  static constexpr int Poker_Type_Count = 13;

  void OnUsedPoker(std::span<const int> aiPokers) {
    for (const int tCard : aiPokers) {
      if (tCard < 0 || tCard >= Poker_Count) continue;
      if (std::ranges::count(miUsed, tCard, &CardInfo::miCard) == 0) miUsed.push_back(GetCardInfo(tCard));
    }
  }
  void OnResetPokersData() { miUsed.clear(); }

  const std::vector<CardInfo>& GetUsed() const { return miUsed; }
  int GetUnUseCountByColorType(CARD_COLOR_ENUM aiColor) const {
    return Poker_Type_Count - static_cast<int>(std::ranges::count(miUsed, aiColor, &CardInfo::miCardColor));
  }

 private:
  std::vector<CardInfo> miUsed;  // each once
};
