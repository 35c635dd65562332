/*
 * Turns card numbers into rank and suit, puts cards in order, and compares number lists. SortCard
 * relies on the rank and suit that GetCardInfo fills in.
 */
#include "globaldefine.h"

#include <algorithm>
#include <tuple>

namespace tableclient {

CardInfo GetCardInfo(int aiCard) {
  using enum CARD_COLOR_ENUM;
  static constexpr CARD_COLOR_ENUM tColors[] = {BLACK, RED, CLUB, SQUARE};
  const int tRank = aiCard % 13;
  // Card 13 has remainder 0, so it is an ace, 14, and 13 / 13 picks RED. Card 51 gives rank 13 and
  // SQUARE. The range test keeps the index within the four suits.
  return {aiCard, tRank == 0 ? 14 : tRank + 1, aiCard >= 0 && aiCard < 52 ? tColors[aiCard / 13] : NONE};
}

bool cardsort(const CardInfo& aiOne, const CardInfo& aiOther) {
  return std::tie(aiOne.miCardId, aiOne.miCardColor) > std::tie(aiOther.miCardId, aiOther.miCardColor);
}

void SortCard(std::vector<CardInfo>& aiCardInfoList) { std::ranges::stable_sort(aiCardInfoList, cardsort); }

std::vector<std::int64_t> array_diff(const std::vector<std::int64_t>& aiFirst,
                                     std::vector<std::int64_t> aiSecond) {
  std::vector<std::int64_t> tLeft;
  for (const std::int64_t tItem : aiFirst) {
    const auto tPartner = std::ranges::find(aiSecond, tItem);
    if (tPartner == aiSecond.end()) {
      tLeft.push_back(tItem);
    } else {
      // A partner is used up by one match, so in {1, 1, 2} against {1, 3} the second 1 finds none
      // and stays. The list is the function's own copy, so the caller's is untouched.
      aiSecond.erase(tPartner);
    }
  }
  tLeft.insert(tLeft.end(), aiSecond.begin(), aiSecond.end());
  return tLeft;
}

int getStringLineNum(std::string_view aiText) {
  return 1 + static_cast<int>(std::ranges::count(aiText, '\n'));
}

}  // namespace tableclient
