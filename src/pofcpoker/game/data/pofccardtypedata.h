// The royalties of the pineapple game: the points that a row earns by its hand.
#pragma once

#include <optional>

#include "comm/cards/cards.h"
#include "pofcpoker/pofcglobaldefine.h"

namespace tableclient::pofc {

// The top row earns by the number, 2 to 14, of its pair or its three of a kind, the other two by their type
// alone. Whatever the table does not hold earns 0.
int GetScoreByRow(POFC_ROW_ENUM aiRow, std::optional<CARD_TYPE_ENUM> aiCardType,
                  std::optional<int> aiSameValue = {});

}  // namespace tableclient::pofc
