// Each screen is one line.
#include "cowboypoker/game/uimgrcowboy.h"

uimgrcowboy::uimgrcowboy(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table.

  // Its menus.

  // Buying in.

  // Records.

  // Trends and the marquee.

  // Tips and notices.
}
