// The sums of buying in, all in whole numbers, and the texts that show them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace tableclient {

// What a slider chooses between, as the server counts amounts.
struct AmountRange {
  std::int64_t miLeast = 0;
  std::int64_t miMost = 0;  // below the least: the same as the least
  int miLevels = 100;       // a slider between two levels takes the higher one
  std::int64_t miStep = 0;  // amounts are rounded down to whole steps, but never to none; 0: not rounded
};
std::int64_t AmountAt(const AmountRange& aiRange, int aiPercent);
// An application for league coins is for half of aiBase, the least buy-in, and up to 15 halves more.
inline constexpr int APPLICATION_HALVES = 15;
std::int64_t ApplicationAt(std::int64_t aiBase, int aiLevels, int aiPercent);
// How many of a player's highest bets the dealer's least buy-in is worth; 1 if no bet is set.
double GetDealerMinMult(std::int64_t aiDealerBuyinMin, std::int64_t aiPlayerBetMax);

// What a player pays with; the host knows what he has. League coins are held in each club apart.
enum class Purse { Coins, LeagueCoins, LuckyCoins };
std::int64_t BalanceOf(Purse aiPurse, std::optional<std::int64_t> aiClubId = {});  // in hundredths

// A buy-in's fee in whole coins. SeatFee rounds the room's share: at a rate of 0.015 it is 38 of 2500 coins.
// CoinFee, of whole coins, rounds down the percentage that the host has for rooms of the base stake aiPoint.
std::int64_t SeatFee(std::int64_t aiHundredths, double aiRate);
std::int64_t CoinFee(std::int64_t aiAmount, std::int64_t aiPoint);

// Given: dialogs write amounts in different ways.
using AmountText = std::string (*)(std::int64_t aiAmount);
std::string PlainText(std::int64_t aiAmount);           // "30000"
std::string CoinText(std::int64_t aiAmount);            // "2.50K"
std::string DecimalText(std::int64_t aiAmount);         // "2500", "12.3K"
std::string CreditText(std::int64_t aiHundredths);      // "123.45", "12.3K"
std::string CreditCoinText(std::int64_t aiHundredths);  // "123.45", "2.50K"

}  // namespace tableclient
