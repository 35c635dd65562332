// Widgets are looked up in the living tree at each call.
#include "comm/screen/widgets.h"

void SetText(const stage::Layout& aiLayout, std::string_view aiWidget, std::string_view aiText) {
  if (auto* tButton = aiLayout.find<stage::Button>(aiWidget)) return tButton->setTitle(aiText);
  aiLayout.get<stage::Text>(aiWidget).setText(aiText);
}

void SetCaptions(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables,
                 std::initializer_list<Caption> aiCaptions) {
  for (const auto& [tWidget, tKey] : aiCaptions) SetText(aiLayout, tWidget, aiThemeTables.Text(tKey));
}

void OnClick(const stage::Layout& aiLayout, std::string_view aiWidget, std::function<void()> aiAction) {
  stage::Widget& tWidget = aiLayout.get<stage::Widget>(aiWidget);
  tWidget.setTouchable(true);
  tWidget.onClick([tAction = std::move(aiAction)](stage::Widget&) { tAction(); });
}
