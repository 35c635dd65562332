// The strongest hand under the rules of each kind of hold'em room.
#pragma once

#include "comm/cards/cards.h"

namespace tableclient {

struct HandRules {
  bool miIsOmaha = false;        // a hand takes two of the player's own cards and three of the board
  bool miIsShortDeck = false;    // from the sixes up: A 6 7 8 9 is a straight
  bool miIsStraightBig = false;  // in short deck: a straight beats three of a kind; if false, they beat it
};

// None while an own card is hidden, or the cards make no hand; two cards alone are a pair or a high card.
// In the result miPokePos counts from 1 through the own cards, then on through the shown ones of the board.
std::optional<cards::PokerHand> FiveFromSeven(std::span<const int> aiHandCards,
                                              std::span<const int> aiPublicCards, const HandRules& aiRules);

}  // namespace tableclient
