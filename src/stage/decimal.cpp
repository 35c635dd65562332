// Of a number only the point depends on the locale, so strtod is given "125e-1" for "1.25e1".
#include "stage/decimal.h"

#include <cmath>
#include <cstdlib>
#include <limits>
#include <string>

namespace tableclient::stage {
namespace {
bool take(std::string_view& text, std::string_view oneOf) {
  if (text.empty() || std::ranges::count(oneOf, text.front()) == 0) return false;
  text.remove_prefix(1);
  return true;
}

std::string_view takeDigits(std::string_view& text) {
  const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
  const std::string_view digits = text.substr(0, std::ranges::find_if_not(text, isDigit) - text.begin());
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
  const std::string_view digits = takeDigits(rest);
  if (!digits.empty()) text = rest;
  long exponent = 0;
  for (const char digit : digits) exponent = std::min(exponent * 10 + (digit - '0'), beyondAnyDouble);
  return negative ? -exponent : exponent;
}

double toDouble(std::string_view whole, std::string_view fraction, long exponent) {
  // Quick: 15 digits and their power of ten are exact in a double, so one division rounds as strtod would.
  if (exponent == 0 && whole.size() + fraction.size() <= std::numeric_limits<double>::digits10) {
    double digits = 0, divisor = 1;
    for (const char digit : whole) digits = digits * 10 + (digit - '0');
    for (const char digit : fraction) digits = digits * 10 + (digit - '0'), divisor *= 10;
    return digits / divisor;
  }
  std::string digits(whole);
  digits += fraction;
  digits += 'e' + std::to_string(exponent - std::ssize(fraction));
  return std::strtod(digits.c_str(), nullptr);
}
}  // namespace

std::optional<double> takeDecimal(std::string_view& text) {
  std::string_view rest = text;
  const bool negative = take(rest, "-");
  const std::string_view whole = takeDigits(rest);
  const std::string_view fraction = take(rest, ".") ? takeDigits(rest) : "";
  if (whole.empty() && fraction.empty()) return {};
  const double value = toDouble(whole, fraction, takeExponent(rest));
  if (std::isinf(value)) return {};
  text = rest;
  return negative ? -value : value;
}

}  // namespace tableclient::stage
