// The host's doubles become whole hundredths before any sum is made with them, but for CoinFee's percentage.
#include "comm/buyin/prices.h"

#include <charconv>
#include <cmath>

#include "comm/room/amount.h"
#include "host/record.h"
#include "hub.h"
#include "numbertexts.h"
#include "stage/decimal.h"

namespace tableclient {
namespace {
constexpr int Local_RateUnit = 10000;  // rates are given to a hundredth of a percent

// The nearest whole number that 64 bits hold.
std::int64_t Whole(double aiNumber) {
  // NaN is caught first, as clamp would let it through. The bounds lie just within 64 bits,
  // because llround gives no defined result beyond them.
  return std::isnan(aiNumber) ? 0 : std::llround(std::clamp(aiNumber, -9e18, 9e18));
}

// "1234.5" is 123450, exact also where a double isn't. None for 1.5e3 and its like, or beyond 64 bits.
std::optional<std::int64_t> PlainHundredths(std::string_view aiCoins) {
  if (aiCoins.find_first_not_of("0123456789.") != aiCoins.npos) return std::nullopt;
  std::string tDigits(aiCoins);
  // Without a point this is the text's length, where erase removes nothing: "7" becomes "700".
  const std::size_t tPoint = std::min(tDigits.find('.'), tDigits.size());
  // Further decimals are cut, not rounded: "0.999" gives 99. An empty text becomes "00", thus 0.
  tDigits.erase(tPoint, 1).resize(tPoint + 2, '0');  // two decimals, without the point
  std::int64_t tHundredths = 0;
  const auto tRead = std::from_chars(tDigits.data(), tDigits.data() + tDigits.size(), tHundredths);
  // A second point among the digits that are left stops the reading early, and too large a number
  // sets ec; both give none.
  const bool tIsWhole = tRead.ec == std::errc() && tRead.ptr == tDigits.data() + tDigits.size();
  return tIsWhole ? std::optional(tHundredths) : std::nullopt;
}

std::int64_t HundredthsOf(std::string_view aiCoins) {
  if (const auto tPlain = PlainHundredths(aiCoins)) return *tPlain;
  return Whole(stage::takeDecimal(aiCoins).value_or(0) * 100);
}

// Rounds up to the next level, so that the slider reaches the first as soon as it leaves 0: of 10
// levels, 1 percent gives 1, 25 give 3 and 100 give 10.
int GetSliderLevel(int aiLevels, int aiPercent) {
  return (std::clamp(aiPercent, 0, 100) * aiLevels + 99) / 100;
}

double InCoins(std::int64_t aiHundredths) { return static_cast<double>(aiHundredths) / 100; }
}  // namespace

// From 200 to 1000 in 10 levels, 25 percent is level 3, thus 440, and a step of 100 makes that
// 400. An amount below one step becomes one step instead of 0. If miMost is below miLeast the span
// is 0. miLevels must not be 0.
std::int64_t AmountAt(const AmountRange& aiRange, int aiPercent) {
  const Exact tSpan = std::max<Exact>(Exact{aiRange.miMost} - aiRange.miLeast, 0);
  const std::int64_t tAmount =
      Amount(aiRange.miLeast + tSpan * GetSliderLevel(aiRange.miLevels, aiPercent) / aiRange.miLevels);
  if (aiRange.miStep == 0) return tAmount;
  return std::max(tAmount / aiRange.miStep * aiRange.miStep, aiRange.miStep);
}

// Starts at half of aiBase: 1000 gives 500 at 0 percent. Each level adds an equal part of
// APPLICATION_HALVES halves. aiLevels must not be 0.
std::int64_t ApplicationAt(std::int64_t aiBase, int aiLevels, int aiPercent) {
  return Amount(Exact{aiBase} * (aiLevels + APPLICATION_HALVES * GetSliderLevel(aiLevels, aiPercent)) /
                (2 * aiLevels));
}

double GetDealerMinMult(std::int64_t aiDealerBuyinMin, std::int64_t aiPlayerBetMax) {
  // Without a highest bet there is nothing to divide by, and 1 stands in.
  return aiPlayerBetMax > 0 ? static_cast<double>(aiDealerBuyinMin) / static_cast<double>(aiPlayerBetMax) : 1;
}

// Every purse is brought to hundredths, though the host gives each in another form. League coins
// without a club count as 0.
std::int64_t BalanceOf(Purse aiPurse, std::optional<std::int64_t> aiClubId) {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  switch (aiPurse) {
    case Purse::Coins: return HundredthsOf(tGlobal.GetCoin());
    case Purse::LeagueCoins:
      return aiClubId ? Whole(tGlobal.GetLeagueCoin(*aiClubId)) : 0;  // hundredths already
    // Rounding matters here: 0.29 * 100 is slightly below 29 as a double, and cutting it would
    // lose a hundredth.
    case Purse::LuckyCoins: return Whole(tGlobal.GetLuckyCoin() * 100);
  }
  return 0;
}

std::int64_t SeatFee(std::int64_t aiHundredths, double aiRate) {
  constexpr int tUnit = 100 * Local_RateUnit;
  // The divisor takes out the rate's 10000 and a further 100; half of it is added first to round
  // to the nearest. 123450 at a rate of 0.05 is 61.725, thus 62.
  return Amount((Exact{aiHundredths} * Whole(aiRate * Local_RateUnit) + tUnit / 2) / tUnit);
}

std::int64_t CoinFee(std::int64_t aiAmount, std::int64_t aiPoint) {
  const HostRecord tConfig = Host().GetDynamicConfig(static_cast<double>(aiPoint));
  // A record without a ServiceFee makes the purchase free of it. With 5, an amount of 200 costs
  // 10.
  const double tPercent = RecordNumber(tConfig, "ServiceFee").value_or(0);
  return Whole(RoundDown(tPercent * static_cast<double>(aiAmount) / 100));
}

std::string PlainText(std::int64_t aiAmount) { return std::to_string(aiAmount); }
std::string CoinText(std::int64_t aiAmount) { return G_Hub->GamegLobal->int64CoinToStr(aiAmount); }
// Takes the amount as it is, where CreditText divides by 100: 12345 goes in as 12345 here and as
// 123.45 there. An offer's text must therefore fit the unit of its amounts.
std::string DecimalText(std::int64_t aiAmount) { return GetPreciseDecimal(static_cast<double>(aiAmount), 2); }
std::string CreditText(std::int64_t aiHundredths) { return GetPreciseDecimal(InCoins(aiHundredths), 2); }
std::string CreditCoinText(std::int64_t aiHundredths) {
  return G_Hub->GamegLobal->CoinToStr(InCoins(aiHundredths));
}

}  // namespace tableclient
