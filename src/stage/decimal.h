// Reads decimal numbers alike in every locale, also where the library has no std::from_chars for doubles.
#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string_view>

namespace tableclient::stage {

// Takes a number such as -12, .5 or 1.5e3 from the front of the text, if one stands there that fits.
std::optional<double> takeDecimal(std::string_view& text);

// The numbers in "x y width height" or "{{x,y},{width,height}}"; 0 for those that are missing.
template <std::size_t N>
std::array<float, N> decimals(std::string_view text) {
  std::array<float, N> found{};
  for (float& number : found) {
    text.remove_prefix(std::min(text.find_first_not_of("{}, \t\r\n"), text.size()));
    const auto taken = takeDecimal(text);
    if (!taken) break;
    number = static_cast<float>(*taken);
  }
  return found;
}

}  // namespace tableclient::stage
