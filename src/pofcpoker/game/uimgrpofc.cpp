// Each screen is one line.
#include "pofcpoker/game/uimgrpofc.h"

uimgrpofc::uimgrpofc(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.

  // Buying in.

  // Records.

  // Info cards and settings.

  // Tips and notices.
}
