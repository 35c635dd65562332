// Answers the callbacks that a layout names: each with a click, or with every phase of a touch.
//
//   Provide({{"OnCloseButton", [this] { CloseSelf(); }},
//            {"OnCopyID", [this](stage::Touch aiPhase) { OnCopyID(aiPhase); }}})
#pragma once

#include <functional>
#include <string_view>
#include <variant>
#include <vector>

#include "stage/layout.h"

struct Callback {
  std::string_view miName;
  // A check box that changes and a view that scrolls count as clicked.
  std::variant<std::function<void()>, stage::Widget::ClickHandler, std::function<void(stage::Touch)>>
      miHandler;
};
stage::CallbackProvider Provide(std::vector<Callback> aiCallbacks);  // other names get no handler
