// Each screen is one line.
#include "pofcpoker/game/uimgrpofc.h"

#include "pofcpoker/game/buyin/pofcbuyin.h"
#include "pofcpoker/game/mainmenu/pofcmainmenupag.h"
#include "pofcpoker/game/mainscene/pofcmainscenepag.h"

uimgrpofc::uimgrpofc(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.
  Register<pofcmainscenepag>("pofcmainscenepag");
  Register<pofcmainmenupag>("pofcmainmenupag");

  // Buying in.
  pofc::RegisterBuyPags(*this);

  // Records.

  // Info cards and settings.

  // Tips and notices.
}
