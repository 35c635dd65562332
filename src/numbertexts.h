// Short texts of amounts, as "12.3K". Each function cuts or rounds differently: none replaces another.
//
//   a stack                           Global_ConversionNumToStr; a seat's in a credit room GetPreciseDecimal
//   a bill, a price, stud's bets      GetPreciseDecimal in credit rooms; else digits or gameglobal::CoinToStr
//   the own balance                   Global_ConversionNumToStrEx, which rounds, as CoinToStr does
//   a club's fund                     FormatNumber
//   another's ante, a reviewed bet    NumberText; at the cowboy table a reviewed win, too
//   a reviewed result                 GetWinScoreString (comm/records/reviewrow.h)
//   what was won or lost              ConvertSocreToString (comm/theme/tabletexts.h)
//   what a button bets, a cowboy bet  HundredthsText, which is exact (tabletexts.h, too)
#pragma once

#include <string>

namespace tableclient {

// The shortest text with at most 14 digits: "10", "12.5"; from 1e14 on with an exponent.
std::string NumberText(double aiNumber);
// Rounds down, but takes 114.99999999999999 for the 115 that it was meant to be.
double RoundDown(double aiNumber);

// Above 9999 cut to four characters, with K, M or B: "12.3K". What is lower, or negative, stays as it is.
std::string Global_ConversionNumToStr(double aiCoin);
// The same, cut to at most aiNum decimals: 12.345 is "12.34". Given: 0 cuts nothing, and adds no letter.
// aiIsHideDecimal (dormant) cuts what is above 1 to a whole number, unless it has a letter.
std::string GetPreciseDecimal(double aiValue, int aiNum, bool aiIsHideDecimal = false);
// Above 999999 rounded to two decimals, with M or B: "1.23M". What is lower stays as it is.
std::string Global_ConversionNumToStrEx(double aiCoin);
// From 1000 on with k, M, B or T. Cut to two decimals, or none if both would be 0: "1.50k", "2k".
std::string FormatNumber(double aiNum);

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
