// The words of buying in are the same at every table, unless a game's own tables have others.
#pragma once

#include <string>

#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"

namespace tableclient {

inline const std::string& BuyText(const tabledesk& aiDesk, ThemeKey aiKey, ThemeKey aiEntry = {}) {
  const ThemeTables& tOwn = aiDesk.GetThemeTables();
  return (tOwn.Find(aiKey, aiEntry) ? tOwn : G_Hub->GamegLobal->miThemeTables).Text(aiKey, aiEntry);
}

}  // namespace tableclient
