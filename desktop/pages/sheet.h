// What the host lays over the table, as an app would a view of its own.
#pragma once

#include <functional>
#include <string>

#include "stage/widget.h"

namespace tableclient {

// Dims the whole table, and goes at a tap beside what it holds. It takes the place of one of the same name.
// aiFill is called at once, and again whenever the view's size has changed: so it first empties the sheet.
void OpenSheet(const std::string& aiName, std::function<void(stage::Panel&)> aiFill);
void CloseSheet(const std::string& aiName);

}  // namespace tableclient
