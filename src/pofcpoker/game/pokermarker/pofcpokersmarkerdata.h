// Which of the 52 cards have been seen in a hand. Jokers are not counted. Its name in the log is given.
#pragma once

#include <array>
#include <bitset>
#include <map>
#include <span>

#include "globaldefine.h"
#include "log.h"

namespace tableclient {

class pofcpokersmarkerdata {
 public:
  static constexpr int Poker_Count = 52;
  static constexpr int Poker_Type_Count = 13;  // the cards of a suit
  // The rows, from the top: spades, hearts, clubs, diamonds.
  static constexpr std::array Poker_Color_Sort{CARD_COLOR_ENUM::BLACK, CARD_COLOR_ENUM::RED,
                                               CARD_COLOR_ENUM::CLUB, CARD_COLOR_ENUM::SQUARE};

  pofcpokersmarkerdata() { InitData(); }

  // The log gets only how many were seen so far: the own discards are among them, which nobody else may know.
  void OnUsedPoker(std::span<const int> aiPokers) {
    for (const int tValue : aiPokers) {
      if (tValue < 0 || tValue >= Poker_Count || miTotalPokerUsed[tValue]) continue;
      miTotalPokerUsed[tValue] = true;
      const CardInfo tCard = GetCardInfo(tValue);
      miUsedTypePokersData[tCard.miCardColor].push_back(tCard);
    }
    My_Scrp_log(" file=[pofcpokersdata] fun=[OnUsedPoker]; seen", miTotalPokerUsed.count());
  }
  void OnResetPokersData() {
    My_Scrp_log(" file=[pofcpokersdata] fun=[OnResetPokersData];");
    miTotalPokerUsed.reset();
    for (auto& [tColor, tCards] : miUsedTypePokersData) tCards.clear();
  }

  const std::vector<CardInfo>& GetUsed(CARD_COLOR_ENUM aiColor) const {
    return miUsedTypePokersData.at(aiColor);
  }
  int GetUnUseCountByColorType(CARD_COLOR_ENUM aiColor) const {
    return Poker_Type_Count - static_cast<int>(GetUsed(aiColor).size());
  }

 private:
  void InitData() {
    My_Scrp_log(" file=[pofcpokersdata] fun=[InitData];");
    for (const CARD_COLOR_ENUM tColor : Poker_Color_Sort) miUsedTypePokersData.try_emplace(tColor);
  }

  std::bitset<Poker_Count> miTotalPokerUsed;
  std::map<CARD_COLOR_ENUM, std::vector<CardInfo>> miUsedTypePokersData;  // in the order of their sighting
};

}  // namespace tableclient
