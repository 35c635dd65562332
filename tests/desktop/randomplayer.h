// A player who taps, drags, types and turns the table at random, while the connection drops, the app goes to
// the background and the theme changes. The same seed does the same again.
#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "desktop/tableplayer.h"

namespace tableclient {

struct RandomPlay {
  int miHands = 0;
  int miStakedHands = 0;  // in which the user's chips changed
  int miTouches = 0;
  int miTypings = 0;
  int miTurns = 0;   // of the table
  int miFaults = 0;  // lost connections, times in the background, themes, kicks
  int miVisits = 0;
  std::set<std::string> miOpened;
  std::set<std::string> miClosed;  // the dialogs that a tap was seen to close
  std::set<std::string> miNotOpened;

  std::string Describe() const;
};

// Ends with a std::exception, which tells the last things done, when an error is logged, a dialog cannot be
// closed, the table cannot be left or stands still, or the chips don't add up.
RandomPlay PlayAtRandom(const KindOfTable& aiKind, std::uint32_t aiSeed, int aiHands);

}  // namespace tableclient
