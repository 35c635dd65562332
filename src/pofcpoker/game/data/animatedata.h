// The animations that mark a board at the result, by language.
#pragma once

#include <optional>

#include "configdata/sheetanimation.h"

namespace tableclient::pofc {

// None for what is no LANGUAGE_TYPE.
std::optional<SheetAnimation> GetCardBrokenData(int aiLanguage);  // fouled: a row beats the one below
std::optional<SheetAnimation> GetFantasyData(int aiLanguage);     // the next hand is a fantasy hand

}  // namespace tableclient::pofc
