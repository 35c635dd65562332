// What a hand review shows, read back as a player would tell it.
#pragma once

#include <string>

#include <fmt/format.h>

#include "stage/widget.h"

namespace tableclient {

// The numbered slots of that name, as in support/notation.h; ? is a back, and hidden slots are left out.
inline std::string ShownCards(const stage::Node& aiBelow, std::string_view aiSlots) {
  std::string tCards;
  for (int tAt = 1; const auto* tSlot = aiBelow.find<stage::Image>(fmt::format("{}{}", aiSlots, tAt));
       ++tAt) {
    if (!tSlot->shown()) continue;
    const auto tShows = [&](const std::string& aiName) {
      const auto tFile = "game/game_layer/ingame_poker/fourcolor/poker_" + aiName + ".png";
      return tSlot->frame().texture == stage::loadFrame(tFile).texture;
    };
    std::string tCard = tShows("back_1") ? "?" : tShows("52") ? "x" : tShows("53") ? "X" : "missing";
    for (int tValue = 0; tValue < 52; ++tValue) {
      if (tShows(std::to_string(tValue))) tCard = {"A23456789TJQK"[tValue % 13], "shcd"[tValue / 13]};
    }
    tCards += (tCards.empty() ? "" : " ") + tCard;
  }
  return tCards;
}

// The texts between bars; a hidden one reads as a dash.
inline std::string ShownTexts(const stage::Node& aiBelow, std::initializer_list<const char*> aiNames) {
  std::string tTexts;
  for (const char* tName : aiNames) {
    const stage::Text& tText = *aiBelow.find<stage::Text>(tName);
    tTexts += "|" + (tText.shown() ? tText.text() : "-");
  }
  return tTexts.substr(1);
}

}  // namespace tableclient
