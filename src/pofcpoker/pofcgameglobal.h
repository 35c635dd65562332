// The order in which pineapple shows cards, and the texts by which the host's solver names them.
#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tableclient::pofc {

// Aces first, equal numbers by suit; then the two jokers, then the empty slots.
std::vector<int> GetSortedCardInPofc(std::span<const int> aiCardList);

// A card as the host's solver writes it: "As", "Td", and "Xx" for either joker.
std::string ConversionCardType(int aiCard);
int CardTypeConversion(std::string_view aiText);  // -1 for a joker, and for a text without a rank

// Dormant: how the host would arrange a fantasy hand, in top, middle and bottom row.
std::array<std::vector<int>, 3> OFC_fantasy(std::span<const int> aiCards);

}  // namespace tableclient::pofc
