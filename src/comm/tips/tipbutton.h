// The buttons of the tips: a gold caption that darkens under the finger.
#pragma once

#include <functional>
#include <string_view>

#include "stage/layout.h"

inline constexpr stage::Color BUTTON_TEXT_GOLD_COLOR{217, 175, 109};
inline constexpr stage::Color BUTTON_TEXT_DRAK_COLOR{146, 109, 51};

// The action runs when the finger lifts on the button.
void OnTipButton(const stage::Layout& aiLayout, std::string_view aiButton, std::string_view aiCaption,
                 std::function<void()> aiAction);
