// The royalty table.
#include "pofcpoker/game/data/pofccardtypedata.h"

#include <algorithm>

namespace tableclient::pofc {

// By hand type, from the high card to the royal flush.
constexpr int MID_SCORES[] = {0, 0, 0, 2, 4, 8, 12, 20, 30, 50};
constexpr int END_SCORES[] = {0, 0, 0, 0, 2, 4, 6, 10, 15, 25};

static int GetTopScore(CARD_TYPE_ENUM aiCardType, int aiSameValue) {
  if (aiSameValue < 2 || aiSameValue > 14) return 0;
  if (aiCardType == CT_ONE_LONG) return std::max(0, aiSameValue - 5);  // a pair: sixes 1 to aces 9
  if (aiCardType == CT_THREE_TIAO) return aiSameValue + 8;             // three of a kind: twos 10 to aces 22
  return 0;
}

int GetScoreByRow(POFC_ROW_ENUM aiRow, std::optional<CARD_TYPE_ENUM> aiCardType,
                  std::optional<int> aiSameValue) {
  if (!aiCardType || *aiCardType < CT_SINGLE || *aiCardType > CT_KING_TONG_HUA_SHUN) return 0;
  switch (aiRow) {
    case TOP_ROW: return GetTopScore(*aiCardType, aiSameValue.value_or(0));
    case MID_ROW: return MID_SCORES[*aiCardType - CT_SINGLE];
    case END_ROW: return END_SCORES[*aiCardType - CT_SINGLE];
    default: return 0;
  }
}

}  // namespace tableclient::pofc
