// Widgets are looked up in the living tree at each call.
#include "comm/screen/widgets.h"

#include <algorithm>

#include "comm/screen/callbacks.h"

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

stage::CallbackProvider Provide(std::vector<Callback> aiCallbacks) {
  return [tCallbacks = std::move(aiCallbacks)](std::string_view, stage::Widget& aiWidget,
                                               std::string_view aiName) -> stage::Widget::ClickHandler {
    const auto tFound = std::ranges::find(tCallbacks, aiName, &Callback::miName);
    if (tFound == tCallbacks.end()) return {};
    if (const auto* tAction = std::get_if<std::function<void()>>(&tFound->miHandler))
      return [tAction = *tAction](stage::Widget&) { tAction(); };
    if (const auto* tClick = std::get_if<stage::Widget::ClickHandler>(&tFound->miHandler)) return *tClick;
    aiWidget.onTouch([tOnTouch = std::get<std::function<void(stage::Touch)>>(tFound->miHandler)](
                         stage::Widget&, stage::Touch aiPhase, stage::Vec2) { tOnTouch(aiPhase); });
    return {};
  };
}
