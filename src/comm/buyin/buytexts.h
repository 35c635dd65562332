// The words of buying in are the same at every table, unless a game's own tables have others.
#pragma once

#include <string>
#include <string_view>

#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"

inline const std::string& BuyText(const tabledesk& aiDesk, std::string_view aiKey) {
  const ThemeTables& tOwn = aiDesk.GetThemeTables();
  return (tOwn.Find(aiKey) ? tOwn : G_Hub->GamegLobal->miThemeTables).Text(aiKey);
}
