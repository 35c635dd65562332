// A tip that blocks the table lifts the menu bar over itself, so that the player can always leave.
#pragma once

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"

inline void LiftMenuBar(gamedeskbase& aiDesk, bool aiIsLifted) {
  aiDesk.GetEventMgr().Dispatch(
      {aiDesk.GameEvent(GAME_MSG_SET_MAINMENU_ZORDER_MSG), {}, DeskZOrder{aiIsLifted ? 30 : 15}});
}
