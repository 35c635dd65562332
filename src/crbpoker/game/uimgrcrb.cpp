// Each screen is one line.
#include "crbpoker/game/uimgrcrb.h"

uimgrcrb::uimgrcrb(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.

  // Buying in.

  // Records.

  // Info cards and settings.

  // Tips and notices.
}
