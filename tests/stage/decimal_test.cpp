// Which part of a text is a number, and which number.
#include "stage/decimal.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

TEST(Decimal, IsTakenFromTheFrontOfAText) {
  struct Case {
    std::string_view text;
    std::optional<double> value;
    // Empty where the number takes up the whole text.
    std::string_view rest = "";
  };
  // An exponent without digits is no part of the number, so "3e-" gives 3 and leaves "e-". The
  // last case lies just above the middle between two doubles, ...992 and ...994: rounding before
  // the fraction is read could give the lower one.
  const Case cases[] = {{"12", 12},
                        {"-0.1 7", -0.1, " 7"},
                        {".5", 0.5},
                        {"5.", 5},
                        {"1.25e+2x", 125, "x"},
                        {"25E-1", 2.5},
                        {"3em", 3, "em"},
                        {"3e-", 3, "e-"},
                        {"1,5", 1, ",5"},
                        {"0x10", 0, "x10"},
                        {"12345678.9012345", 12345678.9012345},
                        {"9007199254740993.1", 9007199254740994.0}};
  // Copies each case, because takeDecimal moves the front of the text it is given.
  for (auto [text, value, rest] : cases) {
    SCOPED_TRACE(text);
    EXPECT_EQ(stage::takeDecimal(text), value);
    EXPECT_EQ(text, rest);
  }
  // What is no number, or is too large for a double, must leave the text as it was.
  for (const std::string_view none :
       {"", "-", ".", "+1", " 1", "e5", "nan", "inf", "1e999", "1e99999999999999999999"}) {
    std::string_view text = none;
    EXPECT_FALSE(stage::takeDecimal(text)) << none;
    EXPECT_EQ(text, none);
  }
}

}  // namespace

}  // namespace tableclient
