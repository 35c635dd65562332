/*
 * Ties each practice game's name to its room type and to factories for its dealer and player, and
 * finds a row by that name.
 */
#include "desktop/practicegames.h"

#include <stdexcept>

#include "desktop/cowboy/cowboydealer.h"
#include "desktop/cowboy/cowboyplayer.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/pineappleplayer.h"
#include "desktop/stud/studdealer.h"
#include "desktop/stud/studplayer.h"

namespace tableclient {
namespace {
template <class Made>
std::unique_ptr<Made> Make(Club& aiClub) {
  return std::make_unique<Made>(aiClub);
}
}  // namespace

std::span<const PracticeGame> PracticeGames() {
  // Static, because the span returned here and the references GetPracticeGame takes from it point
  // into this array after the call.
  static const PracticeGame tGames[] = {
      {"cowboy", GAME_TYPE_COWBOY, Make<CowboyDealer>, Make<CowboyPlayer>},
      {"stud", GAME_TYPE_CRB, Make<StudDealer>, Make<StudPlayer>},
      {"pineapple", GAME_TYPE_POFC, Make<PineappleDealer>, Make<PineapplePlayer>},
  };
  return tGames;
}

const PracticeGame& GetPracticeGame(std::string_view aiName) {
  for (const PracticeGame& tGame : PracticeGames()) {
    if (tGame.miName == aiName) return tGame;
  }
  throw std::runtime_error("there is no practice table for " + std::string(aiName));
}

}  // namespace tableclient
