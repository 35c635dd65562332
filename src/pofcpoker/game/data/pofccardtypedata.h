// The royalties of the pineapple game: the points that a row earns by its hand.
#pragma once

#include "comm/cards/cards.h"
#include "pofcpoker/pofcglobaldefine.h"

namespace tableclient::pofc {

// aiSameValue: the number, 2 to 14, of the top row's pair or three of a kind. What the table lacks earns 0.
int GetScoreByRow(POFC_ROW_ENUM aiRow, std::optional<CARD_TYPE_ENUM> aiCardType,
                  std::optional<int> aiSameValue = {});

}  // namespace tableclient::pofc
