// Short texts of amounts. Given: each kind of amount has its own function, and none replaces another.
//
//                                 12.345     12345.678    1235678
//   NumberText                    12.345     12345.678    1235678    in full: another's ante, a reviewed bet
//   Global_ConversionNumToStr     12.345     12.3K        1.23M      cut: most stacks
//   GetPreciseDecimal (..., 2)    12.34      12.3K        1.23M      cut: amounts in credit rooms
//   FormatNumber                  12.34      12.34k       1.23M      cut: a club's fund
//   Global_ConversionNumToStrEx   12.345     12345.678    1.24M      rounded: the own balance
#pragma once

#include <string>

namespace tableclient {

// The shortest text with at most 14 digits: "10", "12.5"; from 1e14 on with an exponent.
std::string NumberText(double aiNumber);
// Rounds down, but takes 114.99999999999999 for the 115 that it was meant to be.
double RoundDown(double aiNumber);

// Above 9999 four characters, and K, M or B. What is lower, or negative, stays as it is.
std::string Global_ConversionNumToStr(double aiCoin);
// The same, with at most aiNum decimals. Given: 0 cuts nothing, and adds no letter.
// aiIsHideDecimal (dormant) cuts what is above 1 to a whole number, unless it has a letter.
std::string GetPreciseDecimal(double aiValue, int aiNum, bool aiIsHideDecimal = false);
// From 1000 on k, M, B or T. Two decimals, or none if both would be 0: "1.50k", "2k".
std::string FormatNumber(double aiNum);
// Above 999999 at most two decimals, and M or B. What is lower stays as it is.
std::string Global_ConversionNumToStrEx(double aiCoin);

// For hold'em: to the nearest whole number. Given: an exact half or a negative value loses its fraction.
double Global_RoundedNumber(double aiNumber);

// Dormant.

// Cut to so many decimals; above 99999999 rounded thousands: "123456.8K". In credit rooms these begin above
// 999999.99, unless aiIsHideDecimal cuts the value to a whole number.
std::string GetPreciseDecimal_New(double aiValue, int aiNum = 0, bool aiIsHideDecimal = false,
                                  bool aiIsCredit = false);
// A share as a percentage of at most 100, rounded down, or with aiIsHalfAdjust up: 0.1234 is "12%".
std::string GetDecimalValue(double aiPercent, int aiNum, bool aiIsHalfAdjust);
// Rounds, halves up. Given: 1 is to ones, 2 to tens, 3 to hundreds; -1 to tenths, -2 to hundredths; 0 not.
double roundOff(double aiNum, int aiN);

}  // namespace tableclient
