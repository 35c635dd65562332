// For screens that block the table, as GetBlocking says. Each lifts the menu bar over itself as it opens, so
// that the player can always leave, and lowers it as it goes. mainmenupag keeps it up while another is open.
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
// For a screen with Blocking::TableAndMenuBar. The button that opens the in-table menu always works.
inline void EnableMenuBar(gamedeskbase& aiDesk, bool aiIsEnabled) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, {}, MenuTouch{aiIsEnabled}});
}

}  // namespace tableclient
