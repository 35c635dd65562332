// A layout names a callback at each widget that acts; a screen answers those names, whichever its game's
// layout asks for.
#pragma once

#include <functional>
#include <map>
#include <string_view>

#include "stage/layout.h"

using Callbacks = std::map<std::string_view, std::function<void()>>;

inline stage::Layout LoadWithCallbacks(std::string_view aiModule, const Callbacks& aiCallbacks) {
  return stage::loadLayout(aiModule, [&](std::string_view, stage::Widget&, std::string_view aiName) {
    const auto tAt = aiCallbacks.find(aiName);
    if (tAt == aiCallbacks.end()) return stage::Widget::ClickHandler();
    return stage::Widget::ClickHandler([tAction = tAt->second](stage::Widget&) { tAction(); });
  });
}
