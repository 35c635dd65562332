// Answers the callbacks that a layout names: each with a click, or with every phase of a touch.
//
//   Provide({{"OnCloseButton", [this] { CloseSelf(); }},
//            {"OnCopyID", [this](stage::Touch aiPhase) { OnCopyID(aiPhase); }}})
#pragma once

#include <vector>

#include "stage/layout.h"

namespace tableclient {

struct Callback {
  // A tap clicks. A check box, slider or text field clicks whenever it changes, a view whenever it scrolls.
  Callback(std::string_view aiName, std::function<void()> aiOnClick);
  Callback(std::string_view aiName, stage::Widget::ClickHandler aiOnClick);
  Callback(std::string_view aiName, std::function<void(stage::Touch)> aiOnTouch);
  Callback(std::string_view aiName, stage::Widget::TouchHandler aiOnTouch);

  std::string_view miName;  // a literal: Logged reads it again at each click
  stage::Widget::ClickHandler miOnClick;
  stage::Widget::TouchHandler miOnTouch;
};
using Callbacks = std::vector<Callback>;

stage::CallbackProvider Provide(Callbacks aiCallbacks);  // other names get no handler
// The same callbacks, but each click is logged first, under the module's name.
Callbacks Logged(const char* aiModule, Callbacks aiCallbacks);

}  // namespace tableclient
