#include "comm/dormant/calruledata.h"

namespace tableclient {

// aiPoints begins with the weakest hand that earns any, the theme's list of names with the royal flush.
static calruledata::Lines ByHand(const ThemeTables& aiThemeTables, std::initializer_list<int> aiPoints) {
  calruledata::Lines tLines;
  for (const int tPoints : aiPoints) {
    tLines.push_back({aiThemeTables.Text("STR_PROMPT_RULES_TEXT_LIST", aiPoints.size() - tLines.size()),
                      fmt::format("+{}", tPoints)});
  }
  return tLines;
}

calruledata::calruledata(const ThemeTables& aiThemeTables)
    : miDataMiddleList(ByHand(aiThemeTables, {2, 4, 8, 12, 20, 30, 50})),
      miDataBottomList(ByHand(aiThemeTables, {2, 4, 6, 10, 15, 25})) {
  // On top each hand earns one more than the one before.
  const auto tAdd = [this](std::size_t aiCount, std::string_view aiRanks) {
    for (const char tRank : aiRanks)
      miDataTopList.push_back({std::string(aiCount, tRank), fmt::format("+{}", miDataTopList.size() + 1)});
  };
  tAdd(2, "6789TJQKA");
  tAdd(3, "23456789TJQKA");
}

const calruledata::Lines* calruledata::GetData(int aiRow) const {
  switch (aiRow) {
    case 1: return &miDataTopList;
    case 2: return &miDataMiddleList;
    case 3: return &miDataBottomList;
    default: return nullptr;
  }
}

}  // namespace tableclient
