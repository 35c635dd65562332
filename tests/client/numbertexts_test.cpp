// Amounts as texts, case by case.
#include "numbertexts.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

// Pairs amounts with the exact texts expected of each formatting function. The functions differ in
// where units begin, whether digits are cut or rounded, and how negative amounts are treated, so
// each has its own table. Many rows sit right at a limit or at a value that binary fractions can't
// hold exactly.
struct Case {
  double miNumber;
  const char* miText;
};

TEST(NumberTexts, CutsToFourCharacters) {
  // Four characters include the point, so 12345 is "12.3K" and 123456 is "123K". Digits are cut,
  // never rounded: 999999.5 is already in millions and reads "0.99M". Whole multiples lose their
  // decimals, but 10040 keeps "10.0K". Negative amounts get no unit, and above billions the whole
  // digits simply grow.
  for (const auto& [tNumber, tText] : std::initializer_list<Case>{
           {9999, "9999"},      {9999.5, "9.99K"},   {10000, "10K"},     {10040, "10.0K"},
           {12345, "12.3K"},    {99999, "99.9K"},    {123456, "123K"},   {999999, "999K"},
           {999999.5, "0.99M"}, {1000000, "1M"},     {1000500, "1.00M"}, {1234567, "1.23M"},
           {9999999, "9.99M"},  {123456789, "123M"}, {1000000000, "1B"}, {12345678901, "12.3B"},
           {-12345, "-12345"},  {12.34, "12.34"},    {0.1 + 0.2, "0.3"}, {12345678901234, "12345B"}}) {
    EXPECT_EQ(Global_ConversionNumToStr(tNumber), tText) << tNumber;
  }
}

TEST(NumberTexts, CutsToDecimals) {
  // Cuts downwards, so -5.678 becomes "-5.68", but forgives a tiny shortfall: 2.99995 is "3" while
  // 4.999 stays "4.99". Zeros at the end are dropped, hence "10K" for 10040, and with a unit the
  // four characters still limit the decimals.
  for (const auto& [tNumber, tText] : std::initializer_list<Case>{{0, "0"},
                                                                  {0.5, "0.5"},
                                                                  {0.001, "0"},
                                                                  {1.005, "1"},
                                                                  {2.99995, "3"},
                                                                  {4.999, "4.99"},
                                                                  {12.345, "12.34"},
                                                                  {123.45, "123.45"},
                                                                  {-5.678, "-5.68"},
                                                                  {9999, "9999"},
                                                                  {9999.01, "9.99K"},
                                                                  {10040, "10K"},
                                                                  {12345, "12.3K"},
                                                                  {999999.99, "0.99M"},
                                                                  {1234567, "1.23M"},
                                                                  {1500000000, "1.5B"},
                                                                  {-12345, "-12345"}}) {
    EXPECT_EQ(GetPreciseDecimal(tNumber, 2), tText) << tNumber;
  }
  EXPECT_EQ(GetPreciseDecimal(12.345, 1), "12.3");
  EXPECT_EQ(GetPreciseDecimal(1234567, 1), "1.2M");
  EXPECT_EQ(GetPreciseDecimal(12.5, 2, true), "12");
  // Zero decimals means that nothing is cut, not that the decimals go; the flag in the line above
  // does that.
  EXPECT_EQ(GetPreciseDecimal(12.345, 0), "12.345");
}

TEST(NumberTexts, EveryAmountOfHundredthsKeepsItsDecimals) {
  // Ends below 9999, after which amounts turn to thousands. In binary 0.29 * 100 is slightly less
  // than 29, so a plain cut would lose a hundredth.
  for (int i = 0; i < 999900; ++i) {
    std::string tExpected = std::to_string(i / 100);
    // Built from whole numbers to stay exact. Adding 100 and dropping the first digit keeps the
    // leading zero: 5 becomes 105, then "05".
    if (i % 100 != 0)
      tExpected +=
          i % 10 == 0 ? "." + std::to_string(i % 100 / 10) : "." + std::to_string(i % 100 + 100).substr(1);
    ASSERT_EQ(GetPreciseDecimal(i / 100.0, 2), tExpected);
  }
}

TEST(NumberTexts, RoundsMillions) {
  // The unit is chosen before rounding, so 999999999 reads "1000M" and doesn't move up to "1B".
  // Below a million, and for negative amounts, the number stays as it is.
  for (const auto& [tNumber, tText] : std::initializer_list<Case>{{999999, "999999"},
                                                                  {1000000, "1M"},
                                                                  {1234567, "1.23M"},
                                                                  {1999999, "2M"},
                                                                  {2345000, "2.35M"},
                                                                  {2500000, "2.5M"},
                                                                  {9999999, "10M"},
                                                                  {123456789, "123.46M"},
                                                                  {999999999, "1000M"},
                                                                  {1000000000, "1B"},
                                                                  {1234567890, "1.23B"},
                                                                  {12345678901, "12.35B"},
                                                                  {-1234567, "-1234567"}}) {
    EXPECT_EQ(Global_ConversionNumToStrEx(tNumber), tText) << tNumber;
  }
}

TEST(NumberTexts, RoundsThousandsAboveAHighLimit) {
  // Thousands begin at 100000000 and are rounded to one decimal, 123456.789 to "123456.8K". Unlike
  // in the functions above, negative amounts are shortened too.
  EXPECT_EQ(GetPreciseDecimal_New(123456789), "123456.8K");
  EXPECT_EQ(GetPreciseDecimal_New(100000000), "100000K");
  EXPECT_EQ(GetPreciseDecimal_New(99999999), "99999999");
  EXPECT_EQ(GetPreciseDecimal_New(-123456789), "-123456.8K");
  EXPECT_EQ(GetPreciseDecimal_New(12.5), "12");
  EXPECT_EQ(GetPreciseDecimal_New(12.5, 2), "12.5");
  // The last flag lowers the limit, so a million is shortened while 1234.567 is not. The flag
  // before it wins over that and gives the whole number.
  EXPECT_EQ(GetPreciseDecimal_New(1000000, 2, false, true), "1000K");
  EXPECT_EQ(GetPreciseDecimal_New(1234567.891, 2, false, true), "1234.6K");
  EXPECT_EQ(GetPreciseDecimal_New(1234567.891, 2, true, true), "1234567");
  EXPECT_EQ(GetPreciseDecimal_New(1234.567, 2, false, true), "1234.56");
}

TEST(NumberTexts, Percentages) {
  EXPECT_EQ(GetDecimalValue(0.123456, 2, false), "12.34%");
  EXPECT_EQ(GetDecimalValue(0.123456, 2, true), "12.35%");
  EXPECT_EQ(GetDecimalValue(0.1234, 0, false), "12%");
  // Rounding here means up to the next step: 12.34 becomes 13, where the nearest would be 12.
  EXPECT_EQ(GetDecimalValue(0.1234, 0, true), "13%");
  EXPECT_EQ(GetDecimalValue(0.99999, 2, true), "100%");
  EXPECT_EQ(GetDecimalValue(1.5, 1, false), "100%");
  // In binary 0.57 * 100 falls just short of 57 and 0.07 * 100 just exceeds 7. Without a tolerance
  // these would read 56% and 8%.
  EXPECT_EQ(GetDecimalValue(0.57, 0, false), "57%");
  EXPECT_EQ(GetDecimalValue(0.07, 0, true), "7%");
}

TEST(NumberTexts, UnitsUpToT) {
  // Decimals are either absent or exactly two, so 1500 is "1.50k". They are cut, as 999999 shows,
  // yet 1150 must not slip to "1.14k".
  for (const auto& [tNumber, tText] : std::initializer_list<Case>{{999, "999"},
                                                                  {1000, "1k"},
                                                                  {1150, "1.15k"},
                                                                  {1234, "1.23k"},
                                                                  {1500, "1.50k"},
                                                                  {999999, "999.99k"},
                                                                  {1e6, "1M"},
                                                                  {1e12, "1T"},
                                                                  {1e15, "1000T"},
                                                                  {-1500, "-1500"},
                                                                  {0.5, "0.50"}}) {
    EXPECT_EQ(FormatNumber(tNumber), tText) << tNumber;
  }
}

TEST(NumberTexts, Rounding) {
  // The second argument names the digit to round to: 2 is the tens, 1 the units, -2 the
  // hundredths, and 0 changes nothing. Halves go up, so -235 becomes -230.
  EXPECT_EQ(roundOff(234, 2), 230);
  EXPECT_EQ(roundOff(235, 2), 240);
  EXPECT_EQ(roundOff(-235, 2), -230);
  EXPECT_EQ(roundOff(1234.5, 1), 1235);
  EXPECT_DOUBLE_EQ(roundOff(1.234, -2), 1.23);
  EXPECT_EQ(roundOff(7, 0), 7);
  EXPECT_EQ(Global_RoundedNumber(2.4), 2);
  // Here an exact half goes down, and only more than a half goes up.
  EXPECT_EQ(Global_RoundedNumber(2.5), 2);
  EXPECT_EQ(Global_RoundedNumber(2.500001), 3);
  EXPECT_EQ(Global_RoundedNumber(-2.7), -2);
}

}  // namespace

}  // namespace tableclient
