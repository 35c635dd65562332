// What screens do with the widgets of their layouts all the time, by name. A widget that isn't there throws.
#pragma once

#include <initializer_list>
#include <string_view>

#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

// Of a text, or a button's title.
void SetText(const stage::Layout& aiLayout, std::string_view aiWidget, std::string_view aiText);

// The texts that never change:  SetCaptions(miPagObj, miThemeTables, {{"oktext", "STR_OKBUTTON_STR"}});
struct Caption {
  std::string_view miWidget;
  std::string_view miKey;
};
void SetCaptions(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables,
                 std::initializer_list<Caption> aiCaptions);

}  // namespace tableclient
