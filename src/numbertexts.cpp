#include "numbertexts.h"

#include <cmath>
#include <iterator>

#include <fmt/format.h>

#include "stage/decimal.h"

namespace tableclient {
namespace {
struct ShortNumber {
  double miValue;  // what the text says, without its suffix
  std::string miText;
  std::string miSuffix;  // none: the number is as it was
};

// To at most four characters before the letter, without a point at the end: 12345 is "12.3K", 123456 "123K".
// The limits are given: 999999.50 is above that of K, and so "0.99M".
ShortNumber CutToFour(double aiValue) {
  if (aiValue <= 9999) return {aiValue, NumberText(aiValue), ""};
  const auto [tUnit, tSuffix] = aiValue > 999999999 ? std::pair(1e9, "B")
                                : aiValue > 999999  ? std::pair(1e6, "M")
                                                    : std::pair(1e3, "K");
  std::string tText = NumberText(aiValue / tUnit);
  const std::size_t tWholeDigits = std::min(tText.find('.'), tText.size());
  tText.resize(std::min(tText.size(), std::max<std::size_t>(4, tWholeDigits)));
  if (tText.back() == '.') tText.pop_back();
  std::string_view tDigits = tText;
  return {stage::takeDecimal(tDigits).value_or(aiValue), tText, tSuffix};
}

// True also just below a whole number, as a double may have 114.999999 for 115.
bool IsWhole(double aiValue, double aiTolerance) { return std::ceil(aiValue) - aiValue < aiTolerance; }

// Cuts aiValue to aiNum decimals: with one, 12.57 is "12.5". What has no more decimals keeps aiText, its text
// so far: 1.15 * 100 is 114.99999999999999 as a double, of which a cut would make "1.14".
std::string CutDecimals(double aiValue, const std::string& aiText, int aiNum, double aiTolerance) {
  const double tPower = std::pow(10, aiNum);
  if (IsWhole(aiValue * tPower, aiTolerance)) return aiText;
  return NumberText(std::floor(aiValue * tPower) / tPower);
}
}  // namespace

std::string NumberText(double aiNumber) {
  return fmt::format("{:.14g}", aiNumber + 0.0);  // + 0.0: no "-0"
}

double RoundDown(double aiNumber) { return std::floor(aiNumber + 1e-6); }

std::string Global_ConversionNumToStr(double aiCoin) {
  const ShortNumber tShort = CutToFour(aiCoin);
  return tShort.miText + tShort.miSuffix;
}

std::string GetPreciseDecimal(double aiValue, int aiNum, bool aiIsHideDecimal) {
  constexpr double tTolerance = 0.0001;
  if (aiNum == 0) return NumberText(aiValue);
  const auto [tValue, tText, tSuffix] = CutToFour(aiValue);
  if (aiIsHideDecimal && tSuffix.empty() && aiValue - 1 > tTolerance) return NumberText(std::floor(aiValue));
  if (IsWhole(tValue, tTolerance)) return NumberText(std::ceil(tValue)) + tSuffix;  // 114.99999 is 115
  return CutDecimals(tValue, tText, aiNum, tTolerance) + tSuffix;
}

std::string Global_ConversionNumToStrEx(double aiCoin) {
  if (aiCoin <= 999999) return NumberText(aiCoin);
  const bool tIsBillions = aiCoin > 999999999;
  const double tAmount = aiCoin / (tIsBillions ? 1e9 : 1e6);
  const double tWhole = std::floor(tAmount);
  const double tThousandths = RoundDown((tAmount - tWhole) * 1000);  // 1.115 gives 114.99999999999999
  const double tHundredths = std::floor(tThousandths / 10 + 0.5);    // halves up
  return NumberText(tWhole + tHundredths / 100) + (tIsBillions ? "B" : "M");
}

std::string FormatNumber(double aiNum) {
  static constexpr const char* tUnits[] = {"", "k", "M", "B", "T"};
  std::size_t tUnit = 0;
  for (; aiNum >= 1000 && tUnit + 1 < std::size(tUnits); ++tUnit) aiNum /= 1000;
  const double tCut = RoundDown(aiNum * 100) / 100;
  const int tDecimals = tCut == std::floor(tCut) ? 0 : 2;
  return fmt::format("{:.{}f}{}", tCut + 0.0, tDecimals, tUnits[tUnit]);  // + 0.0: no "-0"
}

double Global_RoundedNumber(double aiNumber) {
  const double tWhole = std::trunc(aiNumber);
  return aiNumber - tWhole - 0.5 >= 0.000001 ? tWhole + 1 : tWhole;
}

// Dormant.

std::string GetPreciseDecimal_New(double aiValue, int aiNum, bool aiIsHideDecimal, bool aiIsCredit) {
  constexpr double tTolerance = 0.00001;
  const bool tShowsDecimals = aiIsCredit && !aiIsHideDecimal;
  const double tValue = aiIsCredit && aiIsHideDecimal ? std::trunc(aiValue) : aiValue;
  if (std::abs(tValue) > (tShowsDecimals ? 999999.99 : 99999999)) {
    const double tThousands = tValue / 1000 + 0.05;  // the cut then rounds
    return CutDecimals(tThousands, NumberText(tThousands), 1, tTolerance) + "K";
  }
  return CutDecimals(tValue, NumberText(tValue), aiNum, tTolerance);
}

std::string GetDecimalValue(double aiPercent, int aiNum, bool aiIsHalfAdjust) {
  const double tPercent = aiPercent * 100;
  if (RoundDown(tPercent) >= 100) return "100%";
  const double tPower = std::pow(10, aiNum);
  const double tScaled = tPercent * tPower;
  const double tCut = aiIsHalfAdjust ? std::ceil(tScaled - 1e-6) : RoundDown(tScaled);
  return NumberText(tCut / tPower) + "%";
}

double roundOff(double aiNum, int aiN) {
  if (aiN == 0) return aiNum;
  const double tStep = std::pow(10, aiN > 0 ? aiN - 1 : aiN);
  return std::floor(aiNum / tStep + 0.5) * tStep;
}

}  // namespace tableclient
