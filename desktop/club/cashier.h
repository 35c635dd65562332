// Sells the user chips for the room's kind of coin, takes the fee, and knows the clubs of the league.
#pragma once

#include <cstdint>
#include <span>

#include "desktop/club/service.h"
#include "desktop/club/wallets.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

class Cashier : public Service {
 public:
  static constexpr int SERVICE_FEE = 5;      // percent, in a plain room
  static constexpr int SEAT_FEE_RATE = 250;  // ten-thousandths, in the others
  static constexpr std::int64_t LEAGUE_ID = 31;

  // What the games' servers differ in.
  struct Tariff {
    std::int64_t miPlainClubId;       // that a request names in a plain room
    bool miCountsHundredths = false;  // also in a plain room, where it takes no fee
    bool miNeedsPermit = false;       // of the club; its seat fee is then paid in coins
    int miShortOfCredit;              // the error code
  };
  struct Order {
    std::int64_t miStacks = 0;
    std::int64_t miClubId = 0;
    std::int64_t miEarlierClubId = 0;  // through which the user has bought at this seat
    bool miHasFee = true;
  };

  // Fills the user's wallets.
  Cashier(Club& aiClub, Dealer& aiDealer, Tariff aiTariff);

  static std::span<const TavorinCommon_pb::ClubBaseInfo> GetClubs();
  Wallets::Purse GetPurse(std::int64_t aiClubId) const;
  // What the least buy-in takes from a purse, with its fee; 0 from one that this room doesn't use.
  std::int64_t GetLeastPrice(Wallets::Purse aiPurse) const;
  void Shop(int aiTab);  // the user has been there

 protected:
  int Check(const Order& aiOrder) const;  // the server's error code, 0 when it can be sold
  void Sell(const Order& aiOrder);
  template <class Rsp>
  static Rsp WithClubs(Rsp aiRsp) {
    aiRsp.mutable_vclubbaseinfos()->Add(GetClubs().begin(), GetClubs().end());
    return aiRsp;
  }

 private:
  std::int64_t GetChipValue() const;
  Wallets::Purse GetFeePurse(const Order& aiOrder) const;
  std::int64_t GetFee(const Order& aiOrder) const;
  std::int64_t GetPrice(const Order& aiOrder, Wallets::Purse aiPurse) const;
  int CheckClub(const Order& aiOrder) const;

  Dealer& miDealer;
  const Tariff miTariff;
};

}  // namespace tableclient
