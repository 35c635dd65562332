// A text or picture for a buy-in dialog: the game's own, or where it has none, the one that all games share.
#pragma once

#include "comm/desk/tabledesk.h"
#include "hub.h"

namespace tableclient {

inline const std::string& BuyText(const tabledesk& aiDesk, ThemeKey aiKey, ThemeKey aiEntry = {}) {
  const ThemeTables& tOwn = aiDesk.GetThemeTables();
  return (tOwn.Find(aiKey, aiEntry) ? tOwn : G_Hub->GamegLobal->miThemeTables).Text(aiKey, aiEntry);
}

}  // namespace tableclient
