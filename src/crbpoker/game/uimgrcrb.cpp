// Each screen is one line.
#include "crbpoker/game/uimgrcrb.h"

#include "crbpoker/game/buyin/crbbuyin.h"
#include "crbpoker/game/mainmenu/crbmainmenupag.h"
#include "crbpoker/game/mainscene/crbmainscenepag.h"

uimgrcrb::uimgrcrb(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.
  Register<crbmainscenepag>("crbmainscenepag");
  Register<crbmainmenupag>("crbmainmenupag");

  // Buying in.
  crb::RegisterBuyPags(*this);

  // Records.

  // Info cards and settings.

  // Tips and notices.
}
