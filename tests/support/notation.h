// Card ids written as players write cards: "As Th 2c 9d", x the black joker, X the red one, - an empty slot.
#pragma once

#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "comm/cards/cards.h"

namespace tableclient {

inline std::vector<int> Ids(const std::string& text) {
  std::vector<int> ids;
  std::istringstream in(text);
  for (std::string card; in >> card;) {
    if (card == "x") {
      ids.push_back(52);
    } else if (card == "X") {
      ids.push_back(53);
    } else if (card == "-") {
      ids.push_back(-1);
    } else {
      const auto rank = std::string_view("A23456789TJQK").find(card.at(0));
      const auto suit = std::string_view("shcd").find(card.at(1));
      ids.push_back(static_cast<int>(suit * 13 + rank));
    }
  }
  return ids;
}

inline cards::PokeInfoList Hand(const std::string& text) { return cards::SortCardList(Ids(text)); }

}  // namespace tableclient
