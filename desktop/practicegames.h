// The games of the practice table. A new one is a row, and a word of --game (options.cpp).
#pragma once

#include <span>
#include <string_view>

#include "desktop/club/autoplayer.h"
#include "globaldefine.h"

namespace tableclient {

struct PracticeGame {
  std::string_view miName;  // as --game takes it
  GAME_TYPE_ENUM miType;
  Club::DealerMaker miMakeDealer;
  std::function<std::unique_ptr<AutoPlayer>(Club&)> miMakePlayer;
};

std::span<const PracticeGame> PracticeGames();
const PracticeGame& GetPracticeGame(std::string_view aiName);  // a std::runtime_error for one without a row

}  // namespace tableclient
