// The base of the games' screens: a screen that knows its table's room and its game's texts, pictures and
// layouts.
#pragma once

#include "comm/desk/tabledesk.h"
#include "comm/screen/uibase.h"

class tablepag : public uibase {
 public:
  explicit tablepag(gamedeskbase& aiDesk)
      : uibase(aiDesk),
        miGameDesk(static_cast<tabledesk&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()),
        miThemeTables(miGameDesk.GetThemeTables()) {}

 protected:
  tabledesk& miGameDesk;
  tableroombase& miGameRoom;
  const ThemeTables& miThemeTables;
};
