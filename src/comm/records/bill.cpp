// Equal results stand in the order of their users' ids, so that a list doesn't change between two answers.
#include "comm/records/bill.h"

#include <algorithm>

namespace tableclient {

constexpr std::int64_t Local_InsuranceUuid = 1000;  // an account of the bill, and no player

static bool SortFun(const BillEntry& aiOne, const BillEntry& aiOther) {
  return aiOne.miProfit != aiOther.miProfit ? aiOne.miProfit > aiOther.miProfit
                                            : aiOne.miUuid < aiOther.miUuid;
}

void KeepPlayers(std::vector<BillEntry>& aiEntries) {
  std::erase_if(aiEntries, [](const BillEntry& aiEntry) {
    return aiEntry.miUuid == Local_InsuranceUuid || aiEntry.miBought <= 0;
  });
  std::ranges::sort(aiEntries, SortFun);
}

}  // namespace tableclient
