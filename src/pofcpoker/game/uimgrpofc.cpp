// Each screen is one line.
#include "pofcpoker/game/uimgrpofc.h"

#include "pofcpoker/game/buyin/pofcbuyin.h"

uimgrpofc::uimgrpofc(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.

  // Buying in.
  pofc::RegisterBuyPags(*this);

  // Records.

  // Info cards and settings.

  // Tips and notices.
}
