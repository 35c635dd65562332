// Widgets are looked up in the living tree at each call.
#include "comm/screen/widgets.h"

#include <algorithm>

#include "comm/screen/callbacks.h"
#include "log.h"

namespace tableclient {

void SetText(const stage::Layout& aiLayout, std::string_view aiWidget, std::string_view aiText) {
  if (auto* tButton = aiLayout.find<stage::Button>(aiWidget)) return tButton->setTitle(aiText);
  aiLayout.get<stage::Text>(aiWidget).setText(aiText);
}

void SetCaptions(const stage::Layout& aiLayout, const ThemeTables& aiThemeTables,
                 std::initializer_list<Caption> aiCaptions) {
  for (const auto& [tWidget, tKey] : aiCaptions) SetText(aiLayout, tWidget, aiThemeTables.Text(tKey));
}

// Each entry ends up with one kind of handler, click or touch, and the other stays empty. The two
// simpler forms wrap their function into the full signature and drop the arguments it doesn't
// take.
Callback::Callback(std::string_view aiName, std::function<void()> aiOnClick)
    : Callback(aiName, [tOnClick = std::move(aiOnClick)](stage::Widget&) { tOnClick(); }) {}
Callback::Callback(std::string_view aiName, stage::Widget::ClickHandler aiOnClick)
    : miName(aiName), miOnClick(std::move(aiOnClick)) {}
Callback::Callback(std::string_view aiName, std::function<void(stage::Touch)> aiOnTouch)
    : Callback(aiName, [tOnTouch = std::move(aiOnTouch)](stage::Widget&, stage::Touch aiPhase, stage::Vec2) {
        tOnTouch(aiPhase);
      }) {}
Callback::Callback(std::string_view aiName, stage::Widget::TouchHandler aiOnTouch)
    : miName(aiName), miOnTouch(std::move(aiOnTouch)) {}

// The returned provider owns the list, so it can outlive the caller's. Names are matched exactly,
// and of two entries with the same name the first wins; an unknown name yields an empty handler.
stage::CallbackProvider Provide(Callbacks aiCallbacks) {
  return [tCallbacks = std::move(aiCallbacks)](std::string_view, stage::Widget& aiWidget,
                                               std::string_view aiName) -> stage::Widget::ClickHandler {
    const auto tFound = std::ranges::find(tCallbacks, aiName, &Callback::miName);
    if (tFound == tCallbacks.end()) return {};
    // The touch handler is set on the widget here, as the return value has room for the click
    // handler only.
    aiWidget.onTouch(tFound->miOnTouch);
    return tFound->miOnClick;
  };
}

Callbacks Logged(const char* aiModule, Callbacks aiCallbacks) {
  for (Callback& tCallback : aiCallbacks) {
    // tPlain is a copy made before the assignment, so the wrapper calls the former handler and not
    // itself. aiModule is kept as a bare pointer: pass a literal or something else that outlives
    // the callbacks.
    tCallback.miOnClick = [aiModule, tPlain = tCallback](stage::Widget& aiWidget) {
      logging::Line(" file=[{}] fun=[{}];", aiModule, tPlain.miName);
      tPlain.miOnClick(aiWidget);
    };
  }
  return aiCallbacks;
}

}  // namespace tableclient
