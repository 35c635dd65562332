// The jackpot above the dealer: the pool's total, and the line that names its winners as it scrolls by.
#pragma once

#include <deque>

#include "crbpoker/crbeventdata.h"
#include "stage/layout.h"

namespace tableclient::crb {

class jackpotbanner {
 public:
  explicit jackpotbanner(const stage::Layout& aiTable) : miTable(aiTable) {}
  void InitPageAni();
  void UpdateJackpotPoolData(bool aiIsOpen, const std::string& aiTotal);
  void AddWinners(const WinJackpot& aiWinners);
  void OnUpdate();  // starts the next line when the last one is through

 private:
  void PlayJackpotWinner(const std::string& aiText);

  const stage::Layout& miTable;
  // The lines that are still to scroll by. Given: those left when a table closes do so at the next one.
  static inline std::deque<std::string> LOCAL_JACKPOT_TEXT;
};

}  // namespace tableclient::crb
