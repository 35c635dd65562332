// What helps a player through a fantasy hand: the orders of the cards, and what an arrangement would earn.
#pragma once

#include "pofcpoker/game/data/playerdata.h"

namespace tableclient::pofc {

enum class SORT_CARD_TYPE { NONE, COLOR, NUMBER };  // as dealt, by suit, by value

// From the ace down, and the jokers last in both orders.
std::vector<int> GetSortedCardsByNumberOrColor(std::vector<int> aiCardList, SORT_CARD_TYPE aiType);

bool GetIsExistThisType(const cards::PokerTypeTable& aiCardTypeData, CARD_TYPE_ENUM aiCardType);
// The first hand of the strongest type there is; where all are single cards, the first five of them.
std::vector<int> GetCurMaxCardtypeList(const cards::PokerTypeTable& aiCardTypeData);  // dormant

struct Preview {
  bool miIsBroken = false;  // a row is weaker than the one above it
  int miScore = 0;          // else the rows' royalties
};
// None until the rows are full, and none with a joker in them: only the server knows what that stands for.
std::optional<Preview> GetPreview(const playerdata& aiPlayerData);

}  // namespace tableclient::pofc
