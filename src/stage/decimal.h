// Reads decimal numbers alike in every locale, and with every standard library.
#pragma once

#include <optional>
#include <string_view>

namespace tableclient::stage {

// Takes a number such as -12, .5 or 1.5e3 from the front of the text. Where none stands, or one too large for
// a double, the text stays as it is.
std::optional<double> takeDecimal(std::string_view& text);

}  // namespace tableclient::stage
