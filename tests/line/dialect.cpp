// Each habit has a name, by which a failing visit tells it and DIALECT asks for it.
#include "line/dialect.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include <fmt/format.h>

#include "support/dice.h"

namespace tableclient {

namespace {

// Turns a seed, or the words in DIALECT, into the habits of one server, and such a set back into
// text. Both ways go through one table that ties each word to a flag, so the text that NameOf
// gives can be put into DIALECT to get the same habits again.
struct Habit {
  std::string_view miName;
  bool Dialect::*miFlag;
};
// Each row takes one draw, in this order, so a row that is added or moved changes what a seed
// gives. A flag without a row is neither drawn nor named.
constexpr Habit HABITS[] = {{"slowwallet", &Dialect::miHasSlowWallet},
                            {"slowweb", &Dialect::miHasSlowWeb},
                            {"crosses", &Dialect::miCrosses},
                            {"oldrooms", &Dialect::miSendsOldRooms},
                            {"latestart", &Dialect::miStartsLate},
                            {"earlychips", &Dialect::miPaysBeforeWord},
                            {"numbers", &Dialect::miNumbersSocket},
                            {"terse", &Dialect::miIsTerse},
                            {"hiddenbets", &Dialect::miHidesOwnBets},
                            {"silent", &Dialect::miIsSilent},
                            {"hiddenstandups", &Dialect::miHidesStandUps},
                            {"tellshost", &Dialect::miTellsHost},
                            {"crowded", &Dialect::miIsCrowded},
                            {"clock", &Dialect::miHasOwnClock},
                            {"restarts", &Dialect::miRestarts}};

constexpr const char* PLAIN = "plain";

}  // namespace

Dialect DrawDialect(std::uint32_t aiSeed) {
  Dialect tDialect;
  if (const char* tNames = std::getenv("DIALECT")) {
    std::istringstream tWords(tNames);
    for (std::string tWord; std::getline(tWords, tWord, ',');) {
      const auto* tHabit = std::ranges::find(HABITS, tWord, &Habit::miName);
      if (tHabit != std::end(HABITS)) tDialect.*tHabit->miFlag = true;
      // The words aren't trimmed: "terse, slowweb" fails at " slowweb". "plain" sets nothing, also
      // beside other words.
      if (tHabit == std::end(HABITS) && tWord != PLAIN)
        throw std::invalid_argument(fmt::format("DIALECT={}: there is no habit {}", tNames, tWord));
    }
    return tDialect;
  }
  Dice tDice(aiSeed + 2);
  // Rolled once for all habits, so servers differ in how many they have, not just in which.
  const int tRarity = 1 + tDice.Roll(6);  // some servers have most of them
  for (const Habit& tHabit : HABITS) tDialect.*tHabit.miFlag = tDice.OneIn(tRarity);
  return tDialect;
}

std::string NameOf(const Dialect& aiDialect) {
  std::string tName;
  for (const Habit& tHabit : HABITS) {
    // The names come in the table's order, whatever order DIALECT had.
    if (aiDialect.*tHabit.miFlag) tName += (tName.empty() ? "" : ",") + std::string(tHabit.miName);
  }
  return tName.empty() ? PLAIN : tName;
}

}  // namespace tableclient
