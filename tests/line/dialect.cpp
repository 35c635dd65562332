#include "line/dialect.h"

#include <cstdlib>
#include <stdexcept>

#include <fmt/format.h>

#include "support/dice.h"

namespace tableclient {

namespace {

struct Habit {
  const char* miName;
  bool Dialect::*miFlag;
};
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

}  // namespace

Dialect DrawDialect(std::uint32_t aiSeed) {
  Dialect tDialect;
  const char* tNames = std::getenv("DIALECT");
  Dice tDice(aiSeed + 2);
  const int tRarity = 1 + tDice.Roll(6);  // some servers have most of them
  for (const Habit& tHabit : HABITS) {
    const bool tIsDrawn = tDice.OneIn(tRarity);
    tDialect.*tHabit.miFlag =
        tNames ? fmt::format(",{},", tNames).find(fmt::format(",{},", tHabit.miName)) != std::string::npos
               : tIsDrawn;
  }
  if (tNames && NameOf(tDialect).size() != std::string(tNames).size())
    throw std::invalid_argument(fmt::format("DIALECT={} is not known", tNames));
  return tDialect;
}

std::string NameOf(const Dialect& aiDialect) {
  std::string tName;
  for (const Habit& tHabit : HABITS) {
    if (aiDialect.*tHabit.miFlag) tName += (tName.empty() ? "" : ",") + std::string(tHabit.miName);
  }
  return tName.empty() ? "plain" : tName;
}

}  // namespace tableclient
