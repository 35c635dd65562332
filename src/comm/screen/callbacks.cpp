/*
 * Turns a list of named callbacks into the lookup that gives a layout's widgets their handlers.
 * The constructors bring four forms of handler down to two, a full click or a full touch, and each
 * fills one member and leaves the other empty. Logged wraps the clicks, so it has to be applied
 * before Provide takes the list.
 */
#include "comm/screen/callbacks.h"

#include <algorithm>

#include "log.h"

namespace tableclient {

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

stage::CallbackProvider Provide(Callbacks aiCallbacks) {
  return [tCallbacks = std::move(aiCallbacks)](std::string_view, stage::Widget& aiWidget,
                                               std::string_view aiName) -> stage::Widget::ClickHandler {
    const auto tFound = std::ranges::find(tCallbacks, aiName, &Callback::miName);
    if (tFound == tCallbacks.end()) return {};
    aiWidget.onTouch(tFound->miOnTouch);
    return tFound->miOnClick;
  };
}

Callbacks Logged(const char* aiModule, Callbacks aiCallbacks) {
  for (Callback& tCallback : aiCallbacks) {
    if (!tCallback.miOnClick) continue;
    // tPlain is a copy made before the assignment, so it still holds the unlogged click. Through
    // tCallback the wrapper would refer to an entry that moves away with the list.
    tCallback.miOnClick = [aiModule, tPlain = tCallback](stage::Widget& aiWidget) {
      logging::Line(" file=[{}] fun=[{}];", aiModule, tPlain.miName);
      tPlain.miOnClick(aiWidget);
    };
  }
  return aiCallbacks;
}

}  // namespace tableclient
