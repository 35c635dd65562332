// The own user's balances, in the forms in which the host has them. BalanceOf (prices.h) tells hundredths.
#pragma once

#include "host/cclientplatform.h"

namespace tableclient {

class ownbalances {
 public:
  std::string GetCoin() const;         // as the host writes it
  std::string GetDiamond() const;      // the same
  void SetLuckyCoin(double aiAmount);  // told by the cowboy game's server: newer than the host's
  double GetLuckyCoin() const;         // in coins: 123.45
  double GetLeagueCoin(std::int64_t aiClubId) const;  // in hundredths: 12345
  void ForgetLuckyCoin() { miLuckyCoinCache.reset(); }

 private:
  struct LuckyCoins {
    std::int64_t miUuid;  // whose: the app may have logged another user in since
    double miAmount;
  };
  std::optional<LuckyCoins> miLuckyCoinCache;
};

}  // namespace tableclient
