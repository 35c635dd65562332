// A screen that blocks the table says so in GetBlocking. It lifts the menu bar over itself as it opens, so
// that the player can always leave. The last such screen to go lowers the bar again: see mainmenupag.
#pragma once

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"

namespace tableclient {

// The bar's place in the drawing order: over the screens that block the table, and as it lies otherwise.
constexpr int MenuBarAbove = 30;
constexpr int MenuBarBelow = 15;

inline void LiftMenuBar(gamedeskbase& aiDesk, bool aiIsLifted) {
  aiDesk.GetEventMgr().Dispatch(
      {GAME_MSG_SET_MAINMENU_ZORDER_MSG, {}, DeskZOrder{aiIsLifted ? MenuBarAbove : MenuBarBelow}});
}
// For TableAndMenuBar: the bar's buttons, but for the one that opens the in-table menu, which always works.
inline void EnableMenuBar(gamedeskbase& aiDesk, bool aiIsEnabled) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, {}, MenuTouch{aiIsEnabled}});
}

}  // namespace tableclient
