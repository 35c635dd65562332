// What screens do with the widgets of their layouts all the time, by name. A widget that isn't there throws.
#pragma once

#include <initializer_list>

#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

// Of a text, or a button's title.
inline void SetText(const stage::Layout& aiLayout, std::string_view aiWidget, std::string_view aiText) {
  if (auto* tButton = aiLayout.find<stage::Button>(aiWidget)) return tButton->setTitle(aiText);
  aiLayout.get<stage::Text>(aiWidget).setText(aiText);
}

// The texts that never change:  SetCaptions(miPagObj, miThemeTables, {{"oktext", "STR_OKBUTTON_STR"}});
struct Caption {
  std::string_view miWidget;
  std::string_view miKey;
};
inline void SetCaptions(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables,
                        std::initializer_list<Caption> aiCaptions) {
  for (const auto& [tWidget, tKey] : aiCaptions) SetText(aiLayout, tWidget, aiThemeTables.Text(tKey));
}

}  // namespace tableclient
