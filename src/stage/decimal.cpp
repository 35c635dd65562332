// Of a number only the point depends on the locale, so strtod is given "125e-1" for "12.5".
#include "stage/decimal.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>

namespace stage {
namespace {

bool take(std::string_view& text, std::string_view oneOf) {
  if (text.empty() || oneOf.find(text.front()) == std::string_view::npos) return false;
  text.remove_prefix(1);
  return true;
}

std::string_view takeDigits(std::string_view& text) {
  const std::string_view digits = text.substr(0, text.find_first_not_of("0123456789"));
  text.remove_prefix(digits.size());
  return digits;
}

// An "e" without digits does not belong to the number.
long takeExponent(std::string_view& text) {
  constexpr long beyondAnyDouble = 100'000'000;
  std::string_view rest = text;
  if (!take(rest, "eE")) return 0;
  const bool negative = rest.starts_with('-');
  take(rest, "+-");
  long exponent = 0;
  for (const char digit : takeDigits(rest)) {
    exponent = std::min(exponent * 10 + (digit - '0'), beyondAnyDouble);
    text = rest;
  }
  return negative ? -exponent : exponent;
}

}  // namespace

std::optional<double> takeDecimal(std::string_view& text) {
  std::string_view rest = text;
  const bool negative = take(rest, "-");
  std::string digits(takeDigits(rest));
  const std::string_view fraction = take(rest, ".") ? takeDigits(rest) : "";
  digits += fraction;
  if (digits.empty()) return {};
  digits += 'e' + std::to_string(takeExponent(rest) - std::ssize(fraction));
  const double value = std::strtod(digits.c_str(), nullptr);
  if (std::isinf(value)) return {};
  text = rest;
  return negative ? -value : value;
}

}  // namespace stage
