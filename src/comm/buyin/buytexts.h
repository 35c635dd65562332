// A text or picture of buying in: from the game's tables, or else from the client's, which alone have some.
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
